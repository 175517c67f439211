/*
 * Draws one slot of the crate menu and handles its buttons. Populate ties the slot to a crate, or
 * to null for an empty one, and writes what stays the same, such as the title, image and tier.
 * EachFrame then has ShowState update what changes with time, and empties the slot by calling
 * Populate with null once the crate's state is Open. Both unlock buttons lead to the info popup,
 * or to the currency prompt, whereas the open button acts on the crate directly.
 */
using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>One slot of the crate menu; it follows its crate's state every frame.</summary>
public sealed class CrateItem : Behaviour
{
    /// <summary>
    /// Kept so that EachFrame can empty the slot without being told its place; -1 until the first
    /// Populate.
    /// </summary>
    private int m_SlotIndex = -1;
    private LootCargo? m_Crate;

    /// <summary>Holds all that only a filled slot shows.</summary>
    [Authored] public SceneObject? Background { get; private set; }

    [Authored] public SceneObject? EmptyBackground { get; private set; }

    /// <summary>Shows what brings the next crate, in the slot that it will take.</summary>
    [Authored] public SceneObject? Next { get; private set; }

    /// <summary>Fills all other empty slots.</summary>
    [Authored] public SceneObject? Later { get; private set; }

    /// <summary>Highlights a crate that can be opened.</summary>
    [Authored] public SceneObject? ReadyFrame { get; private set; }
    [Authored] public Image? CrateImage { get; private set; }
    [Authored] public SceneObject? Lock { get; private set; }
    [Authored] public Text? LockedTimeText { get; private set; }
    [Authored] public SceneObject? Clock { get; private set; }
    [Authored] public Text? ClockText { get; private set; }
    [Authored] public Text? GradeText { get; private set; }
    [Authored] public Text? TierText { get; private set; }
    [Authored] public SceneObject? UnlockButton { get; private set; }
    [Authored] public SceneObject? UnlockNowButton { get; private set; }
    [Authored] public Text? UnlockNowCostText { get; private set; }
    [Authored] public SceneObject? OpenButton { get; private set; }

    public static bool CanAffordHardCurrency(int cost) => CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost);

    public LootCargo? GetLootCrate() => m_Crate;

    public void Populate(int slotIndex, LootCargo? crate)
    {
        m_SlotIndex = slotIndex;
        m_Crate = crate;
        Background!.Active = crate != null;
        EmptyBackground!.Active = crate == null;
        // Needed for an empty slot too: without a crate, each test in ShowState is false, which
        // switches off the lock, clock and open button of the crate that was here before.
        ShowState();
        if (crate == null)
        {
            PlayerWallet wallet = PlayerWallet.Get()!;
            // IndexOf finds the first empty place in the wallet, and just that slot shows Next.
            // With crates in places 0 and 2, slot 1 shows Next and slot 3 shows Later.
            Next!.Active = Array.IndexOf(wallet.GetCratesForFaction(wallet.GetPlayerFaction()), null) == slotIndex;
            Later!.Active = !Next.Active;
            return;
        }

        LocUtil.LocalizeAndAssignText(GradeText, UI.Util.GetTitleForCargo(crate.GetID()));
        CrateImage!.Sprite = SpriteLoader.GetCargoImageFromGrade(crate.GetID());
        LocUtil.AssignText(TierText, $"{LocUtil.Localize("Text_STORE_Tier")} {crate.GetTier()}");
        // The crate's whole waiting time, written once; the running countdown goes to ClockText in
        // ShowState.
        LocUtil.AssignText(LockedTimeText, UI.Util.SecondsToDayHrMin(crate.GetMaxUnlockTime()));
        ClockText!.Color = PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask
            ? Skin.Inks.Text
            : Prices.GetColor(BraskColorManager.BraskColors.TimerRed, Skin.Inks.Text);
    }

    public void OnUnlockClicked()
    {
        if (m_Crate != null)
            ScreenManager.Get().OpenScreen<CargoMenuInfoPopup>(ScreenType.CargoMenuInfo)?.Populate(m_Crate);
    }

    /// <summary>
    /// Nothing is spent here. With a cost of 30 and a balance of 20 the prompt appears; with
    /// enough, the popup opens and its own button does the unlocking. Without a crate the pattern
    /// fails, and OnUnlockClicked then does nothing.
    /// </summary>
    public void OnUnlockNowClicked()
    {
        if (m_Crate?.GetImmediateUnlockCost() is { } cost && !CanAffordHardCurrency(cost))
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
        else
            OnUnlockClicked();
    }

    /// <summary>
    /// Passes null because no immediate unlock precedes this; the popup passes the state that the
    /// crate had before it was paid for.
    /// </summary>
    public void OnOpenClicked() => m_Crate?.OpenFinal(null);

    protected override void EachFrame()
    {
        // Open is tested first, since such a crate has to leave the slot. After that the crate is
        // null and both tests fail, so an empty slot is not redrawn each frame.
        if (m_Crate?.GetState() == CargoState.Open)
            Populate(m_SlotIndex, null);
        else if (m_Crate != null)
            ShowState();
    }

    private void ShowState()
    {
        CargoState? state = m_Crate?.GetState();
        // The comparison with true turns the null of an empty slot into false.
        bool isWaitOver = m_Crate?.IsWaitOver == true;
        Lock!.Active = UnlockButton!.Active = state == CargoState.Closed;
        // A crate can still be in the Unlocking state when its wait is over. The clock then yields
        // to the open button at once, so the two are never shown together.
        Clock!.Active = UnlockNowButton!.Active = state == CargoState.Unlocking && !isWaitOver;
        ReadyFrame!.Active = OpenButton!.Active = isWaitOver;
        // Only a running clock needs the texts below. An active clock also proves that there is a
        // crate, which the next line relies on.
        if (!Clock.Active)
            return;
        LocUtil.AssignText(ClockText, UI.Util.SecondsToString(m_Crate!.GetTimeRemaining()));
        Prices.WriteOnButton(UnlockNowCostText, m_Crate.GetImmediateUnlockCost());
    }
}
