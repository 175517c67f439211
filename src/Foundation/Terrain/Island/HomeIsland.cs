using System.Collections;

namespace Ironvale.Game.Island;

/// <summary>
/// An island with its sea, ground, plants, light and shadows. Add building plots and call <see cref="Refresh"/>: the ground texture and
/// the plants are rebuilt in the background and appear a moment later.
/// </summary>
public sealed partial class HomeIsland : BaseLoadingBehaviour
{
    /// <summary>Seconds between the end of a load and saving what was painted.</summary>
    private const float SAVE_DELAY = 4;

    /// <summary>Seconds without another destroyed building before the ground of all is repainted at once.</summary>
    private const float ABANDON_DELAY = 1.5f;

    private static HomeIsland? s_Current;

    private readonly List<Plot> m_Plots = [];
    private readonly Dictionary<Plot, Ruin> m_Abandoned = [];
    private readonly List<Road> m_Roads = [];
    private readonly HashSet<Road> m_Trails = [];
    private readonly List<Spot> m_Clearings = [];
    private Spot[] m_Rocks = [], m_Trees = [], m_Trampled = [];

    [Authored] private string m_Data = "";

    /// <summary>One model per <see cref="PlantKind"/>, in enum order.</summary>
    [Authored] private Model[] m_Plants = [];

    private IslandData m_Settings = null!;
    private Landscape? m_Landscape;

    private WornGround? m_Wear;
    private bool m_IsHome;

    /// <summary>When the ground of destroyed buildings is due; null if it is up to date.</summary>
    private double? m_AbandonTime;

    /// <summary>The predicted plots, used until all real ones are known; empty afterwards.</summary>
    private Plot[] m_Expected = [];

    static HomeIsland() => Host.OnReset(static () => s_Current = null);

    /// <summary>The island of the current scene.</summary>
    public static HomeIsland? Current => s_Current.Exists() ? s_Current : null;

    /// <summary>True once the terrain has been generated.</summary>
    public bool IsGenerated => m_Landscape?.Generated != null;

    /// <summary>Null until the terrain has been generated.</summary>
    internal IslandShape? Shape => m_Landscape?.Generated?.Shape;

    public IReadOnlyList<Plot> Plots => m_Plots;

    /// <summary>Incremented whenever a building is added or removed.</summary>
    public int Layout { get; private set; }

    /// <summary>The name of a file in <c>content/islands</c>.</summary>
    public string DataName => m_Data;

    /// <summary>Strength of the halos around lamps.</summary>
    public float Halos => m_Settings.Light.Halos;

    /// <summary>The colour of bare ground.</summary>
    public Color Earth { get; private set; }

    /// <summary>Whether a rock lies within this distance of a point.</summary>
    public bool HasRock(Vector3 point, float distance) => Has(m_Rocks, point, distance);

    public IReadOnlyList<Spot> Trees => m_Trees;

    /// <summary>Whether a tree lies within this distance of a point.</summary>
    public bool HasTree(Vector3 point, float distance) => Has(m_Trees, point, distance);

    /// <summary>Rocks and beach finds that sink below units.</summary>
    public IReadOnlyList<Spot> Trampled => m_Trampled;

    /// <summary>Whether something that sinks below units lies within this distance of a point.</summary>
    public bool HasTrampled(Vector3 point, float distance) => Has(m_Trampled, point, distance);

    /// <summary>Starts generating the island that the player will most likely see first.</summary>
    /// <param name="firstLevel">Where a new player begins.</param>
    public static void Preload(string firstLevel)
    {
        if (LastIsland.Load() is { } last)
            Landscape.Preload(last.Data, new GroundPlan(last.Plots, last.Trails, []) { Wear = last.Wear });
        else if (IsDressed)
            Foresee(firstLevel);
    }

    /// <summary>Generates the island of a level that the player will probably open next.</summary>
    public static void Foresee(string level)
    {
        if (IslandData.NameOf(level) is { } data)
            Landscape.Foresee(data);
    }

    /// <summary>Creates an island synchronously.</summary>
    public static HomeIsland Create(string data, Func<string, Model> loadModel)
    {
        HomeIsland island = World.Create("Island").Add<HomeIsland>();
        island.m_Settings = IslandData.Load(data);
        island.m_Plants = [.. Enum.GetNames<PlantKind>().Select(kind => loadModel($"{island.m_Settings.Plants}_{kind}"))];
        island.Attach(Landscape.Create(island.m_Settings));
        return island;
    }

    public IslandData LoadData() => IslandData.Load(m_Data);

    public float Height(float x, float z) => m_Landscape?.Generated?.Shape.Height(x, z) ?? 0;

    /// <summary>Field until the island is generated.</summary>
    public TerrainKind KindAt(Vector2 place) => m_Landscape?.Generated?.Kinds.KindAt(place.X, place.Y) ?? TerrainKind.Field;

