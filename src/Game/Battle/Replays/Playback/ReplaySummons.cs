namespace Ironvale.Game;

/// <summary>
/// Finds the recorded ids of units that behaviours and spells spawn again during playback. Their spawns are not logged, and two of them
/// that were a frame apart can come in the other order, so counting alone would give each the other's path and hits.
/// </summary>
public sealed class ReplaySummons
{
    private const float MAX_METRES = 3, MAX_SECONDS = 1;

    /// <summary>How far playback may be ahead of or behind the battle at its highest speed.</summary>
    private const int MAX_TICKS_APART = 8;

    /// <summary>The frame is null for a unit that never started a behaviour.</summary>
    private readonly List<(int ID, int UnitID, Vector3 Position, int? Frame)> m_Summons = [];

    public ReplaySummons(ReplayData replay)
    {
        HashSet<int> deployed = [.. replay.SpawnEvents.Select(static spawn => spawn.InstanceID)];
        foreach ((int id, ReplayDataMoveList moves) in replay.MoveEvents)
        {
            // A unit starts its first behaviour as soon as it exists. Those from before the recording may have walked since.
            int? born = replay.ProcessEvents.GetValueOrDefault(id) is [var first, ..] ? first.Frame : null;
            if (born != 0 && !deployed.Contains(id))
                m_Summons.Add((id, moves.UnitID, moves.StartPosition.Position, born));
        }
    }

    /// <summary>Whether the battle had a unit appear about here and now that playback still lacks.</summary>
    public bool IsDue(int unitID, Vector3 position, int frame, IReadOnlySet<int> used) => m_Summons.Exists(summon =>
        Math.Abs(summon.Frame - frame ?? int.MaxValue) <= MAX_TICKS_APART
        && !used.Contains(summon.ID)
        && IsCard(summon.UnitID, unitID)
        && Core.Util.DistanceXZ(summon.Position, position) <= MAX_METRES);

    /// <summary>Whether the battle had another unit of this card appear at about this time.</summary>
    public bool IsExpected(int unitID, int frame, IReadOnlySet<int> used) => frame * Time.TICK <= MAX_SECONDS
        || m_Summons.Exists(summon => DelayOf(summon.Frame, frame) <= 1 && !used.Contains(summon.ID) && IsCard(summon.UnitID, unitID));

    /// <returns>The unused id of the unit that appeared nearest to that place and tick; null if none appeared near enough.</returns>
    public int? FindID(int unitID, Vector3 position, int frame, IReadOnlySet<int> used)
    {
        (int? best, float least) = (null, float.MaxValue);
        foreach ((int id, int card, Vector3 start, int? born) in m_Summons)
        {
            float delay = DelayOf(born, frame), distance = Core.Util.DistanceXZ(start, position) / MAX_METRES;
            if (delay <= 1 && distance <= 1 && distance + delay < least && !used.Contains(id) && IsCard(card, unitID))
                (best, least) = (id, distance + delay);
        }

        return best;
    }

    /// <summary>As a share of the longest delay at which two summons can be the same.</summary>
    private static float DelayOf(int? born, int frame) => Math.Abs(born - frame ?? 0) * Time.TICK / MAX_SECONDS;

    /// <param name="recorded">0 if the replay doesn't say.</param>
    private static bool IsCard(int recorded, int unitID) => recorded == 0 || recorded == unitID;
}
