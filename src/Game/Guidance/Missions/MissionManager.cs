/*
 * Keeps the daily missions and the monthly meter in step with the server. A list replaces the
 * mission records, then the meter, and restarts the timer of each from the server's start time.
 * Between lists, claims change both locally, so the pages show them before the response. The meter
 * is null until a list brings one; until then its points read as 0 and no tier as claimed.
 */
namespace Ironvale.Game;

/// <summary>Today's missions, the monthly meter that they fill, and the time left for both.</summary>
public sealed class MissionManager : AchievableManager<MissionProgress, MissionData>
{
    private readonly SafeTimer m_MissionTimer = new();
    private readonly SafeTimer m_MegaMissionTimer = new();
    private MegaMission? m_MegaMission;

    /// <summary>
    /// Before the achievements, which don't get the list if this manager rejects it.
    /// </summary>
    protected override int Turn => 1;

    protected override CurrencySource CurrencyRewardAnalyticsSource => CurrencySource.mission_reward;

    protected override IEnumerable<MissionData> Rows => MissionDB.GetValues();

    public static MissionManager? Get() => Instance as MissionManager;

    public static MegaMissionData GetMegaMissionData(string tierID) => MegaMissionDB.Get(tierID)!;

    /// <summary>
    /// Null if no tier has this index, whereas the lookup by ID expects the tier to exist.
    /// </summary>
    public static MegaMissionData? GetMegaMissionDataForIndex(int index) => MegaMissionDB.GetValues().Find(tier => tier.Index == index);

    public static int GetMegaMissionReward(string tierID) => GetMegaMissionData(tierID).GetRewardQuantity();

    public static int GetMegaMissionCount(string tierID) => GetMegaMissionData(tierID).RequiredPoints;

    public override void UpdateFromServer()
    {
        base.UpdateFromServer();
        ServerInterface.GetMissionList();
    }

    public override void ClaimAchievable(string id)
    {
        base.ClaimAchievable(id);
        // Adds the points ahead of the response. The next meter from the server replaces the total
        // rather than adding to it, so they aren't counted twice.
        m_MegaMission?.IncrementCompletedMissions(GetAchievableData(id)?.MegaMissionPoints ?? 0);
        ServerInterface.ClaimMission(id);
    }

    /// <summary>Claimed missions come first, then the complete ones.</summary>
    public override List<MissionProgress> GetAllProgresses(bool showComplete = false) =>
    [
        .. Records.Where(mission => showComplete || !mission.IsClaimed)
            .OrderByDescending(static mission => mission.AchievableCurrentState)
            .ThenByDescending(static mission => mission.GetData().Priority),
    ];

    public float GetDailyTimeRemaining() => m_MissionTimer.GetRemainingTime();

    public float GetMegaRewardTimeRemaining() => m_MegaMissionTimer.GetRemainingTime();

    public int GetCompletedMegaMissionCount() => m_MegaMission?.GetMegaPoints() ?? 0;

    public bool IsMegaRewardComplete(string tierID) => GetCompletedMegaMissionCount() >= GetMegaMissionCount(tierID);

    public bool IsMegaRewardClaimed(string tierID) => m_MegaMission?.IsTierRewarded(tierID) == true;

    /// <summary>
    /// Does nothing until a meter has arrived.
    /// </summary>
    public void ClaimMegaReward(string tierID) => m_MegaMission?.ClaimReward(tierID);

    /// <summary>
    /// A tier counts from the moment its points are reached until it is claimed. With 50 points,
    /// unclaimed tiers that need 20 and 40 give 2, and one that needs 60 isn't counted.
    /// </summary>
    public int CountClaimableTiers() =>
        MegaMissionDB.GetValues().Count(tier => IsMegaRewardComplete(tier.ID) && !IsMegaRewardClaimed(tier.ID));

    protected override void PostLoadUpdate()
    {
        m_MissionTimer.Update();
        m_MegaMissionTimer.Update();
    }

    protected override void ToastCompletedAchievable(MissionData data) => QueueToast("MISSION COMPLETE", data);

    protected override bool OnServerResponse(GetAchievableListResponse? list, string claimedID)
    {
        // A rejected set ends the whole update: the meter stays as it was, the update event isn't
        // raised, and later managers don't receive the list.
        if (list?.missions is { } missions && !TakeMissions(missions.Values))
            return false;
        if (list?.mission_monthly is { } meter)
        {
            var current = new MegaMission(meter);
            // Must run before the old meter is replaced, as its claims are copied from there. They
            // carry over only if both meters have the same start time, so a new month begins with
            // the server's own flags.
            current.KeepClaimsOf(m_MegaMission);
            m_MegaMission = current;
            StartTimer(m_MegaMissionTimer, "MegaMission_RefreshTime_Minutes", m_MegaMission.StartTime);
        }

        // Reported after the meter is taken over, so the points are those of this list if it
        // brought any.
        if (claimedID.Length > 0)
            BraskAnalyticsManager.Instance?.MissionCompletedAnalytics(claimedID, m_MegaMission?.GetMegaPoints() ?? 0);
        return base.OnServerResponse(list, claimedID);
    }

    private static void StartTimer(SafeTimer timer, string lifetime, long startTime)
    {
        // The tunable is in minutes and the timer in seconds: 1440 minutes become 86400.
        timer.InitTimer(MissionTunableDB.Get(lifetime)!.m_Value * ServerTime.SECONDS_PER_MINUTE);
        // The difference is negative for a period that has already begun: a start 3600 seconds ago
        // gives -3600. This counts the time from the server's start, not from the arrival of the
        // list.
        timer.ApplyDeltaTime(startTime - ServerTime.UtcNowTimestamp);
    }

    private bool TakeMissions(IReadOnlyCollection<MissionUpdate> updates)
    {
        // A mission that is missing from the table throws and stops the update, unlike an unknown
        // achievement, which is skipped.
        Replace(
            updates, static update => MissionDB.Get(update.missionid) ?? throw new KeyNotFoundException($"No mission {update.missionid}"));
        // The whole set shares one timer, which takes the start time of the last entry. An empty
        // set has none, so the timer keeps running as it was and the list is rejected.
        if (updates.Count > 0)
        {
            // A late response may bring a set that has run out meanwhile. The page then asks for the next one.
            StartTimer(m_MissionTimer, "Mission_RefreshTime_Minutes", updates.Last().start_time);
            return true;
        }

        Log.Error("[Misson Manager] we are trying to get new missions, but the server is sending us 0 new missions or all the missions "
            + $"are completed. daily mission time remaning is {GetDailyTimeRemaining()}");
        return false;
    }
}
