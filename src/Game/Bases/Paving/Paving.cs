using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Paints a battle's ground for the buildings on it, and burns it where they are destroyed: pavement under them, a worn edge, earth, and grass that
/// thins towards them. Vertex colours select the surface: green and blue for pavement, green alone for grass, neither for earth; red grows towards
/// the middle of the headquarters' forecourt. Alpha is what is left unburnt.
/// </summary>
public sealed partial class Paving : LoadingClientBehaviour
{
    public const int GRASS = 0, DIRT = 1, PAVED = 2;

    private const float SMALLEST_REACH = 0.25f;
    private const float GRASS_REACH = 5.2f;

    /// <summary>How much of its yard a building keeps when a neighbour falls, in metres.</summary>
    private const float OWN_YARD = .8f;

    /// <summary>How far the red of a forecourt reaches, in half widths of its building, and the part of it where the court ends.</summary>
    private const float FORECOURT = 3, COURT = .67f;

    private static Paving? s_Singleton;

    private int[] m_VertexLayers = [];
    private Mesh? m_PlaneMesh;
    private bool m_IsBurnt;

    [Authored] private Material? m_Mat_Pavement;
    [Authored] private Material? m_Mat_Ground;

    /// <summary>Its mesh is a regular one-metre grid in the buildings' coordinate space.</summary>
    [Authored] private SceneObject? m_Plane;
    [Authored] private bool m_PaveBase = true;

    /// <summary>Cuts off two corners of each pavement.</summary>
    [Authored] private bool m_RoundCorners = true;

    /// <summary>Closes gaps of a single cell.</summary>
    [Authored] private bool m_FillGaps = true;

    /// <summary>Adds a worn edge and thinning grass; otherwise pavement borders directly on earth.</summary>
    [Authored] private bool m_PavementTransition = true;

    /// <summary>How much further the paint reaches.</summary>
    [Authored] private float m_GrassDistance;

    /// <summary>How green the grass is: next to the buildings, further out, and at the rim.</summary>
    [Authored] private float m_GrassMin2 = 0.05f, m_GrassMax2 = 0.25f;
    [Authored] private float m_GrassMin1 = 0.25f, m_GrassMax1 = 0.5f;
    [Authored] private float m_GrassMin0 = 0.5f, m_GrassMax0 = 0.9f;

    public static Paving? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>
    /// Takes away the yard of a building that is destroyed, and shows the island's own ground there, with the scorched plot. Only a headquarters
    /// burns its court.
    /// </summary>
    public void Burn(BuildingUnit building)
    {
        // What a mine leaves unburnt in the middle of its crater, and a headquarters on its court
        const float CRATER = .55f, HEARTH = .6f;
        if (m_PlaneMesh == null || building.GetCurrentElement() == MovementElement.Sea || building.GetBuildingData()?.m_Role == BuildingRole.Wall)
            return;
        Vector3 position = building.GetPosition();
        bool isHeadquarters = building.GetBuildingData()?.IsHQ() == true;
        float least = !HasYard(building) ? CRATER : isHeadquarters ? HEARTH : 0;
        float core = building.GetExtents().X, reach = m_GrassDistance + SMALLEST_REACH;
        PavedPlace[] neighbours = [.. UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
            .Where(other => other != building && !other.GetHealth().IsDead() && HasYard(other)).Select(PlaceOf)];
        for (int i = 0; i < m_VertexLayers.Length; i++)
        {
            Vector3 vertex = m_PlaneMesh.Vertices[i], way = Vector3.Abs(vertex - position);
            if (!isHeadquarters && m_PlaneMesh.Colors[i].R > 1 - COURT)
                continue;
            float left = float.Lerp(least, 1, new Vector2(MathF.Max(way.X - core, 0), MathF.Max(way.Z - core, 0)).Length() / reach);
            if (left < 1 && !Array.Exists(neighbours, place => place.Holds(vertex, OWN_YARD)))
                m_PlaneMesh.Colors[i] = m_PlaneMesh.Colors[i] with { A = MathF.Min(m_PlaneMesh.Colors[i].A, left) };
        }

        m_IsBurnt = true;
    }

    public void PaveForBuilding(BuildingUnit building)
    {
        PavedPlace place = PlaceOf(building);
        float reach = m_GrassDistance + SMALLEST_REACH, earthReach = reach + 1;
        for (int i = 0; i < m_VertexLayers.Length; i++)
        {
            Vector3 vertex = m_PlaneMesh!.Vertices[i];
            Color color = m_PlaneMesh.Colors[i];
            int layer = m_VertexLayers[i];
            if (place.Holds(vertex, m_PavementTransition ? reach - 1 : reach))
            {
                color = new Color(0, 1, 1);
                layer = PAVED;
            }
            if (m_PavementTransition)
                PaintTransition(place, vertex, reach, ref color, ref layer);
            if (layer == GRASS && place.Holds(vertex, earthReach))
            {
                color = Color.Black;
                layer = DIRT;
            }
            m_PlaneMesh.Colors[i] = color;
            m_VertexLayers[i] = layer;
        }

        if (!m_RoundCorners)
            return;
        float side = place.Extent + reach, earthSide = place.Extent + earthReach;
        FlipCorner(new Vector3(place.X + side, 0, place.Z + place.Extent - reach));
        FlipCorner(new Vector3(place.X - side, 0, place.Z - side));
        FlipCorner(new Vector3(place.X + earthSide, 0, place.Z + place.Extent - earthReach + 1));
        FlipCorner(new Vector3(place.X - earthSide, 0, place.Z - earthSide));
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        s_Singleton = this;
    }

