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

    /// <summary>By how many of its frames, which are long at the highest speed, playback may be ahead of the battle.</summary>
    private const int MAX_FRAMES_AHEAD = 2;

    private readonly List<Summon> m_Summons = [];

    public ReplaySummons(ReplayData replay)
    {
        HashSet<int> deployed = [.. replay.SpawnEvents.Select(static spawn => spawn.InstanceID)];

        // The paths are in the order in which the units appeared, so none is younger than the next.
        int born = (int)(replay.InitData!.GetBattleTime() / Time.TICK);
        foreach ((int id, ReplayDataMoveList path) in replay.MoveEvents.Reverse())
        {
            born = path.Born > 0 ? path.Born : Math.Min(born, FindFirstDeed(path, replay.ProcessEvents.GetValueOrDefault(id)));
            if (born > 0 && !deployed.Contains(id))
                m_Summons.Add(new Summon(id, path, born));
        }
    }

    /// <summary>The ids that no other unit may get.</summary>
    public IEnumerable<int> IDs => m_Summons.Select(static summon => summon.ID);

    /// <returns>
    /// Which of the cards the battle had appear near its summoner by this time, if playback still lacks that unit; 0 if the replay doesn't say
    /// which, null if it lacks none. What appears later is the work of another action or spell.
    /// </returns>
    public int? FindMissing(int[] cards, Vector3 summoner, int frame, IReadOnlySet<int> used)
    {
        float latest = frame + MAX_FRAMES_AHEAD * Time.Step / Time.TICK;
        IEnumerable<Summon> missing = FindDue(cards, frame, used)
            .Where(summon => summon.Born <= latest && summon.DistanceTo(summoner) <= MAX_METRES);
        return FindNearest(missing, summoner, frame)?.Path.UnitID;
    }

    /// <summary>What the base itself puts up at the start isn't known to be summoned.</summary>
    public bool IsExpected(int unitID, int frame, IReadOnlySet<int> used) =>
        frame * Time.TICK <= MAX_SECONDS || FindDue([unitID], frame, used).Any();

    /// <summary>The ground may move a unit far in its first frame, so no place is too far.</summary>
    /// <returns>The unused id of the unit that appeared nearest to that place and tick; null if none appeared at about this time.</returns>
    public int? FindID(int unitID, Vector3 position, int frame, IReadOnlySet<int> used) =>
        FindNearest(FindDue([unitID], frame, used), position, frame)?.ID;

    /// <summary>Most units start a behaviour or a walk as soon as they exist, others after their entrance.</summary>
    private static int FindFirstDeed(ReplayDataMoveList path, List<ReplayDataProcess>? processes) =>
        Math.Min(processes is [var first, ..] ? first.Frame : int.MaxValue, path.Count > 0 ? path[0].StartTime : int.MaxValue);

    /// <summary>As a share of the longest delay at which two summons can be the same.</summary>
    private static float DelayOf(int born, int frame) => Math.Abs(born - frame) * Time.TICK / MAX_SECONDS;

    /// <summary>A metre counts as much as the longest delay.</summary>
    private static Summon? FindNearest(IEnumerable<Summon> summons, Vector3 position, int frame) =>
        summons.MinBy(summon => summon.DistanceTo(position) + DelayOf(summon.Born, frame));

    /// <summary>Those of the cards that appeared at about this time and that playback still lacks.</summary>
    private IEnumerable<Summon> FindDue(int[] cards, int frame, IReadOnlySet<int> used) => m_Summons.Where(summon =>
        DelayOf(summon.Born, frame) <= 1 && !used.Contains(summon.ID) && (summon.Path.UnitID == 0 || cards.Contains(summon.Path.UnitID)));

    private sealed record Summon(int ID, ReplayDataMoveList Path, int Born)
    {
        public float DistanceTo(Vector3 position) => Core.Util.DistanceXZ(Path.StartPosition.Position, position);
    }
}
