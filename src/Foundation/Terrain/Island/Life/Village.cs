using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>
/// Populates a base with villagers and keeps their trails in step with the buildings. The people below it are always at the same place.
/// </summary>
public sealed class Village : Behaviour
{
    /// <summary>Seconds without a layout change before trails are replanned; the first ones appear immediately.</summary>
    private const float CALM = 1.5f;
    private const int SMALLEST = 5, BUILDINGS_FOR_EACH = 4;

    private static Village? s_Current;

    private readonly List<Villager> m_People = [];

    /// <summary>In order of appearance: small bases only get the first ones.</summary>
    [Authored] private VillagerKind[] m_Kinds = [];

    private Task<(Road[] Streets, TrailNet Trails)>? m_Planning;
    private int m_Layout;
    private double? m_Changed;
    private Transform[] m_Bystanders = [];

    static Village() => Host.OnReset(static () => s_Current = null);

    /// <summary>Where those stand who never leave their place.</summary>
    public static IEnumerable<Vector3> Bystanders => s_Current.Exists() ? s_Current.m_Bystanders.Select(static person => person.Position) : [];

    /// <summary>Returns the walls between their posts, which villagers walk around.</summary>
    public static Func<Plot[]> FindWalls { get; set; } = static () => [];

    protected override void WhenCreated() => s_Current = this;

    protected override void WhenStarted()
    {
        m_Bystanders =
        [
            .. Object.GetAllBelow<Animator>().Select(static model => model.Transform).Where(static model => model.FindDeep(FigureHead.JOINT) != null),
        ];
        foreach (Transform person in m_Bystanders)
            person.Object.Add<Onlooker>();
    }

    protected override void EachFrame()
    {
        if (HomeIsland.Current is not { IsGenerated: true } island)
            return;
        if (m_Layout != island.Layout)
        {
            m_Layout = island.Layout;
            m_Changed = Time.Now;
        }
        else if (Time.Now - m_Changed >= (m_People.Count == 0 ? 0 : CALM) && m_Planning == null)
        {
            Plan(island);
        }
        else if (m_Planning is { IsCompleted: true } planned)
        {
            Settle(island, planned.Result.Streets, planned.Result.Trails);
        }
    }

    private void Plan(HomeIsland island)
    {
        m_Changed = null;
        Plot[] plots = [.. island.Plots], walls = FindWalls();
        Vector2[] walkers = [.. m_People.Select(static villager => villager.Place)];
        Vector2[] bystanders = [.. m_Bystanders.Select(static person => new Vector2(person.Position.X, person.Position.Z))];
        IslandShape shape = island.Shape!;
        m_Planning = Host.RunInBackground(() =>
        {
            Road[] streets = StreetPlanner.Plan(plots, walls, shape);
            return (streets, TrailPlanner.Plan(plots, walls, streets, walkers, bystanders));
        });
    }

    private void Settle(HomeIsland island, Road[] streets, TrailNet trails)
    {
        m_Planning = null;
        island.SetTrails(streets);
        int count = trails.Trails.Length == 0 ? 0 : Math.Min(SMALLEST + trails.Doors.Length / BUILDINGS_FOR_EACH, m_Kinds.Length);
        while (m_People.Count > count)
        {
            World.Destroy(m_People[^1].Object);
            m_People.RemoveAt(m_People.Count - 1);
        }

        for (int i = 0; i < m_People.Count; i++)
            m_People[i].Follow(trails, trails.Returns[i]);
        while (m_People.Count < count)
            m_People.Add(Villager.Create(m_Kinds[m_People.Count], Transform, m_People.Count, trails));
    }
}
