using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Builds an island with its buildings and units.</summary>
internal sealed class StageSet
{
    private const float GUN_RANGE = 13;

    private readonly HomeIsland m_Island;

    public StageSet(string island)
    {
        World.Copy(Resources.Find<Template>("Lighting")!);
        m_Island = HomeIsland.Create(island, StageModels.Load);
    }

    public HomeIsland Island => m_Island;

    /// <summary>Enables random explosions.</summary>
    public bool IsRaided { get; init; }

    /// <summary>Places a building on the grid.</summary>
    public SceneObject Build(string card, int cells, float x, float z, int level = 7)
    {
        SceneObject building = Put($"{card}_Model{level:00}", new Vector3(x, 0, z), 0);
        building.Get<SkinnedRenderer>()!.IsStatic = true;
        Lamps.Light(building, m_Island.Halos);
        Chimneys.Light(building, Resources.Find<Template>("FX_Chimney"));
        m_Island.AddPlot(new Plot(x, z, cells, cells, cells == 1));
        if (building.Transform.FindDeep("loc_muzzle01") != null)
            building.Add<Gunner>().Range = GUN_RANGE;
        return building;
    }

    /// <summary>Places a row of barriers, which have a single level.</summary>
    public void Wall(string card, Vector2 from, Vector2 to)
    {
        int count = Maths.Round(Vector2.Distance(from, to));
        for (int i = 0; i <= count; i++)
        {
            Vector2 place = Vector2.Lerp(from, to, i / (float)count);
            Build(card, 1, place.X, place.Y, level: 1);
        }
    }

    /// <summary>Places a unit.</summary>
    public SceneObject Unit(string card, float x, float z, float yaw, float y = 0)
    {
        m_Island.AddClearing(new Spot(new Vector2(x - .9f, z - 1.3f), 2.4f));
        return Put(card + "_Model01", new Vector3(x, y, z), yaw);
    }

    /// <summary>Places a unit that takes part in the skirmish.</summary>
    public Fighter Fighter(string card, float x, float z, float yaw, bool isRaider = false)
    {
        Fighter fighter = Unit(card, x, z, yaw, m_Island.Height(x, z)).Add<Fighter>();
        fighter.IsRaider = isRaider;
        return fighter;
    }

    public void Road(float x0, float z0, float x1, float z1, float width) =>
        m_Island.AddRoad(new Road(new Vector2(x0, z0), new Vector2(x1, z1), width));

    /// <summary>Spawns an effect by template name; some play until they are stopped.</summary>
    public static FXInstance? Show(string effect, Vector3 place, bool goesOn = false) =>
        FXManager.Spawn(Resources.Find<Template>(effect), place, Quaternion.Identity, null, autoLifetime: !goesOn);

    /// <summary>Points the camera at a position; call it after everything has been placed.</summary>
    public void Finish(float x, float z)
    {
        m_Island.Refresh();
        m_Island.FinishNow();
        SceneObject eye = World.Create("Camera");
        Camera camera = eye.Add<Camera>();
        camera.IsMain = camera.SeesTrimmed = true;
        camera.Background = Color.Parse("4D809E");
        camera.Vignette = Color.Parse("0A102296");
        eye.Add<StageCamera>().Target = new Vector3(x, 0, z);
        eye.Add<StageDirector>().Set = this;
    }

    private static SceneObject Put(string model, Vector3 place, float yaw) =>
        World.Copy(Resources.Find<Template>(model) ?? throw new FileNotFoundException($"There is no model {model}"), place, Maths.Euler(0, yaw, 0));
}
