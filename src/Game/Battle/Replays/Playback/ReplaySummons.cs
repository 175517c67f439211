namespace Ironvale.Game;

/// <summary>
/// Gives the units that behaviours and spells spawn again during playback their recorded ids. Two summons that were a frame apart can come in
/// the other order, so counting alone would give each the other's path and hits.
/// </summary>
public sealed class ReplaySummons
{
    /// <summary>How far the time of a summon in playback may be from its estimate.</summary>
    private const float MAX_SECONDS = 1.5f;

    /// <summary>A summoned unit appears at most this far from its summoner, even where others stand in its way.</summary>
    private const float MAX_METRES = 10;

    private readonly List<(int ID, ReplayDataMoveList Path, int Born)> m_Summons = [];

    public ReplaySummons(ReplayData replay)
    {
        HashSet<int> deployed = [.. replay.SpawnEvents.Select(static spawn => spawn.InstanceID)];

        // The paths are in the order in which the units appeared, so none is younger than the next.
        int born = (int)(replay.InitData!.GetBattleTime() / Time.TICK);
        foreach ((int id, ReplayDataMoveList path) in replay.MoveEvents.Reverse())
        {
            born = Math.Min(born, FindFirstDeed(path, replay.ProcessEvents.GetValueOrDefault(id)));
            if (born > 0 && !deployed.Contains(id))
                m_Summons.Add((id, path, born));
        }
    }

    /// <summary>The ids that no other unit may get.</summary>
    public IEnumerable<int> IDs => m_Summons.Select(static summon => summon.ID);

    /// <summary>Whether the battle had a unit of this card appear near its summoner at about this time that playback still lacks.</summary>
    public bool IsMissing(int unitID, Vector3 summoner, int frame, IReadOnlySet<int> used) => m_Summons.Exists(summon =>
        IsDue(summon, unitID, frame, used) && Core.Util.DistanceXZ(summon.Path.StartPosition.Position, summoner) <= MAX_METRES);

    /// <summary>What the base itself puts up at the start isn't known to be summoned.</summary>
    public bool IsExpected(int unitID, int frame, IReadOnlySet<int> used) =>
        frame * Time.TICK <= MAX_SECONDS || m_Summons.Exists(summon => IsDue(summon, unitID, frame, used));

    /// <returns>The unused id of the unit that appeared nearest to that place and tick; null if none appeared near enough.</returns>
    public int? FindID(int unitID, Vector3 position, int frame, IReadOnlySet<int> used)
    {
        (int? best, float least) = (null, float.MaxValue);
        foreach ((int id, ReplayDataMoveList path, int born) in m_Summons)
        {
            // The ground may move a unit far in its first frame, so no place is too far. A metre counts as much as the longest delay.
            float delay = DelayOf(born, frame), distance = Core.Util.DistanceXZ(path.StartPosition.Position, position);
            if (delay <= 1 && distance + delay < least && !used.Contains(id) && IsCard(path.UnitID, unitID))
                (best, least) = (id, distance + delay);
        }

        return best;
    }

    /// <summary>Most units start a behaviour or a walk as soon as they exist, others after their entrance.</summary>
    private static int FindFirstDeed(ReplayDataMoveList path, List<ReplayDataProcess>? processes) =>
        Math.Min(processes is [var first, ..] ? first.Frame : int.MaxValue, path.Count > 0 ? path[0].StartTime : int.MaxValue);

    private static bool IsDue((int ID, ReplayDataMoveList Path, int Born) summon, int unitID, int frame, IReadOnlySet<int> used) =>
        DelayOf(summon.Born, frame) <= 1 && !used.Contains(summon.ID) && IsCard(summon.Path.UnitID, unitID);

    /// <summary>As a share of the longest delay at which two summons can be the same.</summary>
    private static float DelayOf(int born, int frame) => Math.Abs(born - frame) * Time.TICK / MAX_SECONDS;

    /// <param name="recorded">0 if the replay doesn't say.</param>
    private static bool IsCard(int recorded, int unitID) => recorded == 0 || recorded == unitID;
}
