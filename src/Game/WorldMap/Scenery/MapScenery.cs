using System.Collections;
using Ironvale.Game.Island;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Builds the land, sea and plants of the world map, and sets up its light and its camera angle.</summary>
public sealed class MapScenery : BaseLoadingBehaviour
{
    private const float PITCH = 54;

    /// <summary>The land is a miniature, so the surf is narrower than on an island.</summary>
    private const float SEA_SCALE = 3.2f, GLINTS = .8f;

    /// <summary>How much finer than an island's the distances to its shores are. More would not leave room for all islands.</summary>
    private const float SHORE_SCALE = 2.3f;

    /// <summary>The map never changes, so it is generated once and kept between visits.</summary>
    private static Task<Generated>? s_Generated;

    [Authored] private HexField m_Hexes = null!;

    /// <summary>The file in <c>content/islands</c> that gives the light.</summary>
    [Authored] private string m_Island = "";
    [Authored] private MapPlants m_Plants = new();

    /// <summary>The first one lies around the headquarters, the others in each direction from there, beginning in the east.</summary>
    [Authored] private MapRegion[] m_Regions = [];

    private readonly Dictionary<Hex, MeshRenderer> m_Grown = [];

    /// <summary>By sea from each camp to the next one. Empty until the map is built, or if nothing is drawn.</summary>
    internal Vector2[][] Passages { get; private set; } = [];

    /// <summary>Where something large is on the islands that isn't a building. Empty until the map is generated, or if nothing is drawn.</summary>
    public static Vector3[] Landmarks => s_Generated is { IsCompletedSuccessfully: true } map ? map.Result.Landmarks : [];

    [TemplateName] private const string MAP = "Archipelago";

    static MapScenery() => Host.OnReset(static () => s_Generated = null);

    /// <summary>Generates the map while the player is still at home.</summary>
    public static IEnumerator Foresee()
    {
        if (s_Generated != null || !HomeIsland.IsDressed || BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(MAP) is not { } map)
            yield break;
        yield return Wait.Until(map.IsDone);
        if (map.GetAsset()?.Get<MapScenery>() is { } scenery)
            s_Generated ??= scenery.Generate(scenery.m_Hexes.ReadShape());
        yield return Wait.Until(static () => s_Generated is not { IsCompleted: false });
        map.Unload();

        // Loading has left gaps in the heaps.
        Resources.UnloadUnused();
    }

    /// <summary>Shows the plants on all other cells.</summary>
    internal void HidePlants(Predicate<Hex> isHidden)
    {
        foreach ((Hex cell, MeshRenderer plants) in m_Grown)
            plants.IsHidden = isHidden(cell);
    }

    protected override IEnumerator LoadingUpdate()
    {
        IslandData island = IslandData.Load(m_Island);
        if (HomeIsland.IsDressed)
        {
            Task<Generated> making = s_Generated ??= Generate(m_Hexes.Shape);
            yield return Wait.Until(() => making.IsCompleted);
            Build(making.Result, Daylight.SunOf(island.Light));
        }

        yield return Wait.Until(static () => TopDownCameraManager.Get() != null);
        Daylight.Shine(island.Light, island.Sea);
        TopDownCameraManager.Get()!.LookNorth(PITCH);
        LightingManager2.SetLightingProfile(LightingProfile.WorldMap, 0);
        TopDownCameraManager.GetCamera()!.Mask &= ~Layers.Mask(HexOverlay.LAYER);
    }

    private Task<Generated> Generate(MapShape shape)
    {
        MapPlants plants = m_Plants;
        MapRegion[] regions = m_Regions;
        return Host.RunInBackground(() => Generate(shape, regions, plants));
    }

    private static Generated Generate(MapShape shape, MapRegion[] regions, MapPlants plants)
    {
        var ground = new MapGround(shape, regions);
        Texture shore = ShoreTexture.Make("shore-map", shape.Source, (x, z) => shape.Height(x, z) - MapShape.WATER, SHORE_SCALE);
        return new Generated(
            ground.BuildMesh(), ground.Paint(), plants.Grow(shape, regions), shore, WaveTexture.Make(), new SeaChart(shape).FindPassages(),
            [.. MapPlants.FindLandmarks(shape)]);
    }

    private void Build(Generated map, Vector3 toSun)
    {
        Material sea = Sea.Create(Transform, SeaSheet.BuildWhole(), map.Shore, map.Waves, MapShape.WATER)[0];
        sea.SetFloat("_SeaScale", SEA_SCALE);
        sea.SetFloat("_ShoreScale", SHORE_SCALE);
        sea.SetVector("_ShoreArea", ShoreTexture.GetArea(SHORE_SCALE));
        sea.SetFloat("_Glints", GLINTS);

        var ground = new Material("Brask/Map/Ground");
        ground.SetTexture("_MainTex", map.Paint);
        Add("Land", map.Land, ground).CastShadows = false;
        var borders = new Material("Brask/Map/Borders");
        borders.SetFloat("_Level", MapShape.LEVEL);
        Add("Borders", map.Land, borders).CastShadows = false;
        foreach ((Hex cell, Mesh plants) in map.Plants)
        {
            MeshRenderer renderer = Add("Plants", plants, Renderer.Standard);
            renderer.IsStatic = true;
            m_Grown.Add(cell, renderer);
        }

        Passages = map.Passages;
        Sun sun = World.Create("Sun", Transform).Add<Sun>();
        sun.Transform.LookAt(-toSun);
    }

    private MeshRenderer Add(string name, Mesh mesh, Material? material)
    {
        SceneObject part = World.Create(name, Transform);
        part.Add<MeshFilter>().Shared = mesh;
        MeshRenderer renderer = part.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        return renderer;
    }

    private sealed record Generated(
        Mesh Land, Texture Paint, Dictionary<Hex, Mesh> Plants, Texture Shore, Texture Waves, Vector2[][] Passages, Vector3[] Landmarks);
}
