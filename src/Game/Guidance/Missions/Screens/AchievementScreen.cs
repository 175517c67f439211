/*
 * Runs the page's three tabs and their badges. OnOpen picks a tab, builds the lists and subscribes
 * to the three managers; OnClose and WhenDisabled unsubscribe. An update of achievements or tips
 * just requests a rebuild, which PostLoadUpdate carries out through Refresh once no claim is
 * running, while updates of missions go to MissionPanel. Refresh makes the tips anew but reuses
 * the achievement rows, then counts the badges and resets m_Rebuild.
 */
namespace Ironvale.Game.UI;

/// <summary>The page with the missions, the achievements and the tips. It follows every list that the server sends.</summary>
public sealed class AchievementScreen : Screen, IArrangesHud
{
    private readonly List<AchievementPanel> m_AchievementItems = [];
    private readonly List<TipsPanelItem> m_TipsItems = [];
    /// <summary>
    /// Shared by achievements and tips, so a claim in one list holds back the rebuild of both.
    /// MissionPanel has its own.
    /// </summary>
    private readonly DelayedRebuild m_Rebuild = new();

    [Authored] private AchievementPanel m_AchievementPanelItem = null!;
    [Authored] private Transform m_AchPanelScroll = null!;
    [Authored] private TipsPanelItem m_TipsPanelItem = null!;
    [Authored] private Transform m_TipsPanelScroll = null!;
    [Authored] private BadgeNotification m_AchievementBadgeRed = null!;
    [Authored] private BadgeNotification m_AchievementBadgeTurquoise = null!;
    [Authored] private BadgeNotification m_MissionBadge = null!;
    [Authored] private BadgeNotification m_Tipsbadge = null!;
    [Authored] private Text m_ScreenHeader = null!;
    [Authored] private MissionPanel m_MissionPanel = null!;
    [Authored] private SceneObject m_TipsPanel = null!;
    [Authored] private TabButton m_MissionTabButton = null!;
    [Authored] private TabButton m_AchievementTabButton = null!;
    [Authored] private TabButton m_TipsTabButton = null!;
    [Authored, TextKey] private string m_MissionsHeaderText = "Text_ACHIEVABLE_Button_Missions";
    [Authored, TextKey] private string m_TipsHeaderText = "Text_ACHIEVABLE_Button_Tips";

    private static MissionManager Missions => MissionManager.Get()!;

    private static AchievementManager Achievements => AchievementManager.Get()!;

    private static TipsManager Tips => TipsManager.Get()!;

    public static AchievementScreen? Get() => ScreenManager.Get().GetScreen<AchievementScreen>(ScreenType.Achievements);

    /// <summary>Closes the page first, so that it doesn't undo what the next screen sets up.</summary>
    public static void LeaveFor(Action guide)
    {
        if (Get() is not { } screen || !screen.IsOpen())
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        screen.Close();
        guide();
    }

    /// <summary>Collected achievements leave the list of steps; the platform keeps them.</summary>
    public static void ShowUnlocked() => Platform.AchievementManager.Instance?.ShowAchievementUI();

    public static void ButtonHideObject(SceneObject target) => UIZoopAnimation.StartZoop(target, false);

    public void Initialize()
    {
        // With the old rows gone, Refresh places and sorts the steps from scratch. ReInit leaves
        // the rows in place instead.
        m_AchievementItems.DestroyRows();
        Refresh();
    }

    public void ReInit() => m_Rebuild.Request();

    public void OnStartClaim() => m_Rebuild.StartClaim();

    public void OnFinishClaim() => m_Rebuild.FinishClaim();

