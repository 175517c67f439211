/*
 * Groups the progression rewards by track once all sheets are loaded, and sorts each group by the
 * points required. The other methods derive their answers from that array, so first, last, next
 * and index all depend on the ascending order. A track without rewards gives an empty array, null
 * or -1 instead of an exception.
 */
namespace Ironvale.Rules;

/// <summary>The rewards of the tracks, by ascending points.</summary>
public sealed class ProgressionRewardDB : DataBase<ProgressionReward, string>
{
    private static readonly ProgressionReward[] s_None = [];

    private Dictionary<string, ProgressionReward[]> m_ByProgressionComponentID = [];

    public ProgressionReward[] ByProgressionComponentID(string componentID) =>
        m_ByProgressionComponentID.GetValueOrDefault(componentID, s_None);

    /// <summary>The groups in which the rewards of a track are shown, in order.</summary>
    public int[] GetDisplayGroupIndices(string componentID) =>
        [.. ByProgressionComponentID(componentID).Select(row => row.DisplayGroupIndex).Distinct().Order()];

    public int GetDisplayGroupCount(string componentID) => GetDisplayGroupIndices(componentID).Length;

    /// <summary>
    /// The default of -1 keeps Max from throwing on a track without rewards.
    /// </summary>
    public int GetFinalDisplayGroupIndex(string componentID) =>
        ByProgressionComponentID(componentID).Select(row => row.DisplayGroupIndex).DefaultIfEmpty(-1).Max();

    /// <summary>
    /// Filtering keeps the ascending order of points within the group.
    /// </summary>
    public ProgressionReward[] GetRewardsInDisplayGroup(string componentID, int group) =>
        [.. ByProgressionComponentID(componentID).Where(row => row.DisplayGroupIndex == group)];

    public ProgressionReward? GetFinalReward(string componentID) => ByProgressionComponentID(componentID).LastOrDefault();

    /// <summary>
    /// Returns the first reward whose points are not below the progress: with rewards at 100 and
    /// 200, a progress of 100 gives the first, 101 the second and 201 null.
    /// </summary>
    public ProgressionReward? GetNextReward(string componentID, long progress) =>
        Array.Find(ByProgressionComponentID(componentID), row => row.PointsRequired >= progress);

    public int GetRewardIndex(string componentID, ProgressionReward reward) =>
        Array.IndexOf(ByProgressionComponentID(componentID), reward);

    public ProgressionReward? GetRewardByIndex(string componentID, int index) =>
        ByProgressionComponentID(componentID).ElementAtOrDefault(index);

    /// <summary>
    /// The sort is stable, so rewards with equal points keep their order from GetValues.
    /// </summary>
    protected override void OnAllSheetsLoaded() =>
        m_ByProgressionComponentID = GetValues()
            .GroupBy(row => row.ProgressionComponentID)
            .ToDictionary(rows => rows.Key, rows => rows.OrderBy(row => row.PointsRequired).ToArray());
}
