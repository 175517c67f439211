/*
 * Runs the crate menu page with its slots, free crates and battle cargo section. Initialize fills
 * the slots from the wallet, creating each item when its slot is first reached and reusing it
 * afterwards. From then on each item follows its own crate, while PostLoadUpdate refreshes the
 * free crates and TimeSlicedPostLoadUpdate the battle cargo, both only while the page is open. The
 * crates are read from the wallet, and the panel holds on to nothing but the slot items.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The crate menu: four slots, the free crate with the one queued behind it, and the battle cargo.</summary>
public sealed partial class CratePanel : Screen, IMenuPage, IArrangesHud
{
    /// <summary>
    /// Four hours in seconds: the delay of the local notification that is set when the free crate
    /// is opened.
    /// </summary>
    private const float FREE_CARGO_SECONDS = 4 * ServerTime.SECONDS_PER_HOUR;

    /// <summary>
    /// Indexed by slot, with null for a slot that Initialize has not reached yet. The wallet's list
    /// must not be longer than MAX_CARGOS, or the index would run out of range.
    /// </summary>
    private readonly CrateItem?[] m_CrateItems = new CrateItem?[LootCargo.MAX_CARGOS];

    [Authored] public CrateItem? CrateItemTemplate { get; private set; }
    [Authored] public Transform? Content { get; private set; }
    [Authored] public SceneObject? FreeCargoButton { get; private set; }
    [Authored] public SceneObject? ReadyFreeCargoButton { get; private set; }
    [Authored] public Text? FreeCargoTitle { get; private set; }
    [Authored] public Text? FreeCargoTimer { get; private set; }
    [Authored] public Text? StarCargoTitle { get; private set; }
    [Authored] public Image? FrontImage { get; private set; }
    [Authored] public Image? BackImage { get; private set; }

    /// <summary>Stands in the place of the free crate until that arrives.</summary>
    [Authored] public SceneObject? NextFreeCrate { get; private set; }

    /// <summary>Leads to the battles that fill the empty places.</summary>
    [Authored] public Button? MapButton { get; private set; }

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public void Initialize()
    {
        // Null crates are passed on as well, because an empty slot also has to be drawn. Calling
        // this again fills the existing items anew and makes no second set.
        foreach ((int slot, LootCargo? crate) in Wallet.GetCratesForFaction(Wallet.GetPlayerFaction()).Index())
            (m_CrateItems[slot] ??= CreateItem(slot)).Populate(slot, crate);

        LocUtil.LocalizeAndAssignText(FreeCargoTitle, "Text_CARGO_FreeCargo");
        LocUtil.LocalizeAndAssignText(StarCargoTitle, "Text_CARGO_StarCargo");
        SetupBattleCargo();
        MapButton!.Object.Active = !TutorialManager.IsOnRails();
    }

    public void OnReadyFreeCargoClicked()
    {
        // The button appears as soon as no time remains, which says nothing about the crate's
        // state, so Ready is checked here separately. A missing crate or a closed page also ends
        // the click without effect.
        if (Wallet.GetFreeCrate(queued: false) is not { } crate || crate.GetState() != LootCargo.CargoState.Ready || !IsOpen())
            return;
        Close();
        crate.OpenFinal(null);
        BreadcrumbManager.SetLocalNotification(LocUtil.Localize("Text_NOTIFY_FreeCargo"), FREE_CARGO_SECONDS);
    }

    /// <summary>The countdown looks like a button, but there is nothing to do until it ends.</summary>
    public static void OnFreeCargoClicked()
    {
    }

    /// <summary>
    /// Ignores the surroundings below and starts from a page layout of its own.
    /// </summary>
    public Surroundings Arrange(Surroundings below) =>
        Surroundings.Page(ResourceCanvas.Layout.Diamonds) with { IsShifted = true, HasMarkers = false };

    protected override void OnAwake()
    {
        // Added here and not in OnOpen, where each opening would add the same handler once more.
        ResetButton!.Clicked.Add(OnBattleCargoResetButtonClicked);
        MapButton!.Clicked.Add(WorldMapButton.GoToBattles);
    }

    protected override void OnOpen()
    {
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        // Paired with the call in OnCloseDone; without that one, the sound would stay in its menu
        // state after the page has gone.
        AudioManager.Instance?.SetMenuOpenState(true);
        // Updates at once, so that the page doesn't open with the crates and timer of its last
        // visit.
        UpdateFreeCrates();
    }

    protected override void OnCloseDone() => AudioManager.Instance?.SetMenuOpenState(false);

    protected override void PostLoadUpdate()
    {
        if (IsOpen())
            UpdateFreeCrates();
    }

    /// <summary>The charges are refilled at the end of their period, however many are left.</summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        if (IsOpen())
            SetupBattleCargo();
    }

    private CrateItem CreateItem(int slot)
    {
        CrateItem item = World.Copy(CrateItemTemplate!, Content!);
        item.Object.Name = $"Slot{slot}";
        // The tutorial points at the buttons of the first slot. They can be registered only now,
        // because the item doesn't exist until it is copied from the template.
        if (slot == 0)
        {
            TutorialManager.Get()?.RegisterTarget(TutorialButton.CargoUnlock, (RectTransform)item.UnlockButton!.Transform, force: true);
            TutorialManager.Get()?.RegisterTarget(TutorialButton.CargoUnlockNow, (RectTransform)item.UnlockNowButton!.Transform, force: true);
            TutorialManager.Get()?.RegisterTarget(TutorialButton.CargoOpen, (RectTransform)item.OpenButton!.Transform, force: true);
        }

        return item;
    }

    private void UpdateFreeCrates()
    {
        LootCargo? free = Wallet.GetFreeCrate(queued: false);
        bool isReady = ShowFreeCrate(FrontImage!, free);
        // The result is dropped on purpose: the queued crate affects only the image at the back,
        // while the buttons depend on the front one.
        ShowFreeCrate(BackImage!, Wallet.GetFreeCrate(queued: true));
        NextFreeCrate!.Active = !isReady;
        ReadyFreeCargoButton!.Active = isReady;
        FreeCargoButton!.Active = !isReady;
        // Without a free crate the timer shows 0 seconds.
        LocUtil.AssignText(FreeCargoTimer, UI.Util.SecondsToString(free?.GetTimeRemaining() ?? 0));
    }

    /// <summary>Returns whether the crate has arrived.</summary>
    private static bool ShowFreeCrate(Image image, LootCargo? crate)
    {
        // A comparison with null is false, so a missing crate hides the image just like one that
        // is still on its way: 0 seconds left shows it, 1 second hides it. An enabled image
        // therefore proves that there is a crate for the next step.
        image.Enabled = crate?.GetTimeRemaining() <= 0;
        if (image.Enabled)
            image.Sprite = SpriteLoader.GetCargoImageFromGrade(crate!.GetID());
        return image.Enabled;
    }
}
