using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Covers the hidden areas with clouds, which withdraw from those that the radar has cleared since the player's last visit.</summary>
public sealed class MapMist : Behaviour
{
    /// <summary>The covered ground is measured on this grid.</summary>
    private const float WIDTH = 56, DEPTH = 42, STEP = .5f;
    private const int COLUMNS = (int)(WIDTH / STEP) + 1, ROWS = (int)(DEPTH / STEP) + 1;

    /// <summary>Distances from the rim of the clouds that fit into the texture.</summary>
    private const float OUTERMOST = -1.1f, INNERMOST = 1.3f;

    /// <summary>How high the haze below them lies, so that it also hides hills, and how far south, so that it seems to lie on the sea.</summary>
    private const float HAZE_HEIGHT = 1.1f, HAZE_SOUTH = 1.02f;

    /// <summary>How much faster than over the sea it ends where land is in view.</summary>
    private const float LAND_EDGE = 4;

    /// <summary>How far they reach beyond covered land over the sea, and over land in view.</summary>
    private const float BEACH = .4f, OVERLAP = .1f;
    private const int SORTING_ORDER = 1;

    /// <summary>They vanish one after another, so much later for each metre from the headquarters.</summary>
    private const float LIFT_SECONDS = 1.8f, LIFT_SPEED = 3, LIFT_DELAY = .05f;

    /// <summary>Before the first visit even the headquarters is covered.</summary>
    private const int NEVER_SEEN = -2;

    private static readonly Vector2 s_Corner = new(-WIDTH / 2, -DEPTH / 2);

    private readonly Dictionary<Hex, Transform> m_Clouds = [];

    private Texture? m_Cover, m_Paint;
    private Mesh? m_Mesh;
    private Material m_Shade = null!, m_Material = null!;
    private MeshFilter m_Filter = null!;

    protected override void WhenCreated()
    {
        m_Material = new Material("Brask/Map/Cloud");
        m_Shade = new Material("Brask/Map/CloudShade");
        m_Filter = Object.Add<MeshFilter>();
        MeshRenderer renderer = Object.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Shade;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
    }

