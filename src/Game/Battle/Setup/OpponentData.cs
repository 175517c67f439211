using System.Globalization;
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The base that a battle attacks.</summary>
public sealed class OpponentData
{
    [JsonInclude] private List<Building> m_Buildings = [];
    [JsonInclude] private int[] m_UnlockedUnits = [];
    [JsonInclude] private ExtraData? m_BaseExtraData;
    [JsonInclude] private int m_AreasUnlocked;
    [JsonInclude] private int m_HQLevel = 1;
    [JsonInclude] private int m_Trophies;

    /// <summary>The opponent of the current battle set-up.</summary>
    public static OpponentData Get() => BattleInitData.Get().GetOpponentData();

    public List<Building> GetBuildings() => m_Buildings;

    /// <summary>Drops a building without a design row. A headquarters also sets the headquarters level.</summary>
    public void AddBuilding(Building building)
    {
        if (!BuildingDB.TryGet(building.DataID, out BuildingData? data))
            return;
        m_Buildings.Add(building);
        if (data.IsHQ())
            m_HQLevel = data.m_Level;
    }

    public void ClearBuildings() => m_Buildings.Clear();

    public int[] GetAvailableUnits() => m_UnlockedUnits;

    public void SetBaseData(ExtraData? data) => m_BaseExtraData = data;

    public ExtraData? GetBaseData() => m_BaseExtraData;

    public void SetBaseAreasUnlocked(int areas) => m_AreasUnlocked = areas;

    public int GetBaseAreasUnlocked() => m_AreasUnlocked;

    public void SetHQLevel(int level) => m_HQLevel = level;

    public int GetHQLevel() => m_HQLevel;

    /// <summary>
    /// The level that a defender shows. Camps get their strength from rows above what their headquarters would allow, which players take for a
    /// mistake. A player's cards may really be above the headquarters.
    /// </summary>
    public int GetShownLevel(UnitData defender) =>
        defender is SoldierData && BattleInitData.Get().IsPvp() ? defender.m_Level : Math.Min(defender.m_Level, m_HQLevel);

    public void SetTrophies(int trophies) => m_Trophies = trophies;

    public int GetTrophies() => m_Trophies;

    /// <summary>Opens all the land that the headquarters level allows.</summary>
    public void SetHQAndAreasUnlocked(int hqLevel, Faction faction)
    {
        m_HQLevel = hqLevel;
        m_AreasUnlocked = DBManager.Tables.BuildingUnlocks.GetMaxBuildingUnlocks(hqLevel, faction)?.m_AreaUnlockLevel ?? 0;
    }

    [method: JsonConstructor]
    public readonly record struct Building(
        [property: JsonInclude] int InstanceID,
        [property: JsonInclude] int DataID,
        [property: JsonInclude] float X,
        [property: JsonInclude] float Z)
    {
        public Building(int id, BuildingUpdate update)
            : this(id, NameId.Of(update.buildingType), ParseCoordinate(update.x), ParseCoordinate(update.z))
        {
        }

        public Building(PlayerBuilding building)
            : this(building.GetBuildingID(), building.GetData().GetID(), building.GetPosition().X, building.GetPosition().Z)
        {
        }

        public Vector3 GetPosition() => new(X, 0, Z);

        private static float ParseCoordinate(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }
}
