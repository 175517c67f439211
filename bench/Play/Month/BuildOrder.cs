namespace Ironvale.Bench.Play;

/// <summary>
/// What a sensible player builds next: the headquarters once two thirds of what it allows are built, stores before they are full, the radar when camps
/// wait for it, then kinds of buildings that are new. Short jobs are for the visit, and the longest for the time until the next one.
/// </summary>
internal static class BuildOrder
{
    private const double ENOUGH_BUILT = 2 / 3.0, NEARLY_FULL = .5;

    /// <summary>A job that costs less than this part of what the player saves for doesn't count.</summary>
    private const int SMALL_CHANGE = 10;

    /// <summary>What the player saves for if it can't be paid yet.</summary>
    private const int URGENT = 2;

    /// <param name="player">The player now.</param>
    /// <param name="withoutRoom">Names of buildings that would fit only if the player moved others.</param>
    /// <param name="staying">Minutes until the end of the visit.</param>
    /// <param name="away">Minutes until the start of the next one.</param>
    public static Job? Choose(Standing player, IReadOnlySet<string> withoutRoom, double staying, double away)
    {
        BuildingData? goal = null;
        foreach (Job job in ListJobs(player)
            .Where(job => job.Row.IsHQ() ? player.ShareBuilt >= ENOUGH_BUILT : job.Id != null || !withoutRoom.Contains(job.Row.m_Name))
            .OrderBy(job => (GetTurn(player, job), GetWaste(job.Row.m_BuildTime, staying, away), job.Row.m_CostResourceOil)))
        {
            if (!player.CanPay(job.Row))
                goal ??= GetTurn(player, job) <= URGENT ? job.Row : null;
            else if (goal == null || !Delays(player, job.Row, goal))
                return job;
        }

        return null;
    }

    /// <summary>Everything that may be built now, whatever it costs.</summary>
    public static IEnumerable<Job> ListJobs(Standing player) =>
    [
        .. player.AllowedRows.Where(row => row.m_Level == 1 && !row.IsHQ() && row.m_Class != BuildingClass.Economy && player.AllowsAnother(row))
            .Select(static row => new Job(row, null)),
        .. from site in player.Buildings
           where site.Building.WorkStarted == 0
           let next = player.Tables.GetNextLevelData(site.Row)
           where next != null && next.m_HQUnlockReq <= player.Headquarters && next.m_PlayerUnlockReq <= player.Player.Level
           select new Job(next, site.Id),
    ];

    private static int GetTurn(Standing player, Job job) =>
        job.Row.IsHQ() ? 0
        : player.Tables.ResourceStorage.Get(job.Row.m_FullName) is { } store
            && player[store.m_ResourceType] >= player.GetCapacity(store.m_ResourceType) * NEARLY_FULL ? 1
        : job.Row.m_Name.EndsWith("Radar", StringComparison.Ordinal) && player.AwaitsRadar ? URGENT
        : job.Id == null && player.Buildings.All(site => site.Row.m_Name != job.Row.m_Name) ? 3
        : 4;

    /// <summary>Minutes that the builder would be idle, or the player would wait.</summary>
    private static double GetWaste(double minutes, double staying, double away) =>
        minutes <= staying ? staying - minutes : minutes <= away ? staying + away - minutes : minutes + away;

    private static bool Delays(Standing player, BuildingData job, BuildingData goal) =>
        Delays(player[CurrencyType.Oil], job.m_CostResourceOil, goal.m_CostResourceOil)
        || Delays(player[CurrencyType.Gold], job.m_CostResourceIntel, goal.m_CostResourceIntel);

    private static bool Delays(long owned, int price, int goal) => price > goal / SMALL_CHANGE && owned - price < goal;

    /// <param name="Row">The level to reach.</param>
    /// <param name="Id">Null for a new building.</param>
    internal sealed record Job(BuildingData Row, int? Id);
}
