namespace Ironvale.Server;

/// <summary>Counts a player's actions towards missions, achievements and tips, and builds their lists for responses.</summary>
internal sealed class TaskBook(DesignTables tables)
{
    private static readonly AchievableType[] s_WithChoice =
        [AchievableType.BuildUpgradeOr, AchievableType.WinStreakOr, AchievableType.BaseDefenseOr];

    private readonly TaskAccess m_Access = new(tables);

    /// <summary>Adds an action to every task that it counts for.</summary>
    public void Note(Request request, AchievableType deed, int argument = -1, Faction faction = Faction.None, int amount = 1) =>
        Note(request.Player, request.Now, deed, argument, faction, amount);

    public void Note(Player player, long now, AchievableType deed, int argument = -1, Faction faction = Faction.None, int amount = 1)
    {
        Refresh(player, now);
        foreach (AchievableData task in tables.Achievements.GetValues())
            Note(task, player.Belongings.Tasks);
        foreach (AchievableData task in tables.Tips.GetValues())
            Note(task, player.Belongings.Tasks);
        foreach (string id in player.Belongings.Missions.Missions.Keys.ToArray())
        {
            if (tables.Missions.TryGet(id, out MissionData? mission))
                Note(mission, player.Belongings.Missions.Missions);
        }

        void Note(AchievableData task, SortedDictionary<string, TaskProgress> book)
        {
            if (!TaskRules.Counts(task, deed, argument, -1, faction))
                return;
            if (!book.TryGetValue(task.ID, out TaskProgress? progress))
                book.Add(task.ID, progress = new TaskProgress());
            if (!progress.Rewarded)
                Count(task, progress, argument, faction, amount);
        }
    }

    /// <summary>After a defeat, resets the win streaks that have not reached their goal.</summary>
    public void BreakStreak(Player player)
    {
        Belongings own = player.Belongings;
        foreach ((string id, TaskProgress progress) in own.Tasks.Concat(own.Missions.Missions))
        {
            AchievableData? task = tables.Achievements.Get(id) ?? tables.Tips.Get(id) ?? (AchievableData?)tables.Missions.Get(id);
            if (task?.Type == AchievableType.WinStreakOr && Math.Max(progress.First, progress.Second) < TaskRules.GetTarget(task))
            {
                progress.First = 0;
                progress.Second = 0;
            }
        }
    }

    /// <summary>All task lists, as included in responses after an action.</summary>
    public GetAchievableListResponse Describe(Request request)
    {
        var levels = new ReachedLevels(tables, request.Player);
        Refresh(request.Player, request.Now);
        return new GetAchievableListResponse
        {
            missions = DescribeMissions(request.Player, levels),
            mission_monthly = DescribeMeter(request.Player.Belongings.Meter),
            achievements = Describe<AchievementUpdate>(tables.Achievements.GetValues(), request.Player, levels),
            tips = Describe<TipUpdate>(
                tables.Tips.GetValues().Where(tip => IsOffered(request.Player, tip, levels, request.Now)), request.Player, levels),
        };
    }

    /// <summary>The game requests this list after actions whose response has none, so it includes the missions.</summary>
    [Handles(Routes.ACHIEVEMENT_GET_LIST)]
    public GetAchievableListResponse ListAchievements(Request request) => Describe(request);

    [Handles(Routes.MISSION_GET_LIST)]
    public GetAchievableListResponse ListMissions(Request request)
    {
        Refresh(request.Player, request.Now);
        return new GetAchievableListResponse
        {
            missions = DescribeMissions(request.Player, new ReachedLevels(tables, request.Player)),
            mission_monthly = DescribeMeter(request.Player.Belongings.Meter),
        };
    }

    /// <summary>Starts a new month of missions if the old one is over. The game's clock may be slightly ahead.</summary>
    public void RefreshMeter(Player player, long now)
    {
        Belongings own = player.Belongings;
        long month = (long)(tables.MissionSettings.Get("MegaMission_RefreshTime_Minutes")?.m_Value ?? 0) * Durations.MINUTE;
        if (now >= own.Meter.Start + month - Home.EARLY)
        {
            // One that has not been mailed yet holds more than what was earned since.
            own.EndedMeter ??= own.Meter;
            own.Meter = new MonthlyMeter { Start = now };
        }
    }

