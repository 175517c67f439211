namespace Ironvale.Server;

/// <summary>A faction's base as the rules see it: its buildings with their effective data rows.</summary>
internal sealed class Home(DesignTables tables, Side side)
{
    /// <summary>The client's timers count whole seconds, so a completion may be reported this many seconds early.</summary>
    public const int EARLY = 5;

    /// <summary>Skips buildings that the current sheets no longer define.</summary>
    public IEnumerable<(int Id, Building Building, BuildingData Row)> All =>
        from entry in side.Buildings
        let row = tables.Buildings.Get(NameId.Of(entry.Value.Type))
        where row != null
        select (entry.Key, entry.Value, row);

    /// <summary>With their effective rows: the old level during an upgrade; buildings under initial construction are skipped.</summary>
    public IEnumerable<(int Id, Building Building, BuildingData Row)> InForce =>
        from entry in All
        let row = entry.Building.WorkStarted == 0 ? entry.Row : Previous(entry.Row)
        where row != null
        select (entry.Id, entry.Building, row);

    /// <summary>
    /// The base as an attacker meets it. The client reports finished work only when its owner is in the base, but defences are in use as soon
    /// as their time is over. Headquarters and resource buildings wait for the report, because the loot depends on them.
    /// </summary>
    public IEnumerable<(int Id, Building Building, BuildingData Row)> GetDefended(long now) =>
        from entry in All
        let defends = entry.Row.m_Role is not (BuildingRole.HQ or BuildingRole.Resource)
        let row = entry.Building.WorkStarted == 0 || (defends && IsDone(entry.Building, entry.Row, now)) ? entry.Row : Previous(entry.Row)
        where row != null
        select (entry.Id, entry.Building, row);

    public IEnumerable<BuildingData> Placed => InForce.Select(entry => entry.Row);

    public int HqLevel => Placed.Where(row => row.IsHQ()).Max(row => (int?)row.m_Level) ?? 0;

    /// <summary>
    /// Work whose time is over counts, even if it has not been reported: the client only reports it in the base, and the player may go to the
    /// map before.
    /// </summary>
    public int GetRadarLevel(long now) => All
        .Where(entry => entry.Row.m_Name.EndsWith("Radar", StringComparison.Ordinal))
        .Max(entry => (int?)(IsDone(entry.Building, entry.Row, now) ? entry.Row.m_Level : entry.Row.m_Level - 1)) ?? 0;

    /// <summary>True if the base may have another such building.</summary>
    public bool AllowsAnother(BuildingData row) =>
        new BuildingLimits(tables, HqLevel, side.BaseArea).AllowAnother(row, All.Count(entry => entry.Row.m_Name == row.m_Name));

    /// <summary>A storage building has its new capacity from the start of an upgrade, as the client shows it.</summary>
    public long GetCapacity(CurrencyType currency) => ResourceRules.GetCapacity(tables, currency, All.Select(entry => entry.Row));

    /// <summary>True if the builder is free; a job whose time is over no longer counts, even if it has not been reported.</summary>
    public bool HasBuilder(long now) => All.All(entry => IsDone(entry.Building, entry.Row, now));

    public static bool IsDone(Building building, BuildingData row, long now) => GetSecondsLeft(building, row, now) <= EARLY;

    public static double GetSecondsLeft(Building building, BuildingData row, long now) =>
        building.WorkStarted == 0 ? 0 : Math.Max(0, building.WorkStarted + row.m_BuildTime * 60.0 - now);

    /// <summary>A producer's uncollected amount; nothing is produced during construction.</summary>
    public double GetProduced(Building building, long now) =>
        building.WorkStarted == 0 && tables.ResourceProduction.TryGet(building.Type, out ResourceProduction? producer)
            ? ResourceRules.GetUncollected(producer, building.Produced, Math.Max(0, now - building.CountedAt))
            : building.Produced;

    public bool Makes(BuildingData row, CurrencyType currency) => tables.ResourceProduction.Get(row.m_FullName)?.m_ProductionType == currency;

    public bool HasStorage(CurrencyType currency) => Placed.Any(row => tables.ResourceStorage.Get(row.m_FullName)?.m_ResourceType == currency);

    /// <summary>Records the production so far; call before anything changes the rate.</summary>
    public void AccrueProduction(Building building, long now)
    {
        building.Produced = GetProduced(building, now);
        building.CountedAt = now;
    }

    public bool IsFree(BuildingData row, float x, float z, int movedId = 0)
    {
        PlacedBuilding[] others =
            [.. All.Where(entry => entry.Id != movedId).Select(entry => new PlacedBuilding(entry.Row, entry.Building.X, entry.Building.Z))];
        return BuildingPlaces.IsFree(tables, row, x, z, side.BaseArea, others, side.Traps.GetWalls(side.Buildings.GetValueOrDefault(movedId)));
    }

    private BuildingData? Previous(BuildingData row) => tables.Buildings.Get(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1));
}
