using System.Collections;

namespace Ironvale.Game;

/// <summary>Builds the areas of the world map, loads their state from the server, and unlocks areas and replaces opponents.</summary>
public sealed partial class WorldMapManager : BaseLoadingBehaviour
{
    public const float HEX_HALF_WIDTH = 1.3f;
    public const string BASE_NODE_ID = "BASE_Z1_A1_N1";
    public const int BASE_AREA_ID = MapAreaData.BASE_AREA_ID;

    /// <summary>Node locators are dropped onto the land from this height.</summary>
    private const float DROP_HEIGHT = 10;

    private static WorldMapManager? s_Singleton;
    private static WorldMapPersistantData s_WorldMapPersistantData;

    private readonly OrderedDictionary<int, WorldArea> m_Areas = [];
    private readonly Dictionary<string, WorldNode> m_Nodes = [];

    /// <summary>Indexed by <see cref="WorldArea.State"/>.</summary>
    [Authored] private Material[] m_BraskAreaStateMaterials = [];
    [Authored] private Material[] m_SkarnAreaStateMaterials = [];

    /// <summary>Its children are named after the node ids.</summary>
    [Authored] private Transform m_HexParent = null!;
    [Authored] private Collider?[] m_LandColliders = [];
    [Authored] private WorldMapModels m_WorldMapModels = new();

    private InvasionLoadResponse? m_Response;
    private int m_RadarLevel;
    private int m_BaseCount;

    /// <summary>Null until the server has named it. The map waits for it, or a player could skip an opponent for a price not shown.</summary>
    private int? m_NewOpponentCost;

    static WorldMapManager() => Host.OnReset(static () =>
    {
        s_Singleton = null;
        s_WorldMapPersistantData = default;
    });

    /// <summary>The server's time in the last invasion state, in seconds since 1970.</summary>
    public long ServerTime { get; private set; }

    public static WorldMapManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>The counters as they were when the map was last left.</summary>
    public static WorldMapPersistantData GetWorldMapPersistantData() => s_WorldMapPersistantData;

    public WorldMapModels Models => m_WorldMapModels;

    public int GetRadarLevel() => m_RadarLevel;

    /// <summary>In creation order, which decides selections.</summary>
    public IEnumerable<WorldArea> GetAreas() => m_Areas.Values;

    public WorldArea? GetArea(int areaID) => m_Areas.GetValueOrDefault(areaID);

    public WorldNode? GetNode(string nodeID) => m_Nodes.GetValueOrDefault(nodeID);

    public bool IsMapSetup() => m_Response != null;

    /// <summary>The number of areas that earn Credits.</summary>
    public int GetBaseCount() => m_BaseCount;

    public int GetNewOpponentCost() => m_NewOpponentCost ?? 0;

    public void SetNewOpponentCost(int cost) => m_NewOpponentCost = cost;

    public int GetUnlockedNodeCount() => GetAreas().Count(static area => area.GetState() == WorldArea.State.Unlocked);

    public int GetSpawnedBattleCount() => GetAreas().Count(static area => area.GetState() == WorldArea.State.Invasion);

    public int GetTotalSpawnableAreaCount() => MapTunableDB.Instance.GetTotalSpawnableAreasForLevel(m_RadarLevel);

    public int GetInvasionMaxForLevel() => MapTunableDB.Instance.GetInvasionMaxForLevel(m_RadarLevel);

    /// <summary>The first area that holds such an item; an empty id matches any node.</summary>
    public WorldArea? GetAreaOfType<T>(string? nodeID = null)
        where T : WorldMapItem =>
        GetAreas().FirstOrDefault(area => area.Node.Item is T && (string.IsNullOrEmpty(nodeID) || area.Node.Data.m_ID == nodeID));

    public Material GetAreaMaterial(WorldArea.State state) =>
        (PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? m_SkarnAreaStateMaterials : m_BraskAreaStateMaterials)[(int)state];

