/*
 * Finds leaderboards by track or by event run. Lookups by track use an index built once the sheets
 * are loaded and so work only after that; lookups by run scan the rows, since the calendar changes
 * instance ids later.
 */
namespace Ironvale.Rules;

/// <summary>The leaderboards of the events.</summary>
public sealed class LeaderboardComponentDB : DataBase<LeaderboardComponent, string>
{
    private ILookup<string, LeaderboardComponent> m_ByProgressionComponentID = null!;

    /// <summary>
    /// A track without leaderboards yields an empty array, as the lookup returns an empty group for
    /// an unknown key.
    /// </summary>
    public LeaderboardComponent[] ByProgressionComponentID(string componentID) => [.. m_ByProgressionComponentID[componentID]];

    public LeaderboardComponent? GetSoloLeaderboard(string componentID) => First(componentID, LeaderboardType.Solo);

    public LeaderboardComponent? GetAllianceLeaderboard(string componentID) => First(componentID, LeaderboardType.Alliance);

    /// <summary>The leaderboards of one event run; the calendar assigns a new instance id in each cycle.</summary>
    public LeaderboardComponent[] ByEventInstanceID(string eventInstanceID) =>
    [
        .. GetValues().Where(row =>
            Tables.ProgressionComponents.TryGet(row.ProgressionComponentID, out ProgressionComponent? track)
            && Tables.Events.Get(track.EventID)?.InstanceID == eventInstanceID),
    ];

    protected override void OnAllSheetsLoaded() =>
        m_ByProgressionComponentID = GetValues().ToLookup(row => row.ProgressionComponentID);

    /// <summary>
    /// Takes the first if a track has several of this type, and null if it has none.
    /// </summary>
    private LeaderboardComponent? First(string componentID, LeaderboardType type) =>
        m_ByProgressionComponentID[componentID].FirstOrDefault(row => row.LeaderboardType == type);
}
