/*
 * Offers items and Diamonds to shorten one construction and closes itself when that is done. Show
 * opens the screen and then hands it the building and callbacks through Initialize. From then on
 * PostLoadUpdate refreshes price and time, and once the construction ends it shows the result
 * briefly before calling BuildQueuedBuilding. Diamonds lead there directly, while an item only
 * sends a request to the server and leaves the popup open.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Shortens a construction with items, or finishes it for Diamonds. It is never pushed on the screen stack, because constructions only
/// complete while the stack is empty.
/// </summary>
public sealed class SpeedUpPopUp : Screen, IArrangesHud
{
    /// <summary>The last seconds of a construction can't be sped up.</summary>
    public const float TOO_LATE = 2;

    /// <summary>
    /// How many seconds the finished state stays visible before the popup closes.
    /// </summary>
    private const float TIME_OUT = 1;

    private PlayerBuilding? m_Building;
    private Action? m_OnBuildingComplete;
    private Action? m_OnMenuClosed;
    private float m_TimeOut;
    /// <summary>
    /// Tells OnCloseDone whether the construction ended or the player left, so that only one of the
    /// two callbacks is called.
    /// </summary>
    private bool m_BuildComplete;

    [Authored] public Text? BuildingText { get; private set; }
    [Authored] public SpeedUpGemButton? InstantButton { get; private set; }
    [Authored] public SpeedUpItemButton[] ItemSpeedUpButtons { get; private set; } = [];
    [Authored] public WorkInProgress? Work { get; private set; }

    /// <param name="onBuildingComplete">Called when the construction is done.</param>
    /// <param name="onMenuClosed">Called if the player closes the popup before that.</param>
    public static void Show(PlayerBuilding building, Action? onBuildingComplete = null, Action? onMenuClosed = null) =>
        ScreenManager.Get().OpenScreen<SpeedUpPopUp>(ScreenType.SpeedUp)?.Initialize(building, onBuildingComplete, onMenuClosed);

    /// <summary>Finishes the construction, or offers Diamonds for sale if the player has too few.</summary>
    public static bool FinishForDiamonds(PlayerBuilding building)
    {
        int cost = building.CalculateInstantCompleteCost();
        // Too few Diamonds means nothing is completed, and the false result keeps the popup from
        // closing as if it were.
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
            return false;
        }

        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_UNIT_LEVELUP);
        building.DoInstantCompletion();
        return true;
    }

    public void Initialize(PlayerBuilding building, Action? onBuildingComplete, Action? onMenuClosed)
    {
        m_Building = building;
        m_OnBuildingComplete = onBuildingComplete;
        m_OnMenuClosed = onMenuClosed;
        m_TimeOut = TIME_OUT;
        LocUtil.AssignText(BuildingText, LocUtil.LocalizeUpper(building.GetData().m_TextName));
        foreach (SpeedUpItemButton button in ItemSpeedUpButtons)
            button.Initialize(this);
        InstantButton!.Initialize(this);
        // PostLoadUpdate hides the button when a construction is done, so a new one has to bring
        // it back.
        InstantButton.Object.Active = true;
        UpdateInstant();
        UpdateTime();
    }

    public PlayerBuilding? GetBuilding() => m_Building;

    /// <summary>
    /// Exactly 2 seconds left is too late, 2.5 is not. Only one speed-up may be pending at a time,
    /// and without a server interface the comparison with false fails, so nothing can be applied.
    /// </summary>
    public bool CanApplySpeedUp() =>
        m_Building is { CanFinishEarly: true } building && building.GetConstructionTime() > TOO_LATE
        && ServerInterface.Get()?.IsSpeedUpPending() == false;

    public void SpeedUpWithGems()
    {
        if (CanApplySpeedUp() && FinishForDiamonds(m_Building!))
            BuildQueuedBuilding();
    }

    /// <summary>The item is removed immediately; the time is deducted when the server responds.</summary>
    public void SpeedUpWithItem(string itemID)
    {
        ItemCollection items = PlayerWallet.Get()!.GetItems();
        // Passing this check also proves that there is a building and a server interface, which
        // the lines below rely on.
        if (!CanApplySpeedUp())
            return;
        Core.Str.AddLine($"[SpeedupPopup] player is using Speedup item for seconds = {ItemCollection.SpeedUpSeconds(itemID)}");
        Core.Str.AddLine($"[SpeedupPopup] is target building under construction? {m_Building!.IsUnderConstruction()}");
        Core.Str.AddLine($"[SpeedupPopup] does player have required speedup? {items.Have(itemID, 1)}");
        Core.Str.AddLine($"[SpeedupPopup] is speedup in use on another building? {ServerInterface.Get()!.IsSpeedUpPending()}");
        Log.Info(Core.Str.Finish());
        if (!items.Have(itemID, 1) || ItemDB.Get(itemID) is not { } item)
        {
            Log.Info("[SpeedupPopup] player was unable to use speedup item.");
            return;
        }

        // The time left goes to the server along with the item, so it is read before anything
        // changes.
        float remaining = m_Building.GetConstructionTime();
        items.Remove(itemID, "speedup", 1);
        // Shows the lower count at once, without waiting for the server.
        UpdateSpeedUps();
        ServerInterface.Get()!.SpeedUpBuilding(m_Building, item, remaining);
    }

    public void UpdateInstant() => InstantButton!.UpdateQuantityText();

    public void UpdateTime() => Work!.Show(m_Building!);

    public void UpdateSpeedUps() => Array.ForEach(ItemSpeedUpButtons, static button => button.UpdateQuantityText());

    /// <summary>Closes the popup and starts the job that waited for the builder, if any.</summary>
    public void BuildQueuedBuilding()
    {
        // Has to be set before Close, or OnCloseDone would report that the player had left.
        m_BuildComplete = true;
        Close();
        m_OnBuildingComplete?.Invoke();
    }

    public void ButtonClose() => Close();

    public Surroundings Arrange(Surroundings below) => below.WithoutHud with { Depth = ScreenDepth.Top };

    protected override void OnOpen() => m_BuildComplete = false;

    protected override void OnCloseDone()
    {
        if (!m_BuildComplete)
            m_OnMenuClosed?.Invoke();
    }

    protected override void PostLoadUpdate()
    {
        // Show opens the screen before it calls Initialize, so there may be no building yet.
        if (!IsOpen() || m_Building is not { } building)
            return;
        // A construction with no time left counts as done here, even if it is still marked as
        // under construction.
        if (building.IsUnderConstruction() && building.GetConstructionTime() > 0)
        {
            UpdateInstant();
            UpdateTime();
            return;
        }

        Work!.ShowDone(building);
        InstantButton!.Object.Active = false;
        // Runs down from TIME_OUT by the length of each frame: at a quarter of a second per frame,
        // the popup closes on the fourth.
        m_TimeOut -= Time.Step;
        if (m_TimeOut <= 0)
            BuildQueuedBuilding();
    }
}
