namespace Ironvale.Game;

/// <summary>
/// Gives the units that behaviours and spells spawn again during playback their recorded ids, and spawns those that they missed: playback
/// can end an action a moment before the event that the battle still reached. Two summons that were a frame apart can come in the other
/// order, so counting alone would give each the other's path and hits.
/// </summary>
public sealed class ReplaySummons
{
    private const float MAX_METRES = 3, MAX_SECONDS = 1;

    /// <summary>How far playback may be behind the battle at its highest speed.</summary>
    private const int MAX_TICKS_LATE = 10;

    /// <summary>The tick is null where an old replay doesn't tell it.</summary>
    private readonly List<(int ID, ReplayDataMoveList Path, int? Born)> m_Summons = [];

    public ReplaySummons(ReplayData replay)
    {
        HashSet<int> deployed = [.. replay.SpawnEvents.Select(static spawn => spawn.InstanceID)];
        foreach ((int id, ReplayDataMoveList path) in replay.MoveEvents)
        {
            // Most units start a behaviour as soon as they exist. Those from before the recording may have walked since.
            int? born = path.Born > 0 ? path.Born : replay.ProcessEvents.GetValueOrDefault(id) is [var first, ..] ? first.Frame : null;
            if (born != 0 && !deployed.Contains(id))
                m_Summons.Add((id, path, born));
        }
    }

    /// <summary>The ids that no other unit may get.</summary>
    public IEnumerable<int> IDs => m_Summons.Select(static summon => summon.ID);

    /// <summary>Whether the battle had another unit of this card appear at about this time.</summary>
    public bool IsExpected(int unitID, int frame, IReadOnlySet<int> used) => frame * Time.TICK <= MAX_SECONDS
        || m_Summons.Exists(summon => DelayOf(summon.Born, frame) <= 1 && !used.Contains(summon.ID) && IsCard(summon.Path.UnitID, unitID));

    /// <returns>The unused id of the unit that appeared nearest to that place and tick; null if none appeared near enough.</returns>
    public int? FindID(int unitID, Team team, Vector3 position, int frame, IReadOnlySet<int> used)
    {
        (int? best, float least) = (null, float.MaxValue);
        foreach ((int id, ReplayDataMoveList path, int? born) in m_Summons)
        {
            // The ground may move a unit far in its first frame, so the place matters less where the time is known.
            float delay = DelayOf(born, frame), distance = Core.Util.DistanceXZ(path.StartPosition.Position, position) / MAX_METRES;
            if (delay <= 1 && (path.Born > 0 ? path.Team == team : distance <= 1)
                && distance + delay < least && !used.Contains(id) && IsCard(path.UnitID, unitID))
                (best, least) = (id, distance + delay);
        }

        return best;
    }

    /// <summary>Call it once a tick.</summary>
    public void SpawnMissing(int frame)
    {
        foreach ((int id, ReplayDataMoveList path, _) in m_Summons)
        {
            if (path.Born > 0 && path.Born + MAX_TICKS_LATE == frame)
                UnitManager.Get()!.SpawnMissing(id, path);
        }
    }

    /// <summary>As a share of the longest delay at which two summons can be the same.</summary>
    private static float DelayOf(int? born, int frame) => Math.Abs(born - frame ?? 0) * Time.TICK / MAX_SECONDS;

    /// <param name="recorded">0 if the replay doesn't say.</param>
    private static bool IsCard(int recorded, int unitID) => recorded == 0 || recorded == unitID;
}
