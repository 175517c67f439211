/*
 * Rebuilds the island's ground texture and plant meshes in steps spread over frames. Requests only
 * set flags; Work, called each frame, turns them into one background task that reads copies of the
 * plots and roads. Once the task is done, Work hands its tiles to the painter and queues the
 * changed plant beds, which later calls add to the scene within a time budget. The next task
 * starts only when that queue is empty.
 */
using System.Diagnostics;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>Updates the ground texture and the plants in the background.</summary>
public sealed partial class HomeIsland
{
    /// <summary>Time budget per frame for adding plant meshes.</summary>
    private static readonly TimeSpan s_Share = TimeSpan.FromMilliseconds(4);

    /// <summary>Built, but not yet added to the scene.</summary>
    private readonly Queue<PlantBed> m_Waiting = [];
    private Material? m_PlantMaterial;
    private Task<(GroundTile[] Tiles, PlantBed[]? Beds)>? m_Work;
    /// <summary>
    /// The first asks for ground and plants, the second for ground alone; one task serves both.
    /// </summary>
    private bool m_IsStale, m_IsGroundStale;

    /// <summary>Planned once all buildings are there; null until then.</summary>
    private Road[]? m_BattlePaths;

    /// <summary>Painting the ground and growing the plants takes most of a load, and serves only the eye.</summary>
    internal static bool IsDressed => !Host.Options.Headless;

    /// <summary>True when all requested changes are visible.</summary>
    public bool IsUpToDate => !m_IsStale && !m_IsGroundStale && m_Work == null && m_Waiting.Count == 0;

    /// <summary>Blocks until the island is up to date.</summary>
    public void FinishNow()
    {
        // Takes several rounds: one Work starts the task, the next takes its result, and further
        // ones plant the queued beds, a budget's worth each.
        while (!IsUpToDate)
        {
            m_Work?.Wait();
            Work();
        }
    }

    private void Work()
    {
        if (m_Landscape?.Generated is not { } generated)
            return;
        if (m_Waiting.Count > 0)
        {
            long start = Stopwatch.GetTimestamp();
            // The budget is checked first, because a bed dequeued after time ran out would be
            // lost.
            while (Host.IsWithinBudget(start, s_Share) && m_Waiting.TryDequeue(out PlantBed bed))
                Plant(bed);
        }
        else if (m_Work is { IsCompleted: true } done)
        {
            // Cleared before Result is read: Result throws if the task failed, and would otherwise
            // throw again on the next call.
            m_Work = null;
            Take(generated.Painter, done.Result.Tiles);
            if (done.Result.Beds is { } beds)
                Take(beds);
        }
        else if (m_Landscape.IsLightStale && IsLoadingFinished)
        {
            m_Landscape.LightGround();
        }

        // Requests made during a task stay flagged until its beds are planted, since the next task
        // compares against the stamps that Plant records.
        if (m_Work != null || m_Waiting.Count > 0 || !(m_IsStale || m_IsGroundStale))
            return;
        if (IsDressed)
            m_Work = Begin(generated, hasNewPlants: m_IsStale);
        // Cleared even when nothing is dressed, so that IsUpToDate turns true and those waiting
        // for it go on.
        m_IsStale = m_IsGroundStale = false;
    }

    private Task<(GroundTile[] Tiles, PlantBed[]? Beds)> Begin(GeneratedIsland generated, bool hasNewPlants)
    {
        Plot[] plots = m_Expected.Length > 0 ? m_Expected : [.. m_Plots];
        var plan = new GroundPlan(plots, [.. m_Roads, .. m_Trails], [.. m_Clearings], Modes.InBattleOrReplay)
        {
            Wear = m_Wear,
        };
        Plot[] large = [.. plots.Where(static plot => !plot.IsSmall)];
        Ruin[] ruins = [.. large.Where(m_Abandoned.ContainsKey).Select(plot => m_Abandoned[plot])];
        Plot[] fallen = [.. ruins.Select(static ruin => ruin.Plot)], standing = [.. large.Except(fallen)];
        Plot[] left = [.. plots.Select(plot => m_Abandoned.ContainsKey(plot) ? plot.Shrink() : plot)];
        // Without known stamps the task returns no beds, and the plants in the scene are left
        // alone.
        Dictionary<(int X, int Z, bool HasShadow), int>? known =
            hasNewPlants ? m_Landscape!.Beds.ToDictionary(static bed => bed.Key, static bed => bed.Value.Stamp) : null;
        return Host.RunInBackground(() =>
        {
            if (plan.IsBattlefield && plots.Length > 0)
                plan = plan with { Roads = [.. plan.Roads, .. m_BattlePaths ??= BattlePaths.Plan(plots, generated.Shape)] };
            if (plan.IsBattlefield && generated.Painter.ReservesPlots)
                plan = plan with { Reserved = plots };
            // Scattered by full footprints and unworn roads, so a destroyed building does not move
            // plants; ruins, shrunken plots and roots enter only the painted plan.
            List<Plant> plants = generated.Greenery.Scatter(plan);
            GroundPlan worn = plan.With(plants) with { Plots = left, Ruins = ruins, Roads = [.. BattlePaths.Wear(plan.Roads, standing, fallen)] };
            return (generated.Painter.Paint(worn), known != null ? Greenery.Grow(plants, m_Plants, known) : null);
        });
    }

    private void Take(GroundPainter painter, GroundTile[] tiles)
    {
        if (tiles.Length == 0)
            return;
        painter.Put(tiles);
        m_Landscape!.IsLightStale = true;
    }

    /// <summary>Only squares whose plants changed are replaced.</summary>
    private void Take(PlantBed[] beds)
    {
        m_Rocks = [.. beds.SelectMany(static bed => bed.Rocks)];
        m_Trees = [.. beds.SelectMany(static bed => bed.Trees)];
        m_Trampled = [.. beds.SelectMany(static bed => bed.Trampled)];
        // Squares missing from the result are cleared, so unchanged ones must be in it, with a
        // null Shape. ToArray finishes reading the keys before Clear removes any.
        foreach ((int X, int Z, bool HasShadow) place in m_Landscape!.Beds.Keys.Except(beds.Select(static bed => bed.Place)).ToArray())
            Clear(place);
        foreach (PlantBed bed in beds)
        {
            if (bed.Shape != null)
                m_Waiting.Enqueue(bed);
        }
    }

    private void Plant(PlantBed bed)
    {
        // The old mesh goes in the same call that adds the new one, so the square is not left bare
        // between frames.
        Clear(bed.Place);
        SceneObject made = World.Create("Plants", m_Landscape!.Transform);
        made.Add<MeshFilter>().Own = bed.Shape!;
        MeshRenderer renderer = made.Add<MeshRenderer>();
        renderer.SharedMaterial = m_PlantMaterial ??= new Material("Brask/Standard/Plants");
        renderer.CastShadows = bed.Place.HasShadow;
        renderer.IsStatic = true;
        m_Landscape.Beds[bed.Place] = (bed.Stamp, made);
    }

    private void Clear((int X, int Z, bool HasShadow) place)
    {
        if (m_Landscape!.Beds.Remove(place, out (int Stamp, SceneObject Object) bed))
            World.DestroyNow(bed.Object);
    }
}