    public void AddPlot(Plot plot)
    {
        m_Plots.Add(plot);
        Layout++;
    }

    public void RemovePlot(Plot plot)
    {
        m_Plots.Remove(plot);
        Layout++;
    }

    /// <summary>Paints the broken plinth of a building that has been destroyed, instead of its yard. Plants stay as they are.</summary>
    /// <param name="turn">How the building's model stands.</param>
    public void Abandon(Plot plot, Model building, Quaternion turn)
    {
        if (m_Abandoned.TryAdd(plot, new Ruin(plot, building, turn)))
            m_AbandonTime = Time.Now + ABANDON_DELAY;
    }

    public void AddRoad(Road road) => m_Roads.Add(road);

    public void AddClearing(Spot clearing) => m_Clearings.Add(clearing);

    /// <summary>Replaces the footpaths between the buildings.</summary>
    public void SetTrails(IReadOnlyCollection<Road> trails)
    {
        if (m_Trails.SetEquals(trails))
            return;
        m_Trails.Clear();
        m_Trails.UnionWith(trails);
        Refresh();
    }

    public void SetWear(WornGround wear)
    {
        m_IsStale |= m_Wear != wear;
        m_Wear = wear;
    }

    /// <summary>Call after changing something that is baked into the lit ground texture.</summary>
    public void Relight() => m_Landscape?.IsLightStale = true;

    /// <summary>Schedules a rebuild of the ground and plants where something changed.</summary>
    public void Refresh() => m_IsStale = true;

    protected override void WhenCreated() => s_Current = this;

    protected override IEnumerator LoadingUpdate()
    {
        if (m_Landscape != null)
            yield break;
        m_IsHome = !Modes.InBattleOrReplay;
        m_Settings = LoadData();
        Expect(LastIsland.Load());
        Landscape landscape = Landscape.Take(m_Data, new GroundPlan(m_Expected, [.. m_Trails], []) { Wear = m_Wear });
        Attach(landscape);
        Refresh();

        // Other loaders may still add buildings.
        yield return Wait.Until(() => LoadingManager.Get().IsLast(this));
        m_IsStale |= m_Expected.Length > 0 && !m_Plots.ToHashSet().SetEquals(m_Expected);
        m_Expected = [];
        yield return Wait.Until(() => IsUpToDate);

        // Drawn before the first frame, which is the slowest.
        landscape.DrawShadows();
        yield return null;
        landscape.LightGround();
    }

    /// <summary>Saved here too, in case the game is not closed cleanly.</summary>
    protected override void PostLoadStart()
    {
        Remember();
        if (IsDressed)
            Run(SaveGround());
    }

    /// <summary>Waits until the footpaths are there, too.</summary>
    private IEnumerator SaveGround()
    {
        yield return Wait.RealSeconds(SAVE_DELAY);
        yield return Wait.Until(() => IsUpToDate);
        IReadOnlyList<GroundTile> painted = m_Landscape!.Generated!.Painter.TakePainted();
        if (m_IsHome && painted.Count > 0)
            Host.RunInBackground(() => GroundFile.Add(m_Settings, painted));
    }

    protected override void WhenQuitting() => Remember();

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Remember();
        if (m_Landscape?.Generated != null && LastIsland.Load()?.Data == m_Data)
            m_Landscape.Keep();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (Time.Now >= m_AbandonTime)
        {
            m_AbandonTime = null;
            m_IsGroundStale = true;
        }

        Work();
    }

    private static bool Has(Spot[] spots, Vector3 point, float distance)
    {
        // Every figure asks in every frame, so this allocates nothing.
        var place = new Vector2(point.X, point.Z);
        foreach (Spot spot in spots)
        {
            if (Vector2.Distance(spot.Place, place) < spot.Radius + distance)
                return true;
        }

        return false;
    }

    private void Expect(LastIsland? last)
    {
        if (last?.Data != m_Data)
            return;
        m_Expected = last.Plots;
        m_Wear = m_Wear ?? last.Wear;
        m_Trails.UnionWith(last.Trails);
    }

    private void Remember()
    {
        if (m_IsHome && m_Plots.Count > 0)
            new LastIsland { Data = m_Data, Plots = [.. m_Plots], Trails = [.. m_Trails], Wear = m_Wear }.Save();
    }

    private void Attach(Landscape landscape)
    {
        m_Landscape = landscape;
        landscape.Transform.SetParent(Transform);
        Daylight.Shine(m_Settings.Light, m_Settings.Sea, landscape.Lit);
        Shader.SetGlobal("_YardStone", Soil.Read(m_Settings.Soil.Yard), 1);
        Earth = Color.Parse(m_Settings.Soil.Dirt);
        Shader.SetGlobal("_YardEarth", new Vector3(Earth.R, Earth.G, Earth.B), 1);
    }
}
