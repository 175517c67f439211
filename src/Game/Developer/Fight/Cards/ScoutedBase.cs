namespace Ironvale.Game.Developer;

/// <summary>What a player sees of a base before choosing a squad.</summary>
/// <param name="HqLevel">The level of its headquarters.</param>
/// <param name="Element">Where squads can land.</param>
/// <param name="Buildings">One row for each building.</param>
public sealed record ScoutedBase(int HqLevel, MovementElement Element, IReadOnlyList<BuildingData> Buildings)
{
    private const string CAMP_BUNDLE = "level/bases";

    public IEnumerable<BuildingData> Guns => Buildings.Where(static building => building.m_Role == BuildingRole.Turret);

    internal static ScoutedBase Of(PveMapData map, BaseSnapshot? site)
    {
        IEnumerable<int> ids = site != null
            ? site.Buildings.Select(static building => NameId.Of(building.Type))
            : AssetBundle.Find(CAMP_BUNDLE)?.Load<Template>(map.m_MapID)?.Root.GetAllBelow<UnitSpawner2>(inactive: true)
                .Select(marker => marker.GetUnitID(map.m_Faction)) ?? [];
        return new ScoutedBase(map.m_Level, map.m_MapElement, [.. ids.Select(BuildingDB.Get).OfType<BuildingData>()]);
    }

    /// <summary>A player of that headquarters level has found the card.</summary>
    internal bool IsFound(SquadData card) => DBManager.Tables.GetPvPTier(card) <= TypicalPlayer.GetTier(HqLevel);
}
