namespace Ironvale.Game;

/// <summary>The player's two bases: one building list per faction, plus extra data stored on the server.</summary>
public sealed class PlayerBaseData
{
    private readonly List<PlayerBuilding> m_BraskBuildings = [];
    private readonly List<PlayerBuilding> m_SkarnBuildings = [];
    private ExtraData m_ExtraData = new();

    /// <summary>None means the active faction.</summary>
    public List<PlayerBuilding> GetBuildings(Faction faction = Faction.None)
    {
        if (faction == Faction.None)
            faction = PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;
        return faction == Faction.Brask ? m_BraskBuildings : m_SkarnBuildings;
    }

    public PlayerBuilding? GetBuilding(int id) =>
        m_BraskBuildings.Find(building => building.GetBuildingID() == id) ?? m_SkarnBuildings.Find(building => building.GetBuildingID() == id);

    /// <summary>Returns the first building of that kind at any level, ignoring those still under initial construction.</summary>
    public PlayerBuilding? GetBuildingByName(string name)
    {
        int core = NameId.Of(name);
        return GetBuildings(name.StartsWith('B') ? Faction.Brask : Faction.Skarn).Find(building =>
            building.GetData().m_CoreID == core && building.IsInUse);
    }

    public void AddBuilding(PlayerBuilding building) => AddBuilding(building, building.HasData ? building.GetData().m_Faction : Faction.None);

    public void AddBuilding(PlayerBuilding building, Faction faction)
    {
        if (!building.HasData)
            return;
        List<PlayerBuilding> buildings = faction == Faction.Brask ? m_BraskBuildings : m_SkarnBuildings;
        // Several new ones may be waiting for their ids.
        if (building.HasServerID && buildings.Exists(other => other.GetBuildingID() == building.GetBuildingID()))
            Log.Error($"UserData.AddBuilding() Trying to add duplicate building {building}");
        buildings.Add(building);
    }

    public void RemoveBuilding(PlayerBuilding building) => GetBuildings(building.GetData().m_Faction).Remove(building);

    public void ClearBuildings()
    {
        m_BraskBuildings.Clear();
        m_SkarnBuildings.Clear();
    }

    public void InitExtraData(string? json)
    {
        Log.Info($"[ExtraData] json: {json}");
        m_ExtraData = ServerInterface.SafeDeserialize<ExtraData>(json) ?? new ExtraData();
    }

    public ExtraData GetExtraData() => m_ExtraData;
}
