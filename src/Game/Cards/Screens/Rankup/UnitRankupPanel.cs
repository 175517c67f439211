/*
 * Shows one rank of a unit at a time, chosen by a tab. Initialize takes the card and picks the
 * tab, and UpdatePanel then reads the rank's row and costs, works out a RankupState and passes it
 * to the update methods, so that lock, cells, button and reason agree. Clicking a tab changes
 * m_CurRankTab and runs UpdatePanel again. The upgrade button hands the unit to RankupManager and
 * redraws nothing itself; the new rank appears when Initialize or UpdatePanel is next called.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The unit room's rank-up tab: for each rank, what it unlocks, what it costs, and the button that buys it.</summary>
public sealed class UnitRankupPanel : Behaviour
{
    private const string LOG = "[UnitRankupPanel]";

    private static readonly Color s_Grey = new(.6f, .6f, .6f);

    /// <summary>
    /// Counts from 0, while ranks count from 1; TabRank converts, so tab 2 stands for rank 3.
    /// </summary>
    private int m_CurRankTab;
    /// <summary>
    /// The tab of the next rank as of the last Initialize, not the tab being read. Null makes the
    /// next Initialize choose the tab afresh.
    /// </summary>
    private int? m_NextRankTab;
    private IRosterItem? m_CurRosterItem;

    [Authored] public ToggleButtonList? ToggleButtonList { get; private set; }
    [Authored] public Image? IconImage { get; private set; }
    [Authored] public Image? LockImage { get; private set; }
    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public CommonItemContents? MaterialItemPrefab { get; private set; }
    [Authored] public Transform? ScrollViewGrid { get; private set; }
    [Authored] public Button? UpgradeButton { get; private set; }
    [Authored] public SceneObject? CompleteText { get; private set; }

    /// <summary>Says what stands in the way of the shown rank.</summary>
    [Authored] public Text? ReasonText { get; private set; }

    private int TabRank => m_CurRankTab + 1;

    /// <param name="baseRank">The rank to reach.</param>
    public static RankupState GetRankupState(int baseRank, int curRank, IReadOnlyCollection<CostData>? costs)
    {
        // Missing or empty costs come first, so a rank without them gives None even if the card
        // has already reached it.
        if (costs is not { Count: > 0 })
            return RankupState.None;
        if (curRank >= baseRank)
            return RankupState.Done;
        // Ranks are bought one by one. For a card at rank 2, rank 2 is Done, rank 3 goes on to the
        // cost check and rank 4 gives NotEnoughRank.
        if (curRank + 1 < baseRank)
            return RankupState.NotEnoughRank;
        return CostDataUtility.CanAfford(costs) ? RankupState.CanUpgrade : RankupState.NotEnoughMaterial;
    }

    /// <summary>The tab of the next rank, or the last one offered; -1 if all ranks are hidden.</summary>
    public static int GetCurTabIndex(IRosterItem card)
    {
        if (card is not RosterUnit || DBManager.Tables.Rankups.GetCollection(card.GetSquadData().m_Name)?.Rows is not { Count: > 0 } ranks)
            return 0;
        // Hidden rows count as NO_RANK, so they can't raise the highest rank on offer.
        int highest = ranks.Max(static row => row.Hidden ? RankupData.NO_RANK : row.Rank);
        // The card's rank equals the index of the next rank's tab. If the highest rank offered is
        // 5, a card at rank 2 gets tab 2 for rank 3, and a card at rank 5 is held at tab 4.
        return Math.Min(Math.Min(RankupData.MAX_RANK, highest) - 1, card.GetRank());
    }

    public void Initialize(IRosterItem? rosterItem)
    {
        // Hidden first, so that a null card, a missing row or missing costs leave an empty panel
        // instead of the previous card's details.
        SetControlsActive(false);
        if (rosterItem == null)
        {
            Log.Error($"{LOG} Initialize is failed because rosterItem is null");
            return;
        }

        // A card that only got new people or a level keeps the tab that the player is reading.
        int next = GetCurTabIndex(rosterItem);
        // With no earlier card, or after WhenDisabled has cleared m_NextRankTab, a null is
        // compared with a value and the tab is set. Going from rank 2 to 3 moves next from 2 to 3,
        // so the view advances after a rank-up.
        if (m_CurRosterItem?.GetCoreID() != rosterItem.GetCoreID() || next != m_NextRankTab)
            m_CurRankTab = next;
        m_NextRankTab = next;
        m_CurRosterItem = rosterItem;
        UpdatePanel();
    }

    public void UpdatePanel()
    {
        if (FindRank(nameof(UpdatePanel)) is not { } rank)
            return;
        if (DBManager.Tables.Costs.GetCollection(rank.CostCoreID)?.Rows is not { Count: > 0 } costs)
        {
            Log.Error($"{LOG} Make sure that CostData ({rank.CostCoreID}) is valid.");
            return;
        }

        RankupState state = GetRankupState(TabRank, m_CurRosterItem!.GetRank(), costs);
        // Must precede the updates below, which switch single controls off again, such as the
        // lock, the upgrade button or the completion text.
        SetControlsActive(true);
        UpdateToggleButtonList(rank.m_UnitName);
        UpdateUnlockInfo(rank, state);
        UpdateRequiredItemList(costs, state);
        UpdateButton(state);
    }

    public void OnClickedTab(int index)
    {
        // Also ends the matter if SelectButton, called while redrawing, reports the tab that is
        // already shown.
        if (index == m_CurRankTab)
            return;
        m_CurRankTab = index;
        UpdatePanel();
    }

    /// <summary>Bound to the upgrade button.</summary>
    public void OnUpgradeButtonClick()
    {
        // The cast holds because FindRank returns a row for a RosterUnit alone.
        if (FindRank(nameof(OnUpgradeButtonClick)) != null)
            RankupManager.Instance?.TryRankup(((RosterUnit)m_CurRosterItem!).GetData());
    }

    /// <summary>Bound to the icon of the unlocked ability.</summary>
    public void OnClickIcon(RectTransform element)
    {
        if (FindRank(nameof(OnClickIcon)) is { } rank && DBManager.Tables.GetUnlock(rank, m_CurRosterItem!.GetLevel()) is { } unlock)
            TooltipScreen.Get()?.LargeTip?.OpenTooltip(AbilityButton.GetTooltip($"RANKUP_BUTTON_{element.Object.Id}", element, unlock));
    }

    protected override void WhenCreated() => ToggleButtonList!.OnClickDelegate += OnClickedTab;

    /// <summary>The next visit begins with the card's next rank again.</summary>
    protected override void WhenDisabled() => m_NextRankTab = null;

    /// <summary>Returns the row of the shown tab, or logs why there is none.</summary>
    private RankupData? FindRank(string caller)
    {
        // Tells three causes apart for the log: no card at all, a card that is not a RosterUnit,
        // and a unit without a row for this rank.
        RankupData? rank = m_CurRosterItem is RosterUnit unit ? DBManager.Tables.Rankups.Get(unit.GetData().m_Name, TabRank) : null;
        string missing = m_CurRosterItem switch { null => "m_CurRosterItem", RosterUnit => "rankupData", _ => "RosterUnit" };
        if (rank == null)
            Log.Error($"{LOG} {caller} is failed because {missing} is null");
        return rank;
    }

    private void SetControlsActive(bool active)
    {
        // CompleteText is handled separately because it is a SceneObject and not a component.
        Component?[] controls = [ToggleButtonList, IconImage, LockImage, TitleText, DescriptionText, ScrollViewGrid, UpgradeButton, ReasonText];
        foreach (Component? control in controls)
            control!.Object.Active = active;
        CompleteText!.Active = active;
    }

    private void UpdateToggleButtonList(string cardName)
    {
        for (int rank = RankupData.MIN_RANK; rank <= RankupData.MAX_RANK; rank++)
        {
            ToggleButtonList!.SetButtonContents(rank - 1, SpriteLoader.GetRankupImage(rank), LocUtil.Localize("Text_Rankup_Tab", rank));
            // The pattern fails for null as well, so a rank without a row loses its tab just like
            // a hidden one.
            ToggleButtonList.SetButtonVisible(rank - 1, DBManager.Tables.Rankups.Get(cardName, rank) is { Hidden: false });
        }

        ToggleButtonList!.SelectButton(m_CurRankTab);
    }

    private void UpdateUnlockInfo(RankupData rank, RankupState state)
    {
        bool isLocked = state == RankupState.NotEnoughRank;
        // Set before the unlock is looked up, so the lock is right even if that lookup fails.
        LockImage!.Object.Active = isLocked;
        if (DBManager.Tables.GetUnlock(rank, m_CurRosterItem!.GetLevel()) is not { } unlock)
        {
            Log.Error($"{LOG} UpdatePanel is failed because unLockCardData is null");
            // Hides just the unlock's own parts; costs and button are still filled in afterwards.
            // SetControlsActive shows these parts again at the next update.
            IconImage!.Object.Active = TitleText!.Object.Active = DescriptionText!.Object.Active = false;
            return;
        }

        IconImage!.Sprite = SpriteLoader.GetImage(unlock.m_CoreID);
        // Both colours are written each time because the same controls serve all tabs, and grey
        // would otherwise stay after a locked rank.
        IconImage.Color = isLocked ? s_Grey : Color.White;
        LocUtil.AssignText(TitleText, unlock.GetTextName());
        TitleText!.Color = isLocked ? s_Grey : Skin.Inks[Ink.Accent];
        LocUtil.AssignText(DescriptionText, unlock.GetTextDescription());
        DescriptionText!.Color = isLocked ? s_Grey : Skin.Inks.Text;
    }

    private void UpdateRequiredItemList(IEnumerable<CostData> costs, RankupState state)
    {
        foreach (CommonItemContents cell in ScrollViewGrid!.Object.GetAllBelow<CommonItemContents>())
        {
            // Switched off as well as destroyed, so an old cell can't show beside the new ones
            // even if its removal takes effect later.
            cell.Object.Active = false;
            World.Destroy(cell.Object);
        }

        bool isDone = state == RankupState.Done;
        // A reached rank asks for Required, which the cell hides because isDone is passed as
        // shouldDisable; the icon and check mark are left. Other states compare the held amount
        // with the required one.
        CommonItemContentsType flags = CommonItemContentsType.Image | (isDone ? CommonItemContentsType.Required : CommonItemContentsType.CurrentAndRequired);
        foreach (CostData cost in costs)
        {
            CommonItemContents cell = World.Copy(MaterialItemPrefab!, ScrollViewGrid);
            // Filled before it is switched on, since the cell applies its flags in WhenStarted.
            // Cells turn grey just for a rank that lies more than one step ahead.
            cell.Initialize(
                CostManager.ConvertToItemTypeByCostType(cost.CostType), cost.KeyValue, flags, cost.Quantity, isDone, state == RankupState.NotEnoughRank);
            cell.Object.Active = true;
        }
    }

    private void UpdateButton(RankupState state)
    {
        // Button and completion text take turns: a reached rank shows the text, and every other
        // state shows the button, clickable for CanUpgrade alone.
        UpgradeButton!.Object.Active = state != RankupState.Done;
        UpgradeButton.Interactable = state == RankupState.CanUpgrade;
        CompleteText!.Active = state == RankupState.Done;
        // Names the rank directly before the shown one: on the tab of rank 4, a card at rank 2 is
        // told that it needs rank 3.
        LocUtil.AssignText(ReasonText, state switch
        {
            RankupState.NotEnoughRank => LocUtil.Localize("Text_Cards_NeedsRank", TabRank - 1),
            RankupState.NotEnoughMaterial => LocUtil.Localize("Text_Cards_NeedsMaterial"),
            _ => "",
        });
        // The button is reused for all tabs, so its sheen has to be stopped explicitly when the
        // shown rank can't be bought.
        if (state == RankupState.CanUpgrade)
            UISheenStandard.EnableLoopingSheenAnimation(UpgradeButton.Object);
        else
            UISheenStandard.DisableLoopingSheenAnimation(UpgradeButton.Object);
    }
}