    /// <summary>Starts a new month of missions if the old one is over, and a new day once its rewards are collected, too.</summary>
    public void Refresh(Player player, long now)
    {
        RefreshMeter(player, now);
        Belongings own = player.Belongings;
        long end = own.Missions.Start + (long)(tables.MissionSettings.Get("Mission_RefreshTime_Minutes")?.m_Value ?? 0) * Durations.MINUTE;

        // The game's clock may be slightly ahead, and it asks for the next set as soon as this one has run out.
        if (now < end - Home.EARLY || HasUnclaimed(player))
            return;

        int seed = NameId.Of($"{player.UserId} {now / Durations.MINUTE}");
        List<MissionData> next = MissionSets.Pick(
            tables, seed, player.Level, mission => IsOpen(player, mission, now), own.Missions.Missions.Keys.ToHashSet());
        own.Missions = new MissionSet { Start = now, Missions = new(next.ToDictionary(mission => mission.ID, _ => new TaskProgress())) };
    }

    public static int GetProgress(AchievableData task, TaskProgress? progress, ReachedLevels levels)
    {
        (int count, int first, int second) = GetCounts(task, progress, levels);
        return Math.Max(count, Math.Max(first, second));
    }

    private static (int Count, int First, int Second) GetCounts(AchievableData task, TaskProgress? progress, ReachedLevels levels) =>
        levels.Find(task) ?? (progress?.Count ?? 0, progress?.First ?? 0, progress?.Second ?? 0);

    private static void Count(AchievableData task, TaskProgress progress, int argument, Faction faction, int amount)
    {
        if (!s_WithChoice.Contains(task.Type))
            progress.Count += amount;
        else if (task.m_CardID1 == argument || task.Int1 == argument || faction != Faction.None && task.Faction1 == faction)
            progress.First += amount;
        else
            progress.Second += amount;
    }

    private static MegaMissionUpdate DescribeMeter(MonthlyMeter meter) => new()
    {
        cur_count = meter.Points,
        tier1_rewarded = meter.Claimed.Contains(1) ? 1 : 0,
        tier2_rewarded = meter.Claimed.Contains(2) ? 1 : 0,
        tier3_rewarded = meter.Claimed.Contains(3) ? 1 : 0,
        start_time = meter.Start,
    };

    private static Dictionary<string, T> Describe<T>(IEnumerable<AchievableData> tasks, Player player, ReachedLevels levels)
        where T : AchievementUpdate, new() =>
        tasks.ToDictionary(task => task.ID, task =>
        {
            TaskProgress? progress = player.Belongings.Tasks.GetValueOrDefault(task.ID);
            (int count, int first, int second) = GetCounts(task, progress, levels);
            return new T
            {
                achievementid = task.ID,
                cur_count = count,
                str1_count = first,
                str2_count = second,
                rewarded = progress?.Rewarded == true ? 1 : 0,
            };
        });

    /// <summary>The client would treat an empty set as an error, so it is omitted.</summary>
    private Dictionary<string, MissionUpdate>? DescribeMissions(Player player, ReachedLevels levels)
    {
        MissionSet set = player.Belongings.Missions;
        var missions = new Dictionary<string, MissionUpdate>();
        foreach ((string id, TaskProgress progress) in set.Missions)
        {
            if (!tables.Missions.TryGet(id, out MissionData? mission))
                continue;

            (int count, int first, int second) = GetCounts(mission, progress, levels);
            missions.Add(id, new MissionUpdate
            {
                missionid = id,
                cur_count = count,
                str1_count = first,
                str2_count = second,
                rewarded = progress.Rewarded ? 1 : 0,
                start_time = set.Start,
            });
        }

        return missions.Count > 0 ? missions : null;
    }

    private bool HasUnclaimed(Player player)
    {
        var levels = new ReachedLevels(tables, player);
        return player.Belongings.Missions.Missions.Any(entry =>
            !entry.Value.Rewarded
            && tables.Missions.TryGet(entry.Key, out MissionData? mission)
            && GetProgress(mission, entry.Value, levels) >= TaskRules.GetTarget(mission));
    }

    private bool IsOpen(Player player, MissionData mission, long now) =>
        (mission.RequiredID.Length == 0 || player.Belongings.ClaimedMissions.Contains(mission.RequiredID)) && m_Access.CanDo(player, mission, now);

    /// <summary>A tip that has been done stays in the list, even if it could not be done again.</summary>
    private bool IsOffered(Player player, TipsData tip, ReachedLevels levels, long now) =>
        GetProgress(tip, player.Belongings.Tasks.GetValueOrDefault(tip.ID), levels) > 0 || m_Access.CanDo(player, tip, now);
}
