/*
 * Repaints and replants in small steps that Work takes once a frame. Want collects the area to
 * redo, Begin paints and grows on a pool thread, Take compares the result with what stands, and
 * Plant puts a few beds into the scene at a time. Only one job runs at once; wishes that arrive
 * meanwhile wait in m_Wanted for the next.
 */
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>Keeps paint and plants up to date without holding up the game.</summary>
public sealed partial class HomeIsland
{
    /// <summary>
    /// Spreads the cost of making objects: 20 new beds take four frames, 6 + 6 + 6 + 2.
    /// </summary>
    private const int BEDS_A_FRAME = 6;

    /// <summary>
    /// The stamps go back to Grow with the next job, as a record of what already stands on each
    /// square.
    /// </summary>
    private readonly Dictionary<(int X, int Z, bool HasShadow), (int Stamp, SceneObject Object)> m_Beds = [];

    /// <summary>Grown, but not planted yet.</summary>
    private readonly Queue<PlantBed> m_Waiting = [];
    private Task<(GroundTile[] Tiles, PlantBed[] Beds)>? m_Work;
    private Rect? m_Wanted;
    private bool m_IsPainted;

    /// <summary>Everything shows that was asked for.</summary>
    public bool IsFresh => m_Wanted == null && m_Work == null && m_Waiting.Count == 0;

    /// <summary>Waits until it is fresh.</summary>
    public void FinishNow()
    {
        // Needs an island that stands, as Work does nothing before. Ground light isn't part of
        // being fresh and may follow in a later frame.
        while (!IsFresh)
        {
            m_Work?.Wait();
            Work();
        }
    }

    private void Want(Rect area)
    {
        if (m_Wanted is { } before)
        {
            // Grows to the smallest rectangle round both: (0, 0) sized 2 by 2 and (5, 1) sized 1
            // by 4 give (0, 0) sized 6 by 5.
            float left = MathF.Min(before.X, area.X), low = MathF.Min(before.Y, area.Y);
            area = new Rect(left, low, MathF.Max(before.Right, area.Right) - left, MathF.Max(before.Top, area.Top) - low);
        }

        m_Wanted = area;
    }

    private void Work()
    {
        if (m_Makings == null)
            return;
        // Planting goes before lighting, so that the ground is lit only when all beds of the last
        // job are in place.
        if (m_Waiting.Count > 0)
        {
            for (int i = 0; i < BEDS_A_FRAME && m_Waiting.TryDequeue(out PlantBed bed); i++)
                Plant(bed);
        }
        else if (m_Work is { IsCompleted: true } done)
        {
            // Cleared before Result is read, which throws if the job failed; otherwise the same
            // failure would return every frame.
            m_Work = null;
            m_Makings.Painter.Put(done.Result.Tiles);
            Take(done.Result.Beds);
            m_IsPainted = m_IsLightStale = true;
        }
        else if (m_IsLightStale && m_IsPainted)
        {
            m_IsLightStale = false;
            LightGround();
        }

        if (m_Work == null && m_Waiting.Count == 0 && m_Wanted is { } area)
        {
            m_Wanted = null;
            m_Work = Begin(m_Makings, area);
        }
    }

    private Task<(GroundTile[] Tiles, PlantBed[] Beds)> Begin(IslandMakings makings, Rect area)
    {
        // Copied on the game's thread, since the lists and m_Beds may change while the job runs.
        var plan = new GroundPlan([.. m_Plots], [.. m_Roads, .. m_Trails], [.. m_Scorches], [.. m_Clearings]);
        Dictionary<(int X, int Z, bool HasShadow), int> known = m_Beds.ToDictionary(static bed => bed.Key, static bed => bed.Value.Stamp);
        return Task.Run(() => (makings.Painter.Paint(plan, area), makings.Greenery.Grow(plan, m_Plants, known)));
    }

    /// <summary>Only squares where something else grows than before are touched.</summary>
    private void Take(PlantBed[] beds)
    {
        // A square missing from the result is cleared, while a bed without a shape leaves what
        // stands there. The array is needed because Clear removes from m_Beds during the loop.
        foreach ((int X, int Z, bool HasShadow) place in m_Beds.Keys.Except(beds.Select(static bed => bed.Place)).ToArray())
            Clear(place);
        foreach (PlantBed bed in beds)
        {
            if (bed.Shape != null)
                m_Waiting.Enqueue(bed);
        }
    }

    private void Plant(PlantBed bed)
    {
        // The old bed goes only now, in the same call that adds its successor, so the square is
        // not bare while the new one waits.
        Clear(bed.Place);
        SceneObject made = AddMesh("Plants", bed.Shape!, null, order: 0);
        MeshRenderer renderer = made.Get<MeshRenderer>()!;
        (renderer.CastShadows, renderer.Stands) = (bed.Place.HasShadow, true);
        m_Beds[bed.Place] = (bed.Stamp, made);
    }

    private void Clear((int X, int Z, bool HasShadow) place)
    {
        if (m_Beds.Remove(place, out (int Stamp, SceneObject Object) bed))
            World.DestroyNow(bed.Object);
    }
}
