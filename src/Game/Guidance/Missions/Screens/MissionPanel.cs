/*
 * Shows today's missions and the monthly tiers, and keeps their timers going. Initialize destroys
 * the mission rows and builds them again from MissionManager's records; ReInit requests that for
 * later through m_Rebuild, or does it at once on a hidden tab. Rows report the start and finish of
 * a claim to m_Rebuild and are taken out through DestroyMissionPanelItem once they have zoomed
 * away. UpdateMissionDisplay, repeated in time slices while the page is open, decides when to ask
 * the server for a new set.
 */
namespace Ironvale.Game.UI;

/// <summary>The tab with the monthly tiers and today's missions. It requests a new set once the old one has run out.</summary>
public sealed class MissionPanel : LoadingClientBehaviour
{
    /// <summary>
    /// Keyed by AchievableID. A row belongs to the panel just as long as it is in here, which is
    /// what Holds tests.
    /// </summary>
    private readonly Dictionary<string, MissionPanelItem> m_MissionPanelItems = [];
    private readonly DelayedRebuild m_Rebuild = new();
    private bool m_UnclaimedMissions;

    [Authored] private SceneObject m_ExpiredTimerContainer = null!;
    [Authored] private SceneObject m_NotExpiredTimerContainer = null!;
    [Authored] private Text m_MissionTimerText = null!;
    [Authored] private MissionPanelItem m_SourceMissionItem = null!;
    [Authored] private SceneObject m_NoMissionsAvailableContainer = null!;
    [Authored] private Transform m_MissionItemParent = null!;
    [Authored] private Text m_MonthlyRewardDaysLeftText = null!;
    [Authored] private MonthlyRewardItem[] m_MonthlyRewardItems = [];

    private static MissionManager Missions => MissionManager.Get()!;

    private static bool HasRunOut => Missions.GetDailyTimeRemaining() <= Core.Util.EPSILON;

    public void Initialize()
    {
        DestroyAllMissionPanels();
        // The rows destroyed above can't finish their claims any more, because Holds rejects them,
        // so the count has to start again at zero.
        m_Rebuild.Reset();
        List<MissionProgress> missions = Missions.GetAllProgresses();
        Log.Info($"[MissionScreen] Missions count = {missions.Count}");
        missions.ForEach(CreateMissionPanelItem);
        m_NoMissionsAvailableContainer.Active = missions.Count == 0;
        // Widgets and tiers are matched by position. A widget without a tier for its index keeps
        // what it showed.
        foreach ((int index, MonthlyRewardItem widget) in m_MonthlyRewardItems.Index())
        {
            if (MissionManager.GetMegaMissionDataForIndex(index) is { } tier)
                widget.Initialize(tier.ID, ReInit);
        }

        // Needs the loop above, since IsCollected reads what the widget's Initialize has set. With
        // the first two tiers collected the third one leads; with all of them collected next is
        // null and none does.
        MonthlyRewardItem? next = m_MonthlyRewardItems.FirstOrDefault(static widget => !widget.IsCollected);
        foreach (MonthlyRewardItem widget in m_MonthlyRewardItems)
            widget.SetLeading(widget == next);

        m_UnclaimedMissions = Missions.AnyClaimable();
        UpdateMissionDisplay();
    }

    public void ReInit()
    {
        // A hidden panel is rebuilt at once, whether a claim is running or not, instead of waiting
        // for PostLoadUpdate.
        if (Object.ActiveInTree)
            m_Rebuild.Request();
        else
            Initialize();
    }

    public void OnStartClaim() => m_Rebuild.StartClaim();

    public void OnFinishClaim() => m_Rebuild.FinishClaim();

    /// <summary>An expired set stays while it has rewards to collect.</summary>
    public void UpdateMissionDisplay()
    {
        float monthLeft = Missions.GetMegaRewardTimeRemaining();
        m_MonthlyRewardDaysLeftText.Value = Util.SecondsToString(monthLeft);
        m_MissionTimerText.Value = Util.SecondsToString(Missions.GetDailyTimeRemaining());
        m_UnclaimedMissions = Missions.AnyClaimable();
        // While the day has time left, the normal timer shows. Once it has run out, anything left
        // to claim brings up the expired notice and sends the unfinished rows away; with nothing
        // left, the server is asked for a new set below.
        m_ExpiredTimerContainer.Active = HasRunOut && m_UnclaimedMissions;
        m_NotExpiredTimerContainer.Active = !m_ExpiredTimerContainer.Active;
        if (m_ExpiredTimerContainer.Active)
            ZoopIncompleteMissionPanels();
        // The end of the month asks for an update even if rewards are still unclaimed, unlike the
        // end of the day.
        if (monthLeft <= Core.Util.EPSILON || (HasRunOut && !m_UnclaimedMissions))
            Missions.UpdateFromServer();
    }

    public void CreateMissionPanelItem(MissionProgress mission)
    {
        // A mission that already has a row is skipped, so a repeated ID can't leave a row behind
        // that the dictionary has lost.
        if (m_MissionPanelItems.ContainsKey(mission.AchievableID))
            return;
        MissionPanelItem row = m_MissionPanelItems[mission.AchievableID] = World.Copy(m_SourceMissionItem, m_MissionItemParent);
        row.Object.Name = mission.AchievableID;
        row.Object.Active = true;
        row.Initialize(mission, OnStartClaim, OnFinishClaim);
    }

    public void DestroyMissionPanelItem(string id)
    {
        // An unknown ID destroys nothing, but the notice and the check for a new set still run.
        if (m_MissionPanelItems.Remove(id, out MissionPanelItem? row))
            World.Destroy(row.Object);
        m_NoMissionsAvailableContainer.Active = m_MissionPanelItems.Count == 0;
        if (m_MissionPanelItems.Count == 0 && HasRunOut)
            Missions.UpdateFromServer();
    }

    public void DestroyAllMissionPanels()
    {
        // Copied first, because Clear empties the view of the values too. Clearing before the
        // destruction makes Holds false for these rows by the time they go.
        List<MissionPanelItem> rows = [.. m_MissionPanelItems.Values];
        m_MissionPanelItems.Clear();
        rows.DestroyRows();
    }

    public void ZoopIncompleteMissionPanels()
    {
        // Works on a snapshot, because on a hidden tab a row removes itself from the dictionary
        // within this loop.
        foreach (MissionPanelItem row in m_MissionPanelItems.Values.Where(static row => row.IsUnfinished).ToArray())
            row.ZoopOutOfExistence();
    }

    /// <summary>False for a row that a rebuild has replaced.</summary>
    public bool Holds(MissionPanelItem row) => m_MissionPanelItems.ContainsValue(row);

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (AchievementScreen.Get()?.IsOpen() == true)
            UpdateMissionDisplay();
    }

    protected override void PostLoadUpdate()
    {
        if (m_Rebuild.IsDue)
            Initialize();
    }
}
