using System.Collections;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>
/// An island in its sea, with ground, plants, light and shadows. Tell it where buildings stand and call
/// <see cref="Refresh(Plot)"/>: paint and plants make room. The work is done aside and shows a moment later.
/// </summary>
public sealed partial class HomeIsland : BaseLoadingBehaviour
{
    /// <summary>How far from a trail the ground differs.</summary>
    private const float TRAIL_REACH = 1.2f;

    private const string LAST_SEEN = "LastIsland";

    private static HomeIsland? s_Current;
    private static (string Data, Task<IslandMakings> Making)? s_Foreseen;

    private readonly List<Plot> m_Plots = [];
    private readonly List<Road> m_Roads = [];
    private readonly HashSet<Road> m_Trails = [];
    private readonly List<Spot> m_Scorches = [];
    private readonly List<Spot> m_Clearings = [];

    /// <summary>The name of a file in <c>content/islands</c>.</summary>
    [Authored] private string m_Data = "";

    /// <summary>One for each kind, in their order.</summary>
    [Authored] private Model[] m_Plants = [];

    private IslandData m_Settings = null!;
    private IslandMakings? m_Makings;

    static HomeIsland() => Host.OnReset(static () =>
    {
        s_Current = null;
        s_Foreseen = null;
    });

    /// <summary>The one in the present scene.</summary>
    public static HomeIsland? Current => s_Current.Exists() ? s_Current : null;

    /// <summary>Its ground is known.</summary>
    public bool IsStanding => m_Makings != null;

    /// <summary>Where buildings stand.</summary>
    public IReadOnlyList<Plot> Plots => m_Plots;

    /// <summary>Rises whenever a building comes or goes.</summary>
    public int Layout { get; private set; }

    /// <summary>Strength of the halos round lamps.</summary>
    public float Halos => m_Settings.Light.Halos;

    /// <summary>Begins with the island that the player saw last: he will most likely see it next.</summary>
    public static void Foresee()
    {
        if (Prefs.GetText(LAST_SEEN) is { Length: > 0 } data)
            s_Foreseen = (data, Task.Run(() => IslandMakings.Make(IslandData.Load(data))));
    }

    /// <summary>For scenes that don't mind waiting until it stands.</summary>
    public static HomeIsland Create(string data, Func<string, Model> loadModel)
    {
        HomeIsland island = World.Create("Island").Add<HomeIsland>();
        island.m_Settings = IslandData.Load(data);
        island.m_Plants = [.. Enum.GetNames<PlantKind>().Select(kind => loadModel($"{island.m_Settings.Plants}_{kind}"))];
        island.Stand(IslandMakings.Make(island.m_Settings));
        return island;
    }

    public float Height(float x, float z) => m_Makings?.Shape.Height(x, z) ?? 0;

    /// <summary>Whether there is water at a place.</summary>
    public bool IsSea(float x, float z) => Height(x, z) < IslandShape.WATER;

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

    public void AddRoad(Road road) => m_Roads.Add(road);

    public void AddClearing(Spot clearing) => m_Clearings.Add(clearing);

    /// <summary>Leaves a dark mark on the ground.</summary>
    public void Scorch(Spot spot)
    {
        m_Scorches.Add(spot);
        float reach = spot.Radius * 1.5f;
        Want(new Rect(spot.Place.X - reach, spot.Place.Y - reach, reach * 2, reach * 2));
    }

    /// <summary>Replaces what people tread between the buildings. Only where it differs the ground changes.</summary>
    public void SetTrails(IReadOnlyCollection<Road> trails)
    {
        Road[] changed = [.. m_Trails.Except(trails), .. trails.Except(m_Trails)];
        m_Trails.Clear();
        m_Trails.UnionWith(trails);
        foreach (Road road in changed)
        {
            Vector2 low = Vector2.Min(road.From, road.To) - new Vector2(TRAIL_REACH), high = Vector2.Max(road.From, road.To) + new Vector2(TRAIL_REACH);
            Want(new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y));
        }
    }

    /// <summary>Paints and plants everything anew.</summary>
    public void Refresh() => Want(GroundPainter.Everything);

    /// <summary>As <see cref="Refresh()"/>, where one building came or went.</summary>
    public void Refresh(Plot changed)
    {
        float width = changed.Width + GroundPainter.REACH * 2, depth = changed.Depth + GroundPainter.REACH * 2;
        Want(new Rect(changed.X - width / 2, changed.Z - depth / 2, width, depth));
    }

    protected override void WhenCreated() => s_Current = this;

    protected override IEnumerator LoadingUpdate()
    {
        if (m_Makings != null)
            yield break;
        m_Settings = IslandData.Load(m_Data);
        Task<IslandMakings> making = s_Foreseen is { } guess && guess.Data == m_Data ? guess.Making : Task.Run(() => IslandMakings.Make(m_Settings));
        s_Foreseen = null;
        Prefs.SetText(LAST_SEEN, m_Data);
        yield return Wait.Until(() => making.IsCompleted);
        m_Makings = making.Result;
        AddGlance();
        foreach (Action add in Parts(m_Makings))
        {
            add();
            yield return null;
        }

        Refresh();
        yield return Wait.Until(() => IsFresh);
    }

    protected override void PostLoadStart() => World.Destroy(m_Glance?.Object);

    protected override void EachFrame()
    {
        base.EachFrame();
        Work();
        if (m_Glance.Exists())
            m_Glance.RenderNow();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        foreach (Texture texture in m_Textures)
            World.DestroyNow(texture);
    }
}
