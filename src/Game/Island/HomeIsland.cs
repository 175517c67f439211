namespace Ironvale.Game.Island;

/// <summary>
/// An island in its sea, with ground, plants, light and shadows. Tell it where buildings stand and call
/// <see cref="Refresh"/>: paint and plants make room.
/// </summary>
public sealed class HomeIsland : Behaviour
{
    /// <summary>Plants are merged by squares of this width, so that those out of sight are skipped.</summary>
    private const float BED = 12;

    private const float SUN_HEIGHT = 60;
    private const int LIT_SIZE = 2048;

    private readonly List<Spot> m_Clearings = [];
    private readonly List<SceneObject> m_Beds = [];
    private IslandShape m_Shape = null!;
    private GroundPainter m_Painter = null!;
    private PlantScatter m_Scatter = null!;
    private Model[] m_Plants = [];
    private Camera m_Lighter = null!;
    private Texture[] m_Textures = [];

    /// <summary>Strength of the halos round lamps.</summary>
    public float Halos { get; private set; }

    public static HomeIsland Create(IslandData data, Func<string, Model> loadModel)
    {
        HomeIsland island = World.Create("Island").Add<HomeIsland>();
        island.Build(data, loadModel);
        return island;
    }

    public float Height(float x, float z) => m_Shape.Height(x, z);

    public void AddPlot(Plot plot) => m_Painter.Plots.Add(plot);

    public void RemovePlot(Plot plot) => m_Painter.Plots.Remove(plot);

    public void AddRoad(Road road) => m_Painter.Roads.Add(road);

    public void AddClearing(Spot clearing) => m_Clearings.Add(clearing);

    /// <summary>Leaves a dark mark on the ground at once.</summary>
    public void Scorch(Spot spot)
    {
        m_Painter.Scorches.Add(spot);
        float reach = spot.Radius * 1.5f;
        m_Painter.Paint(new Rect(spot.Place.X - reach, spot.Place.Y - reach, reach * 2, reach * 2));
        m_Lighter.RenderNow();
    }

    /// <summary>Paints and plants everything anew.</summary>
    public void Refresh()
    {
        m_Painter.PaintAll();
        Plant();
    }

    /// <summary>As <see cref="Refresh()"/>, where one building came or went.</summary>
    public void Refresh(Plot changed)
    {
        float width = changed.Width + GroundPainter.REACH * 2, depth = changed.Depth + GroundPainter.REACH * 2;
        m_Painter.Paint(new Rect(changed.X - width / 2, changed.Z - depth / 2, width, depth));
        Plant();
    }

    protected override void WhenDestroyed()
    {
        foreach (Texture texture in m_Textures)
            World.DestroyNow(texture);
    }

    private void Build(IslandData data, Func<string, Model> loadModel)
    {
        Halos = data.Light.Halos;
        m_Shape = new IslandShape(data.Seed);
        m_Painter = new GroundPainter(m_Shape, new Soil(data.Soil));
        m_Scatter = new PlantScatter(m_Shape, data.Seed);
        m_Plants = [.. Enum.GetNames<PlantKind>().Select(kind => loadModel($"{data.Plants}_{kind}"))];
        Daylight.Shine(data.Light, data.Sea);
        AddSun();
        AddGround();
        AddSea();
    }

    private void AddSun()
    {
        Sun sun = Add("Sun").Add<Sun>();
        sun.Transform.Position = new Vector3(4, 0, 2);
        sun.Transform.LookAt(sun.Transform.Position - Daylight.Sun);
        sun.StandingChanged += () => m_Lighter.RenderNow();
    }

    /// <summary>The paint is lit once, by a camera that looks straight down, whenever shadows or paint change.</summary>
    private void AddGround()
    {
        var lit = new RenderTexture(LIT_SIZE, LIT_SIZE, depth: false, name: "Lit ground") { Filter = TextureFilter.Mipmaps };
        var material = new Material("Brask/Standard/Ground");
        material.SetTexture("_MainTex", m_Painter.Texture);
        material.SetTexture("_Lightmap", lit);
        SceneObject ground = AddMesh("Ground", TerrainMesh.Build(m_Shape), material, order: 1);
        ground.Get<MeshRenderer>()!.CastShadows = false;

        m_Lighter = Add("Ground light").Add<Camera>();
        m_Lighter.Enabled = false;
        m_Lighter.Target = lit;
        m_Lighter.Orthographic = true;
        m_Lighter.HalfHeight = GroundPainter.WIDTH / 2;
        m_Lighter.Replace(Shader.Find("Brask/Standard/GroundLight"), "Ground");
        m_Lighter.Transform.Position = new Vector3(GroundPainter.WEST + GroundPainter.WIDTH / 2, SUN_HEIGHT, GroundPainter.SOUTH + GroundPainter.WIDTH / 2);
        m_Lighter.Transform.Euler = new Vector3(90, 0, 0);
        m_Textures = [m_Painter.Texture, lit];
    }

    private void AddSea()
    {
        const float reach = 150;
        Texture shore = ShoreTexture.Make(m_Shape), waves = WaveTexture.Make();
        var material = new Material("Brask/Sea");
        material.SetTexture("_ShoreTex", shore);
        material.SetTexture("_NoiseTex", waves);
        material.SetVector("_ShoreArea", ShoreTexture.Area);
        var sheet = new Mesh
        {
            Vertices = [new(-reach, 0, -reach), new(-reach, 0, reach), new(reach, 0, reach), new(reach, 0, -reach)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        };
        sheet.SetTriangles([0, 1, 2, 0, 2, 3]);
        sheet.Upload();
        SceneObject sea = AddMesh("Sea", sheet, material, order: -10);
        sea.Transform.LocalPosition = new Vector3(0, IslandShape.WATER, 0);
        sea.Get<MeshRenderer>()!.CastShadows = false;
        m_Textures = [.. m_Textures, shore, waves];
    }

    private void Plant()
    {
        foreach (SceneObject bed in m_Beds)
            World.DestroyNow(bed);
        m_Beds.Clear();
        foreach (var bed in m_Scatter.Grow(m_Painter, m_Clearings).GroupBy(p => (MathF.Floor(p.Place.X / BED), MathF.Floor(p.Place.Z / BED), p.HasShadow)))
        {
            var merger = new MeshMerger();
            foreach (Plant plant in bed)
                merger.Add(m_Plants[(int)plant.Kind].Whole, plant.Matrix);
            SceneObject made = AddMesh("Plants", merger.Make("Plants"), null, order: 0);
            MeshRenderer renderer = made.Get<MeshRenderer>()!;
            (renderer.CastShadows, renderer.Stands) = (bed.Key.HasShadow, true);
            m_Beds.Add(made);
        }
    }

    private SceneObject Add(string name) => World.Create(name, Transform);

    private SceneObject AddMesh(string name, Mesh mesh, Material? material, int order)
    {
        SceneObject made = Add(name);
        made.Add<MeshFilter>().Own = mesh;
        MeshRenderer renderer = made.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        renderer.SortingOrder = order;
        return made;
    }
}