    public void ServerResponse(InvasionLoadResponse reply)
    {
        m_Response = reply;
        m_RadarLevel = reply.radarLevel;
        ServerTime = reply.serverTime;
        PlayerWallet wallet = PlayerWallet.Get()!;
        wallet.SetTrophies(reply.trophies![Factions.FactionToInt(wallet.GetPlayerFaction())]);
    }

    /// <summary>Shows the area as unlocked without waiting for the server. The caller has already taken the price.</summary>
    public void UnlockArea(int areaID, bool canSpendHardCurrency)
    {
        if (GetArea(areaID) is not { } area)
        {
            Log.Error("WorldMapManager.UnlockArea() Invalid area " + areaID);
            return;
        }

        ServerInterface.UnlockMapArea(areaID, canSpendHardCurrency);
        Deselect();
        UnlockAreaInternal(areaID);
        PlaceModel(area);
    }

    /// <summary>Requests another opponent. The area stays invaded, with an empty node, until the response arrives.</summary>
    public void SkipBattle(int areaID, bool canSpendHardCurrency)
    {
        if (GetArea(areaID) is not { } area)
        {
            Log.Error("WorldMapManager.SkipBattle() Invalid area " + areaID);
            return;
        }

        ServerInterface.NewOpponent(area.Node.Data.m_ID, canSpendHardCurrency);
        Deselect();
        area.Node.Item = null;
        WorldMapHUDManager.Get()?.RemoveMarker(area);
        ActivityLogScreen.Get()?.Skip(area.Node.Data.m_ID);
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenEnabled()
    {
        GestureProcessor.AddTapEventHandler(TapInputEventHandler);
        GestureProcessor.AddGestureEventHandler(GestureInputEventHandler);
    }

    protected override void WhenDisabled()
    {
        GestureProcessor.RemoveTapEventHandler(TapInputEventHandler);
        GestureProcessor.RemoveGestureEventHandler(GestureInputEventHandler);
        if (!Host.Quitting)
            s_WorldMapPersistantData = new WorldMapPersistantData(GetSpawnedBattleCount(), GetTotalSpawnableAreaCount(), GetInvasionMaxForLevel());
    }

    protected override IEnumerator LoadingUpdate()
    {
        InitializeHexGrid();
        ServerInterface.LoadInvasionState();
        yield return Wait.Until(() => IsMapSetup() && m_NewOpponentCost != null);
    }

    protected override void PostLoadStart()
    {
        Initialize();
        Run(ShowWhereToFight());
    }

    private void InitializeHexGrid()
    {
        foreach (Transform hex in m_HexParent.Children.ToArray())
        {
            if (MapNodeDB.TryGet(hex.Name, out MapNodeData? row))
                AddHex(row, hex);
        }

        foreach (MapNodeData row in MapNodeDB.GetValues().Where(row => !m_Areas.ContainsKey(row.m_AreaID)))
        {
            Log.Error("WorldMapManager.ServerResponse() Couldn't find hex for " + row.m_AreaID);
            AddHex(row, World.Create(row.m_ID, m_HexParent).Transform);
        }
    }

    private void AddHex(MapNodeData row, Transform hex)
    {
        Transform locator = World.Create(row.m_ID, hex).Transform;
        locator.Position = FindLand(locator.Position with { Y = DROP_HEIGHT });
        var node = new WorldNode(locator, row);
        m_Nodes.Add(row.m_ID, node);
        m_Areas.Add(row.m_AreaID, new WorldArea(hex, row, node));
    }

    private Vector3 FindLand(Vector3 above)
    {
        foreach (Collider? land in m_LandColliders)
        {
            if (!land.Exists())
                Log.Error("WorldMapManager.AddHex() Null collider");
            else if (land.Raycast(new Ray(above, -Vector3.UnitY), DROP_HEIGHT, out Vector3 point))
                return point;
        }

        return above with { Y = 0 };
    }

    /// <param name="WorldMapSpawnedNodes">The number of invaded areas.</param>
    public readonly record struct WorldMapPersistantData(int WorldMapSpawnedNodes, int TotalSpawnableArea, int InvasionMaxForLevel);
}
