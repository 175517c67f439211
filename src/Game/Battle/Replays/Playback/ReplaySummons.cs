namespace Ironvale.Game;

/// <summary>
/// Finds the recorded ids of units that behaviours and spells spawn again during playback. Their spawns are not logged, and two of them
/// that were a frame apart can come in the other order, so counting alone would give each the other's path and hits.
/// </summary>
public sealed class ReplaySummons
{
    private const float MAX_METRES = 3, MAX_SECONDS = 1;

    private readonly List<(int ID, Vector3 Position, int Frame)> m_Summons = [];

    public ReplaySummons(ReplayData replay)
    {
        HashSet<int> deployed = [.. replay.SpawnEvents.Select(static spawn => spawn.InstanceID)];
        foreach ((int id, ReplayDataMoveList moves) in replay.MoveEvents)
        {
            // A unit starts its first behaviour as soon as it exists. Those from before the recording may have walked since.
            if (!deployed.Contains(id) && replay.ProcessEvents.GetValueOrDefault(id) is [{ Frame: > 0 } first, ..])
                m_Summons.Add((id, moves.StartPosition.Position, first.Frame));
        }
    }

    /// <returns>The unused id of the unit that appeared nearest to that place and tick; null when there is none nearby.</returns>
    public int? FindID(Vector3 position, int frame, IReadOnlySet<int> used)
    {
        (int? best, float least) = (null, float.MaxValue);
        foreach ((int id, Vector3 start, int born) in m_Summons)
        {
            float distance = Core.Util.DistanceXZ(start, position) / MAX_METRES, delay = Math.Abs(born - frame) * Time.TICK / MAX_SECONDS;
            if (distance <= 1 && delay <= 1 && distance + delay < least && !used.Contains(id))
                (best, least) = (id, distance + delay);
        }

        return best;
    }
}