    protected override void WhenStarted() => Run(Gather());

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_Mesh);
        World.DestroyNow(m_Cover);
        World.DestroyNow(m_Paint);
    }

    /// <summary>The radar shows land a level ahead, but not what stands on it.</summary>
    internal static bool IsCovered(WorldArea area, int radarLevel) => area.Data.m_AreaRadarLvl > radarLevel + (area.IsCampaignRegion ? 0 : 1);

    private static HashSet<Hex> FindCovered(WorldMapManager map, int radarLevel) =>
        FindCells(map.GetAreas().Where(area => IsCovered(area, radarLevel)));

    private static HashSet<Hex> FindCells(IEnumerable<WorldArea> areas) =>
        [.. areas.Select(static area => Hex.Near(Util.Vector3To2(area.GetTransform().Position)))];

    /// <summary>Returns the distance of each point of the grid from the rim of the clouds, negative outside.</summary>
    private static float[] Measure(HashSet<Hex> covered, HashSet<Hex> land)
    {
        var distances = new float[COLUMNS * ROWS];
        for (int i = 0; i < distances.Length; i++)
        {
            Vector2 point = s_Corner + new Vector2(i % COLUMNS, i / COLUMNS) * STEP;
            Hex near = Hex.Near(point);
            float toCovered = BEACH - OUTERMOST, toSea = INNERMOST, toOpen = INNERMOST - OVERLAP;
            for (int k = 0; k < 9; k++)
            {
                var cell = new Hex(near.Column + k % 3 - 1, near.Row + k / 3 - 1);
                float distance = cell.Distance(point);
                if (covered.Contains(cell))
                    toCovered = MathF.Min(toCovered, distance);
                else if (land.Contains(cell))
                    toOpen = MathF.Min(toOpen, distance);
                else
                    toSea = MathF.Min(toSea, distance);
            }

            distances[i] = MathF.Min((toCovered < 0 ? toSea : -toCovered) + BEACH, MathF.Min(toOpen, toOpen * LAND_EDGE) + OVERLAP);
        }

        return distances;
    }

    private static Texture MakeCover(float[] now, float[] before)
    {
        var texture = new Texture(COLUMNS, ROWS, name: "Mist cover");
        for (int i = 0; i < now.Length; i++)
            texture.SetPixel(i % COLUMNS, i / COLUMNS, new Color(Share(now[i]), Share(before[i]), 0));
        return texture;

        static float Share(float distance) => (distance - OUTERMOST) / (INNERMOST - OUTERMOST);
    }

    /// <summary>A sheet over the covered ground.</summary>
    private static Mesh MakeSheet(float[] distances)
    {
        var mesh = new Mesh { Name = "Mist", Vertices = new Vector3[distances.Length], Uv = new Vector2[distances.Length] };
        var triangles = new List<int>();
        for (int i = 0; i < distances.Length; i++)
        {
            Vector2 point = s_Corner + new Vector2(i % COLUMNS, i / COLUMNS) * STEP;
            mesh.Vertices[i] = new Vector3(point.X, HAZE_HEIGHT, point.Y - HAZE_SOUTH);
            mesh.Uv[i] = point;
            if (i % COLUMNS == COLUMNS - 1 || i >= COLUMNS * (ROWS - 1))
                continue;
            int[] corners = [i, i + COLUMNS, i + COLUMNS + 1, i + 1];
            if (corners.Any(corner => distances[corner] > OUTERMOST))
                triangles.AddRange([corners[0], corners[1], corners[2], corners[0], corners[2], corners[3]]);
        }

        mesh.SetTriangles([.. triangles]);
        mesh.Upload();
        return mesh;
    }

    private IEnumerator Gather()
    {
        yield return Wait.Until(static () => WorldMapManager.Get() is { IsPostLoad: true });
        WorldMapManager map = WorldMapManager.Get()!;
        string key = $"MapRadarSeen{PlayerWallet.Get()!.GetPlayerFaction()}";
        int seen = Prefs.GetInt(key, NEVER_SEEN);
        Prefs.SetInt(key, map.GetRadarLevel());

        HashSet<Hex> land = FindCells(map.GetAreas()), covered = FindCovered(map, map.GetRadarLevel()), coveredBefore = FindCovered(map, seen);
        float[] now = Measure(covered, land), before = seen < map.GetRadarLevel() ? Measure(coveredBefore, land) : now;
        m_Cover = MakeCover(now, before);
        m_Shade.SetTexture("_CoverTex", m_Cover);
        m_Shade.SetVector("_CoverArea", new Vector4(s_Corner - new Vector2(STEP / 2), 1 / (COLUMNS * STEP), 1 / (ROWS * STEP)));
        Show(before);
        HashSet<Hex> clouded = HomeIsland.IsDressed ? [.. covered, .. coveredBefore] : [];
        if (clouded.Count > 0)
            m_Material.SetTexture("_CloudTex", m_Paint = CloudPaint.Paint());
        foreach (Hex cell in clouded)
            m_Clouds.Add(cell, AddCloud(cell, clouded));

        // All plants appear at once, still under the clouds, because their shadows are drawn anew whenever some do.
        Object.GetAbove<MapScenery>()?.HidePlants(covered.Contains);
        for (float share = before == now ? 1 : 0; share < 1; share += Time.Step / LIFT_SECONDS)
        {
            Lift(share, covered);
            yield return null;
        }

        Lift(1, covered);
        if (before != now)
            Show(now);
    }

    /// <summary>Lets the clouds shrink over what is no longer covered. The haze goes with the first of them, or buildings would seem to float.</summary>
    private void Lift(float share, HashSet<Hex> covered)
    {
        m_Shade.SetFloat("_Lifted", Maths.Clamp01(share * LIFT_SPEED));
        foreach ((Hex cell, Transform cloud) in m_Clouds)
        {
            if (covered.Contains(cell))
                continue;
            float left = 1 - Maths.Clamp01(share * LIFT_SPEED - cell.Center.Length() * LIFT_DELAY);
            cloud.Object.Active = left > 0 && share < 1;
            cloud.LocalScale = new Vector3(MathF.Max(left, .01f));
        }
    }

    private Transform AddCloud(Hex cell, HashSet<Hex> clouded)
    {
        SceneObject cloud = World.Create("Cloud", Transform);
        cloud.Transform.LocalPosition = new Vector3(cell.Center.X, 0, cell.Center.Y);
        cloud.Add<MeshFilter>().Own = MapCloud.Make(cell, clouded, TopDownCameraManager.Get()?.ViewRotation ?? Quaternion.Identity);
        MeshRenderer renderer = cloud.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Material;
        renderer.SortingOrder = SORTING_ORDER + 1;
        renderer.CastShadows = false;
        return cloud.Transform;
    }

    private void Show(float[] distances)
    {
        World.DestroyNow(m_Mesh);
        m_Filter.Shared = m_Mesh = MakeSheet(distances);
    }
}
