/*
 * Pays the rewards of achievements, tips, missions and monthly tiers. A claim is checked against
 * the player's stored progress, marked as taken and only then paid; claimed missions also add the
 * points that tiers require. Paid or not, the answer is built last, so it shows the state after
 * the claim.
 */
namespace Ironvale.Server;

/// <summary>Pays each completed task once. An invalid claim just returns the current state.</summary>
internal sealed class TaskRewards(DesignTables tables, TaskBook book, Rewards rewards)
{
    /// <summary>Achievements and tips share their ids and this route.</summary>
    [Handles(Routes.ACHIEVEMENT_COLLECT_REWARD)]
    public ClaimResponse ClaimAchievement(Request request, ClaimAchievementRequest body)
    {
        string id = body.achievementid;
        SortedDictionary<string, TaskProgress> tasks = request.Player.Belongings.Tasks;
        AchievableData? task = tables.Achievements.Get(id) ?? (AchievableData?)tables.Tips.Get(id);
        CargoOpenedResult? crate = null;
        if (task != null
            && (task.RequiredID.Length == 0 || tasks.GetValueOrDefault(task.RequiredID)?.Rewarded == true)
            && IsDue(request.Player, task, tasks.GetValueOrDefault(id)))
        {
            // ReachedLevels can supply enough progress without a stored entry, so one is added to
            // hold the Rewarded mark.
            if (!tasks.TryGetValue(id, out TaskProgress? progress))
                tasks.Add(id, progress = new TaskProgress());
            crate = Pay(request, task, progress);
        }

        return Describe(request, crate);
    }

    [Handles(Routes.MISSION_COLLECT_REWARD)]
    public ClaimResponse ClaimMission(Request request, ClaimMissionRequest body)
    {
        Belongings own = request.Player.Belongings;
        string id = body.missionid;
        CargoOpenedResult? crate = null;
        if (tables.Missions.TryGet(id, out MissionData? mission)
            && own.Missions.Missions.TryGetValue(id, out TaskProgress? progress)
            && IsDue(request.Player, mission, progress))
        {
            crate = Pay(request, mission, progress);
            own.ClaimedMissions.Add(id);
            // Note, called by Pay, may have started a new month; the points then go to the new
            // meter.
            own.Meter.Points += mission.MegaMissionPoints;
        }

        return Describe(request, crate);
    }

    [Handles(Routes.MISSION_COLLECT_REWARD_MONTHLY)]
    public ClaimResponse ClaimTier(Request request, ClaimMegaMissionRequest body)
    {
        int tier = body.tierno;
        book.Refresh(request.Player, request.Now);
        MonthlyMeter meter = request.Player.Belongings.Meter;
        // Tier 1 is the row with Index 0.
        MegaMissionData? row = tables.MegaMissions.GetValues().Find(row => row.Index == tier - 1);
        // Add comes last because it marks the tier: too few points leave it unclaimed, and a
        // repeated claim gets false.
        bool due = row != null && meter.Points >= row.RequiredPoints && meter.Claimed.Add(tier);
        CargoOpenedResult? crate = null;
        if (due)
        {
            book.Note(request, AchievableType.RewardCollect);
            crate = rewards.Pay(request, row!);
        }

        return Describe(request, crate);
    }

    private ClaimResponse Describe(Request request, CargoOpenedResult? crate) =>
        new() { achievables = book.Describe(request), cargo_item = crate, cur = request.Player.Wallet.Amounts };

    /// <summary>
    /// The alternatives are not summed: for a target of 5, First 3 and Second 4 give 4, which is
    /// not due.
    /// </summary>
    private bool IsDue(Player player, AchievableData task, TaskProgress? progress) =>
        progress?.Rewarded != true
        && TaskBook.GetProgress(task, progress, new ReachedLevels(tables, player)) >= TaskRules.GetTarget(task);

    private CargoOpenedResult? Pay(Request request, AchievableData task, TaskProgress progress)
    {
        // Set before Note, which skips rewarded tasks, so that collecting this reward does not
        // count towards the same task. It also lets Refresh replace an expired mission set once
        // nothing in it is unclaimed.
        progress.Rewarded = true;
        book.Note(request, AchievableType.RewardCollect);
        return rewards.Pay(request, task);
    }
}
