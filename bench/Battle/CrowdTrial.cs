/*
 * Keeps a chosen number of soldiers fighting in one camp and measures what a frame costs. Load
 * comes first, as it finds the middle of the base and loads the defenders' cards.
 * MeasureFirstDrops belongs before Measure, which spawns the same cards and would leave no first
 * time to measure. All of them advance the game through Step, which replaces the fallen and times
 * the frame alone.
 */
using System.Diagnostics;
using System.Globalization;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>A battle that never ends: buildings cannot fall, and every beaten soldier is replaced.</summary>
internal sealed class CrowdTrial
{
    private const string CAMP = "Camp_B05";
    /// <summary>
    /// The pauses alone stretch the warm-up to at least 300 * 15 ms = 4.5 seconds; the world is
    /// drawn in its last 80 frames.
    /// </summary>
    private const int WARM_UP_FRAMES = 300, DRAWN_WARM_UP_FRAMES = 80, WARM_UP_PAUSE = 15, DROP_FRAMES = 30;
    private const float ENDLESS_HEALTH = 1e7f;

    /// <summary>Each side gathers in a ring around the middle of the base, the attackers in the outer one.</summary>
    private const float DEFENDER_RING = 12, ATTACKER_RING = 26;

    /// <summary>
    /// Spawn goes through the list in turn, so a card named twice holds two of the four places. The
    /// squad and the first drops use each name once.
    /// </summary>
    private static readonly string[] s_Attackers = ["Troop_Deckhand05", "Troop_Bosun05", "Troop_Deckhand05", "Troop_Lobber05"];
    private static readonly string[] s_Defenders = ["Troop_SkarnTrooper05", "Troop_Sealer05", "Troop_SkarnTrooper05", "Troop_Opener05"];

    /// <summary>
    /// The fight begins as soon as the object is created, with the attackers' cards as its squad.
    /// </summary>
    private readonly Fight m_Fight = FightStart.Begin(new FightOptions { Row = CAMP, Seed = 1, Squad = [.. s_Attackers.Distinct()] });
    private readonly List<Unit> m_Soldiers = [];
    private Vector3 m_Center;
    private int m_Spawned;
    /// <summary>
    /// Hits since the end of the warm-up, on both sides.
    /// </summary>
    private int m_Hits;

    public int Errors => m_Fight.Errors;

    public void Load()
    {
        // Steps of zero seconds let loading go on while the battle stands still. A fight that is
        // already over also ends the wait.
        StepUntil(() => m_Fight.IsFighting || m_Fight.IsOver, seconds: 0);
        // The squad names only the attackers' cards, so those of the defenders are requested here
        // and awaited before the first spawn.
        int[] cards = [.. s_Defenders.Select(static name => NameId.Of(name))];
        Array.ForEach(cards, UnitLoader.Load);
        StepUntil(() => cards.All(static id => UnitLoader.Get()!.GetUnitPrefab(id) != null && UnitLoader.Get()!.GetModelPrefab(id) != null), seconds: 0);
        // From here on time must pass, or the battle would not reach its start.
        StepUntil(BattleTimer.IsBattleStarted, HeadlessFight.STEP);

        BuildingUnit[] buildings = [.. BuildingUnit.GetAllOnScreen()];
        // The mean of the buildings' positions: the rings of soldiers and the camera are placed
        // around it.
        m_Center = buildings.Aggregate(Vector3.Zero, static (sum, building) => sum + building.GetPosition()) / buildings.Length;
        foreach (BuildingUnit building in buildings)
            building.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        HitManager.OnHit += _ => m_Hits++;
        Display.VerticalSync = false;
    }

    /// <summary>The longest frame around the first spawn of each card, including the spawn itself.</summary>
    public string MeasureFirstDrops()
    {
        // The median of 30 frames without new soldiers, taken before the first drop as a standard
        // of comparison.
        double quiet = Enumerable.Range(0, DROP_FRAMES).Select(_ => Step(0).Milliseconds).Order().ElementAt(DROP_FRAMES / 2);
        return string.Create(CultureInfo.InvariantCulture,
            $"first drops: {string.Join(", ", s_Attackers.Distinct().Select(card => $"{card} {Drop(card):F1} ms"))}; a frame before {quiet:F1} ms");
    }

    /// <param name="distance">From the camera to the middle of the base, in metres.</param>
    public void LookFrom(float distance)
    {
        Transform eye = TopDownCameraManager.GetCamera()!.Transform;
        // The manager is switched off before the camera is moved, so that it does not steer it
        // afterwards. The direction of view stays as it was.
        TopDownCameraManager.Get()!.Enabled = false;
        eye.Position = m_Center - eye.Forward * distance;
    }

