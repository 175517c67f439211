using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Covers the hidden areas with a layer of mist, which withdraws from those that the radar has cleared since the player's last visit.</summary>
public sealed class MapMist : Behaviour
{
    /// <summary>The covered ground is measured on this grid.</summary>
    private const float WIDTH = 56, DEPTH = 42, STEP = .5f;
    private const int COLUMNS = (int)(WIDTH / STEP) + 1, ROWS = (int)(DEPTH / STEP) + 1;

    /// <summary>Distances from the rim of the mist that fit into the texture.</summary>
    private const float OUTERMOST = -.7f, INNERMOST = 1.3f;

    /// <summary>The camera's angle shifts what is high to the north, so it lies further south.</summary>
    private const float HEIGHT = .7f, SOUTHWARDS = .73f;

    /// <summary>How far it reaches beyond covered land over the sea, and over land in view.</summary>
    private const float BEACH = 1, OVERLAP = .1f;
    private const int SORTING_ORDER = 1;
    private const float LIFT_SECONDS = 1.8f;

    /// <summary>The shader lifts it this fast, and so much later for each metre from the headquarters. Plants appear once it is thin.</summary>
    private const float LIFT_SPEED = 3, LIFT_DELAY = .05f, THIN = .4f;

    /// <summary>Before the first visit even the headquarters is covered.</summary>
    private const int NEVER_SEEN = -2;

    private static readonly Vector2 s_Corner = new(-WIDTH / 2, -DEPTH / 2);

    private Texture m_Texture = null!;
    private Texture? m_Cover;
    private Mesh? m_Mesh;
    private Material m_Material = null!;
    private MeshFilter m_Filter = null!;

    protected override void WhenCreated()
    {
        m_Texture = HomeIsland.IsDressed ? MistTexture.Make() : new Texture(1, 1);
        m_Material = new Material("Brask/Map/Mist");
        m_Material.SetTexture("_MainTex", m_Texture);
        m_Filter = Object.Add<MeshFilter>();
        MeshRenderer renderer = Object.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Material;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
    }

    protected override void WhenStarted() => Run(Gather());

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_Mesh);
        World.DestroyNow(m_Cover);
        World.DestroyNow(m_Texture);
    }

    /// <summary>The radar shows land a level ahead, but not what stands on it.</summary>
    private static bool IsCovered(WorldArea area, int radarLevel) => area.Data.m_AreaRadarLvl > radarLevel + (area.IsCampaignRegion ? 0 : 1);

    private static HashSet<Hex> FindCovered(WorldMapManager map, int radarLevel) =>
        FindCells(map.GetAreas().Where(area => IsCovered(area, radarLevel)));

    private static HashSet<Hex> FindCells(IEnumerable<WorldArea> areas) =>
        [.. areas.Select(static area => Hex.Near(Util.Vector3To2(area.GetTransform().Position)))];

    /// <summary>Returns the distance of each point of the grid from the rim of the mist, negative outside.</summary>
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

            distances[i] = MathF.Min((toCovered < 0 ? toSea : -toCovered) + BEACH, toOpen + OVERLAP);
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

    /// <summary>A sheet over the covered ground that is lower towards its rim.</summary>
    private static Mesh MakeSheet(float[] distances)
    {
        var mesh = new Mesh { Name = "Mist", Vertices = new Vector3[distances.Length], Uv = new Vector2[distances.Length] };
        var triangles = new List<int>();
        for (int i = 0; i < distances.Length; i++)
        {
            Vector2 point = s_Corner + new Vector2(i % COLUMNS, i / COLUMNS) * STEP;
            float height = HEIGHT * Maths.Smooth(OUTERMOST, .5f, distances[i]);
            mesh.Vertices[i] = new Vector3(point.X, height, point.Y - height * SOUTHWARDS);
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
        m_Material.SetTexture("_CoverTex", m_Cover);
        m_Material.SetVector("_CoverArea", new Vector4(s_Corner - new Vector2(STEP / 2), 1 / (COLUMNS * STEP), 1 / (ROWS * STEP)));
        Show(before);
        MapScenery? scenery = Object.GetAbove<MapScenery>();
        for (float share = before == now ? 1 : 0; share < 1; share += Time.Step / LIFT_SECONDS)
        {
            m_Material.SetFloat("_Lifted", share);
            float radius = (share * LIFT_SPEED - THIN) / LIFT_DELAY;
            scenery?.HidePlants(cell => covered.Contains(cell) || (coveredBefore.Contains(cell) && cell.Center.Length() > radius));
            yield return null;
        }

        m_Material.SetFloat("_Lifted", 1);
        scenery?.HidePlants(covered.Contains);
        if (before != now)
            Show(now);
    }

    private void Show(float[] distances)
    {
        World.DestroyNow(m_Mesh);
        m_Filter.Shared = m_Mesh = MakeSheet(distances);
    }
}