    public void CheckBadges()
    {
        // The two achievement badges exclude each other. With 2 new steps and 3 rows ready to
        // collect, red gets 2 and turquoise 0; with no new steps, red gets 0 and turquoise 3.
        int unseen = Achievements.CountNew();
        m_AchievementBadgeRed.Push(unseen);

        // What a click has just opened counts once it is shown.
        m_AchievementBadgeTurquoise.Push(unseen < 1 ? m_AchievementItems.Count(static row => row.AchievementProgress.IsComplete) : 0);
        // Daily missions and monthly tiers share a tab and so a badge: 2 missions and 1 tier to
        // collect give 3.
        m_MissionBadge.Push(Missions.CountClaimable() + Missions.CountClaimableTiers());
        m_Tipsbadge.Push(Tips.CountClaimable());
    }

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.Store);

    protected override void OnOpen()
    {
        ChooseTab().Select();
        m_MissionPanel.Initialize();
        Initialize();
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        // Takes off handlers left from an earlier opening, so that an update doesn't call them
        // twice.
        Unsubscribe();
        Missions.OnServerUpdateComplete += m_MissionPanel.ReInit;
        Achievements.OnServerUpdateComplete += ReInit;
        Tips.OnServerUpdateComplete += ReInit;
    }

    protected override void OnClose() => Unsubscribe();

    /// <summary>
    /// Covers a page that is disabled without being closed. If both happen, the second call does
    /// nothing, because removing a handler that isn't there has no effect.
    /// </summary>
    protected override void WhenDisabled() => Unsubscribe();

    protected override void PostLoadUpdate()
    {
        if (m_Rebuild.IsDue)
            Refresh();
    }

    private static T AddRow<T>(List<T> rows, T template, Transform parent, string id)
        where T : AcheivablePanelItem
    {
        T row = World.Copy(template, parent);
        row.Object.Name = id;
        // Switches the copy on explicitly, so the template itself can stay inactive in the scene.
        row.Object.Active = true;
        rows.Add(row);
        return row;
    }

    /// <summary>The first tab with something to collect. The tutorial points at a tip.</summary>
    private TabButton ChooseTab() =>
        TutorialChunkPlayer.IsPlayingChunk(TutorialKey.AchievementChunk) ? m_TipsTabButton
        : Missions.CountClaimable() + Missions.CountClaimableTiers() > 0 ? m_MissionTabButton
        : Achievements.CountClaimable() > 0 ? m_AchievementTabButton
        : Tips.CountClaimable() > 0 ? m_TipsTabButton
        : m_MissionTabButton;

    private void Refresh()
    {
        InitializeTips();
        UpdateAchievements();
        // Has to follow UpdateAchievements, because the turquoise badge counts the rows that are
        // shown.
        CheckBadges();
        // Clears the request and the count of claims together. A tip's row that was destroyed in
        // the middle of a claim may not report its finish, and a count left above zero would block
        // later rebuilds.
        m_Rebuild.Reset();
    }

    private void InitializeTips()
    {
        m_TipsItems.DestroyRows();
        List<TipsProgress> tips = Tips.GetAllProgresses();
        Log.Info($"[AchievementScreen] Tips count = {tips.Count}");
        foreach (TipsProgress tip in tips)
            AddRow(m_TipsItems, m_TipsPanelItem, m_TipsPanelScroll, tip.AchievableID).Init(tip, OnStartClaim, OnFinishClaim);

        // An exclusive tip takes over the page: the buttons of the three tabs are hidden and the
        // tips tab is selected.
        bool isExclusive = m_TipsItems.Exists(static row => row.IsExclusive);
        // The flag outlives the exclusive tip. If that tip goes and ordinary ones remain, the flag
        // stays true and the header still reads as tips, although the tab buttons are back; an
        // empty list clears it.
        Tips.m_hasExclusiveTips = tips.Count > 0 && (isExclusive || Tips.m_hasExclusiveTips);
        m_MissionTabButton.Object.Active = m_AchievementTabButton.Object.Active = !isExclusive;
        m_TipsTabButton.Object.Active = tips.Count > 0 && !isExclusive;
        // When the last tip has gone, a player who is still on the tips tab is moved to the
        // achievements, since the tab's own button has just been hidden.
        if (isExclusive)
            m_TipsTabButton.Select();
        else if (tips.Count == 0 && m_TipsPanel.Active)
            m_AchievementTabButton.Select();
        m_ScreenHeader.Value = LocUtil.Localize(Tips.m_hasExclusiveTips ? m_TipsHeaderText : m_MissionsHeaderText);
    }

    /// <summary>
    /// Fills the rows where they are, each with its next step once the last one is collected, so that nothing moves under the pointer. Only
    /// new rows are sorted.
    /// </summary>
    private void UpdateAchievements()
    {
        // The steps still to be placed: existing rows take theirs out of this list first, and what
        // remains gets new rows.
        List<AchievementProgress> steps = Achievements.GetAllProgresses();
        Log.Info($"[AchievementScreen] achievments count = {steps.Count}");
        foreach (AchievementPanel row in m_AchievementItems)
        {
            string shown = row.AchievementProgress.AchievableID;
            // Tries the same step first, then the step that requires it, then the old step's
            // record even if the list has dropped it. A row that showed step A, when the list now
            // holds just B with RequiredID A, becomes the row of B.
            AchievementProgress? step = steps.Find(step => step.AchievableID == shown)
                ?? steps.Find(step => step.GetData().RequiredID == shown)
                ?? Achievements.GetAchievableProgress(shown);
            // A row without any match stays in the list and keeps its last content.
            if (step == null)
                continue;
            // Keeps the loop below from making a second row for this step. A record from the last
            // lookup may not be in the list, and then nothing is removed.
            steps.Remove(step);
            row.Object.Name = step.AchievableID;
            row.Init(step, OnStartClaim, OnFinishClaim);
        }

        // What can be collected must not hide below the edge of a long list.
        foreach (AchievementProgress step in steps.OrderByDescending(static step => step.IsComplete))
            AddRow(m_AchievementItems, m_AchievementPanelItem, m_AchPanelScroll, step.AchievableID).Init(step, OnStartClaim, OnFinishClaim);

        // Otherwise the bars would have the length of the unplaced rows for a frame.
        LayoutPass.RebuildNow((RectTransform)m_AchPanelScroll);
    }

    private void Unsubscribe()
    {
        // Asks Get() directly instead of using the properties above, because a manager may be gone
        // by the time the page is disabled, and a missing one is skipped here.
        MissionManager.Get()?.OnServerUpdateComplete -= m_MissionPanel.ReInit;
        AchievementManager.Get()?.OnServerUpdateComplete -= ReInit;
        TipsManager.Get()?.OnServerUpdateComplete -= ReInit;
    }
}