    /// <summary>Replacements are spawned between the frames and do not count.</summary>
    public string Measure(int soldiers, int frames, string? picture)
    {
        for (int i = 0; i < WARM_UP_FRAMES; i++)
        {
            // Most of them are not drawn, which takes long without a graphics card.
            Graphics.ShowsWorld = i >= WARM_UP_FRAMES - DRAWN_WARM_UP_FRAMES;

            // The pause gives the runtime the time to optimize hot code, which it has in real play.
            Step(soldiers);
            Thread.Sleep(WARM_UP_PAUSE);
        }

        // Drops the hits of the warm-up, which would raise the average for a frame.
        m_Hits = 0;
        TimeSpan worked = Environment.CpuUsage.TotalTime;
        var drawn = new List<(double Milliseconds, int Calls, int Triangles)>(frames);
        (double Milliseconds, long Bytes)[] steps = [.. Enumerable.Range(0, frames).Select(_ =>
        {
            (double, long) step = Step(soldiers);
            // Read straight after its step, while the figures still belong to that frame.
            drawn.Add((Graphics.DrawTime.TotalMilliseconds, Graphics.Drawn.Calls, Graphics.Drawn.Triangles));
            return step;
        })];
        // Covers the whole process and the whole loop. It therefore includes other threads and the
        // spawning of replacements, which the times of the frames leave out.
        worked = Environment.CpuUsage.TotalTime - worked;
        if (picture != null)
        {
            // The picture and its extra step come after the measurement, so their cost is in none
            // of the times.
            Display.Capture(picture);
            Step(soldiers);
        }

        // Sorted for the median and the worst: of 600 frames these are elements 300 and 599. At
        // least one frame is needed.
        double[] times = [.. steps.Select(static step => step.Milliseconds).Order()];
        // If the last frame drew nothing, the part about drawing is left out.
        string drawing = Graphics.Drawn.Calls == 0 ? "" : string.Create(CultureInfo.InvariantCulture,
            $"; drawing {drawn.Select(static frame => frame.Milliseconds).Order().ElementAt(frames / 2):F1} ms, "
            + $"{drawn.Average(static frame => frame.Calls):F0} draw calls, {drawn.Average(static frame => frame.Triangles):F0} triangles");
        return string.Create(CultureInfo.InvariantCulture,
            $"{soldiers,4} soldiers: {times.Average():F2} ms a frame (median {times[frames / 2]:F2}, worst {times[^1]:F1}, "
            + $"all processors {worked.TotalMilliseconds / frames:F1}); {steps.Average(static step => step.Bytes):F0} bytes "
            + $"(least {steps.Min(static step => step.Bytes)}) and {(double)m_Hits / frames:F1} hits a frame{drawing}");
    }

    private static void StepUntil(Func<bool> isDone, double seconds)
    {
        while (!isDone())
        {
            Thread.Sleep(1);
            WebTransfer.WaitForAll();
            Host.Step(seconds);
        }
    }

    private (double Milliseconds, long Bytes) Step(int soldiers)
    {
        m_Soldiers.RemoveAll(static soldier => soldier.GetHealth().IsDead());
        // Fills the attackers up to half first, rounded up, then the defenders: 9 soldiers become
        // 5 and 4. With 0 nobody is added, but those alive stay.
        while (m_Soldiers.Count < soldiers)
            m_Soldiers.Add(Spawn(2 * m_Soldiers.Count(static soldier => soldier.GetTeam() == Team.Attacker) < soldiers ? Team.Attacker : Team.Defender));
        WebTransfer.WaitForAll();

        // The clock starts after the replacements and the transfers. The bytes are those allocated
        // by this thread alone.
        long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        Host.Step(HeadlessFight.STEP);
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }

    private double Drop(string card)
    {
        // The handle and the place are made ready before the clock starts, so that they do not
        // count as part of the drop.
        TunableHandle handle = TunableHandle.Create(DBManager.Tables, SoldierDB.Get(NameId.Of(card))!, RankupData.NO_RANK);
        Vector3 position = FindGround(ATTACKER_RING);
        long start = Stopwatch.GetTimestamp();
        m_Soldiers.AddRange(UnitManager.Get()!.SpawnSquad(position, Quaternion.Identity, handle.TunableID, handle, Team.Attacker)!.OfType<Unit>());
        // The spawn and the frame after it are felt as one delay: 5 ms and 8 ms make 13. The
        // result is larger only if one of the next 30 frames takes longer than that.
        double first = Stopwatch.GetElapsedTime(start).TotalMilliseconds + Step(0).Milliseconds;
        return Math.Max(first, Enumerable.Range(0, DROP_FRAMES).Max(_ => Step(0).Milliseconds));
    }

    private Unit Spawn(Team team)
    {
        (string[] cards, float ring) = team == Team.Attacker ? (s_Attackers, ATTACKER_RING) : (s_Defenders, DEFENDER_RING);
        // The counter is shared by both teams, so what one side spawns also moves the other on in
        // its list.
        return UnitManager.Get()!.SpawnSingle(FindGround(ring), Quaternion.Identity, NameId.Of(cards[m_Spawned++ % cards.Length]), RankupData.NO_RANK, team)!;
    }

    /// <summary>
    /// Picks a random direction and a distance of .6 to 1 times the ring, which is 15.6 to 26
    /// metres for attackers and 7.2 to 12 for defenders. It tries again until the place is valid
    /// for walking on land.
    /// </summary>
    private Vector3 FindGround(float ring)
    {
        Vector3 position;
        do
            position = m_Center + Vector3.Transform(new Vector3(0, 0, ring * Rng.Shared.Float(.6f, 1)), Maths.Euler(0, Rng.Shared.Float(0, 360), 0));
        while (!Shore.IsValidDestination(new Vector2(position.X, position.Z), 1, MovementElement.Land));
        return position;
    }
}
