using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Draws the campaign on the sea: a lit wake between camps that were won, gold to the next one, and faint dots beyond.</summary>
public sealed class MapVoyage : Behaviour
{
    /// <summary>Half the width of the strip on which a passage is drawn, and between two buoys along it.</summary>
    private const float HALF_WIDTH = .45f, BUOY_DISTANCE = 2.4f;

    /// <summary>Above the sea, and after it.</summary>
    private const float HEIGHT = MapShape.WATER + .02f;
    private const int SORTING_ORDER = -9;

    /// <summary>The scale of boats on the map, and about how many points of a passage lie between two of a boat's route.</summary>
    private const float BOAT_SIZE = .25f;
    private const int POINTS_BETWEEN = 12;

    private enum Stage
    {
        Ahead,
        Next,
        Won,
    }

    [Authored] private Template m_Boat = null!;
    [Authored] private Model m_Buoy = null!, m_NextBuoy = null!;

    protected override void WhenStarted() => Run(Draw());

    private IEnumerator Draw()
    {
        yield return Wait.Until(static () => WorldMapManager.Get() is { IsPostLoad: true });
        WorldMapManager map = WorldMapManager.Get()!;
        WorldArea[] camps = [.. map.GetAreas().Where(static area => area.IsCampaignRegion).OrderBy(static area => area.Data.m_AreaID)];
        Material[] looks = Array.ConvertAll(Enum.GetValues<Stage>(), MakeMaterial);
        foreach ((int index, Vector2[] passage) in (Object.GetAbove<MapScenery>()?.Passages ?? []).Index())
        {
            // Two camps may share a beach.
            if (passage.Length < 2)
                continue;
            WorldArea goal = camps[index + 1];
            Stage stage = FindStage(camps[index], goal);
            if (stage == Stage.Ahead && MapMist.IsCovered(goal, map.GetRadarLevel()))
                continue;
            Add("Passage", MakeStrip(passage), looks[(int)stage]).SortingOrder = SORTING_ORDER;
            if (stage == Stage.Next)
                SendBoat(passage);
            if (stage != Stage.Ahead)
                Add("Buoys", MakeBuoys(passage, stage == Stage.Next ? m_NextBuoy : m_Buoy), Renderer.Standard);
        }
    }

    /// <summary>Sends a boat to and fro on the way to the next camp.</summary>
    private void SendBoat(Vector2[] way)
    {
        Transform waters = World.Create("Waters", Transform).Transform;
        waters.LocalScale = new Vector3(BOAT_SIZE);
        int last = way.Length - 1, parts = Math.Max(last / POINTS_BETWEEN, 1);
        IEnumerable<Vector2> points = Enumerable.Range(0, parts + 1).Select(i => way[last * i / parts]);
        SeaTraffic.Ferry(waters, [m_Boat], [.. points.Select(static point => new Vector3(point.X, MapShape.WATER, point.Y) / BOAT_SIZE)]);
    }

    private static Stage FindStage(WorldArea from, WorldArea to) =>
        to.Node.Item is WorldMapCampNode { Stars: > 0 } ? Stage.Won
        : from.Node.Item is WorldMapCampNode { Stars: > 0 } ? Stage.Next
        : Stage.Ahead;

    private static Material MakeMaterial(Stage stage)
    {
        var material = new Material("Brask/Map/Voyage");
        material.SetFloat("_Stage", (int)stage);
        return material;
    }

    private MeshRenderer Add(string name, Mesh mesh, Material? material)
    {
        SceneObject part = World.Create(name, Transform);
        part.Add<MeshFilter>().Own = mesh;
        MeshRenderer renderer = part.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        renderer.CastShadows = false;
        return renderer;
    }

    /// <summary>The texture coordinates are metres along the way and from its middle; the second ones hold its length.</summary>
    private static Mesh MakeStrip(Vector2[] way)
    {
        float[] along = Measure(way);
        int corners = way.Length * 2;
        var mesh = new Mesh { Name = "Passage", Vertices = new Vector3[corners], Uv = new Vector2[corners], Uv2 = new Vector2[corners] };
        var triangles = new List<int>();
        for (int i = 0; i < way.Length; i++)
        {
            Vector2 ahead = Vector2.Normalize(way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]), right = new(ahead.Y, -ahead.X);
            for (int side = 0; side < 2; side++)
            {
                float aside = (side * 2 - 1) * HALF_WIDTH;
                Vector2 point = way[i] + right * aside;
                mesh.Vertices[i * 2 + side] = new Vector3(point.X, HEIGHT, point.Y);
                mesh.Uv[i * 2 + side] = new Vector2(along[i], aside);
                mesh.Uv2[i * 2 + side] = new Vector2(along[^1], 0);
            }

            if (i > 0)
                triangles.AddRange([i * 2 - 2, i * 2, i * 2 + 1, i * 2 - 2, i * 2 + 1, i * 2 - 1]);
        }

        mesh.SetTriangles([.. triangles]);
        mesh.Upload();
        return mesh;
    }

    /// <summary>In even distances, none at the ends.</summary>
    private static Mesh MakeBuoys(Vector2[] way, Model buoy)
    {
        float[] along = Measure(way);
        var merger = new MeshMerger();
        int parts = Math.Max(Maths.Round(along[^1] / BUOY_DISTANCE), 2);
        for (int i = 1; i < parts; i++)
        {
            float place = along[^1] * i / parts;
            int next = Array.FindIndex(along, distance => distance >= place);
            Vector2 point = Vector2.Lerp(way[next - 1], way[next], (place - along[next - 1]) / (along[next] - along[next - 1]));
            merger.Add(buoy.Whole, ModelMaths.Move(point.X, MapShape.WATER, point.Y));
        }

        return merger.Make("Buoys");
    }

    /// <summary>Returns how far each point is along the way.</summary>
    private static float[] Measure(Vector2[] way)
    {
        float[] along = new float[way.Length];
        for (int i = 1; i < way.Length; i++)
            along[i] = along[i - 1] + Vector2.Distance(way[i - 1], way[i]);
        return along;
    }
}