    protected override void PostLoadStart()
    {
        if (!m_PaveBase || UnitManager.Get() is not { } units || m_Plane?.Get<MeshFilter>() is not { } filter || m_PlaneMesh != null)
            return;
        if (filter.ActiveMesh is not { Readable: true } mesh)
        {
            Log.Error($"Paving.AllLoadingPassesFinished() Mesh {filter.ActiveMesh?.Name} is not readable, cannot pave");
            return;
        }

        m_VertexLayers = new int[mesh.Vertices.Length];
        m_Triangles = [.. mesh.Triangles()];
        m_PlaneMesh = filter.Own;
        m_PlaneMesh.Vertices = mesh.Vertices;
        m_PlaneMesh.Normals = mesh.Normals;
        m_PlaneMesh.Uv = mesh.Uv;
        m_PlaneMesh.Colors = mesh.Colors.Length > 0 ? [.. mesh.Colors] : [.. Enumerable.Repeat(Color.White, m_VertexLayers.Length)];
        foreach (BuildingUnit building in units.GetAllBuildings().OfType<BuildingUnit>().Where(HasYard))
            PaveForBuilding(building);
        if (m_FillGaps)
        {
            FillGaps(GRASS);
            FillGaps(DIRT);
            FillGaps(DIRT);
        }

        for (int i = 0; i < m_VertexLayers.Length; i++)
            m_PlaneMesh.Colors[i] = m_PlaneMesh.Colors[i] with { R = 0 };
        foreach (BuildingUnit building in units.GetAllBuildings().OfType<BuildingUnit>().Where(static building => building.GetBuildingData()?.IsHQ() == true))
            LayForecourt(building);
        SplitTriangles();
        m_PlaneMesh.Upload();
        m_Plane.Get<MeshRenderer>()?.SharedMaterials = [m_Mat_Pavement!, m_Mat_Ground!];
        HomeIsland.Current?.Relight();
    }

    /// <summary>Several buildings may fall in one frame.</summary>
    protected override void PostLoadUpdate()
    {
        if (!m_IsBurnt)
            return;
        m_IsBurnt = false;
        m_PlaneMesh!.Upload();
        HomeIsland.Current?.Relight();
    }

    private static PavedPlace PlaceOf(BuildingUnit building) =>
        new(building.GetPosition().X, building.GetPosition().Z, building.GetExtents().X);

    private static bool HasYard(BuildingUnit building) =>
        building.GetCurrentElement() != MovementElement.Sea && building.GetBuildingData()?.m_Role is not (BuildingRole.Wall or BuildingRole.Trap);

    /// <summary>A round court sets off a headquarters from the other buildings. It is smaller where the shore is near.</summary>
    private void LayForecourt(BuildingUnit headquarters)
    {
        float reach = headquarters.GetExtents().X * FORECOURT;
        foreach (Vector3 vertex in m_PlaneMesh!.Vertices)
        {
            if (HomeIsland.Current?.KindAt(new Vector2(vertex.X, vertex.Z)) is not (null or TerrainKind.Field))
                reach = MathF.Min(reach, GetDistance(vertex) / COURT);
        }

        for (int i = 0; i < m_VertexLayers.Length; i++)
        {
            float share = 1 - GetDistance(m_PlaneMesh.Vertices[i]) / reach;
            if (share <= 0)
                continue;
            m_PlaneMesh.Colors[i] = m_PlaneMesh.Colors[i] with { R = share };
            m_VertexLayers[i] = PAVED;
        }

        float GetDistance(Vector3 vertex) => new Vector2(vertex.X - headquarters.GetPosition().X, vertex.Z - headquarters.GetPosition().Z).Length();
    }

    private void PaintTransition(PavedPlace place, Vector3 vertex, float reach, ref Color color, ref int layer)
    {
        if (layer != PAVED && place.Holds(vertex, reach))
        {
            color = new Color(0, 0, Rng.Shared.Float(0.35f, 0.5f));
            layer = PAVED;
        }
        if (layer != GRASS)
            return;
        float grassReach = reach + GRASS_REACH;
        float? green = place.Holds(vertex, grassReach - 2, grassReach - 3) ? Rng.Shared.Float(m_GrassMin2, m_GrassMax2)
            : place.Holds(vertex, grassReach - 1, grassReach - 2) ? Rng.Shared.Float(m_GrassMin1, m_GrassMax1)
            : place.Holds(vertex, grassReach, grassReach - 1) ? Rng.Shared.Float(m_GrassMin0, m_GrassMax0)
            : null;
        if (green is { } thin)
            color = new Color(0, MathF.Min(thin, color.G), 0);
    }

    /// <summary>Moves the pavement into its own submesh, which has its own material.</summary>
    private void SplitTriangles()
    {
        List<int> paved = [], ground = [];
        for (int i = 0; i < m_Triangles.Count; i += 3)
        {
            List<int> corners = m_Triangles.GetRange(i, 3);
            (corners.TrueForAll(corner => m_VertexLayers[corner] > GRASS) ? paved : ground).AddRange(corners);
        }

        m_PlaneMesh!.SubMeshes = 2;
        m_PlaneMesh.SetTriangles([.. paved], 0);
        m_PlaneMesh.SetTriangles([.. ground], 1);
    }
}
