namespace Ironvale.Rules;

/// <summary>The most damage that one battle can deal to a base: the health of its buildings and of all units that they can release.</summary>
public sealed record DamageLimits(int Land, int Sea, int Soldiers)
{
    private const float BATTLE_SECONDS = 180;

    /// <summary>No hero summons more often than this.</summary>
    private const float SUMMON_SECONDS = 20;

    /// <summary>Nobody razes a base faster, in seconds.</summary>
    private const float FASTEST_CONQUEST = 30;

    /// <summary>The most that can be dealt within this time from the start of the battle.</summary>
    public DamageLimits Within(long seconds)
    {
        float share = Math.Clamp(seconds / FASTEST_CONQUEST, 0, 1);
        return new DamageLimits((int)(Land * share), (int)(Sea * share), (int)(Soldiers * share));
    }

    public static DamageLimits Of(DesignTables tables, BaseSnapshot site)
    {
        BuildingData[] buildings = [.. site.Buildings.Select(building => tables.Buildings.Get(NameId.Of(building.Type))).OfType<BuildingData>()];
        BuildingData? wallPiece = tables.Buildings.GetValues().Find(row => row is { m_Role: BuildingRole.Wall, m_Hidden: true });
        float walls = site.Walls.Sum(wall => wall.CountPieces()) * GetHealth(tables, wallPiece);
        float sea = buildings.Where(row => row.m_DeployElement == MovementElement.Sea).Sum(row => GetHealth(tables, row));
        float garrison = ((string[])[site.Hero, site.AirUnit])
            .Select(name => tables.GetUnitData(NameId.Of(name))).OfType<UnitData>()
            .Sum(card => GetHealth(tables, card) + GetReleasedHealth(tables, card));

        return new DamageLimits(
            (int)(buildings.Sum(row => GetHealth(tables, row)) - sea + walls),
            (int)sea,
            (int)(buildings.Sum(row => GetReleasedHealth(tables, row)) + garrison));
    }

    /// <summary>A snapshot holds no ranks, so the highest is assumed.</summary>
    private static TunableHandle Tune(DesignTables tables, UnitData card) =>
        TunableHandle.Create(tables, card, card.IsSoldier() ? RankupData.MAX_RANK : RankupData.NO_RANK);

    private static float GetHealth(DesignTables tables, UnitData? card) =>
        card != null && Tune(tables, card) is var values ? (values.TotalHP + values.TotalArmor) * values.Instances : 0;

    private static float GetReleasedHealth(DesignTables tables, UnitData card)
    {
        TunableHandle values = Tune(tables, card);
        if (!values.TryGetValue("SpawnUnitID", out TunableValue released))
            return 0;

        float atOnce = values.TryGetValue("MaxSpawnCount", out TunableValue most) ? most.IntValue : 1;
        float replacements = values.TryGetValue("SpawnCooldownSeconds", out TunableValue pause) && pause.FloatValue > 0
            ? BATTLE_SECONDS / pause.FloatValue
            : card.IsSoldier() ? BATTLE_SECONDS / SUMMON_SECONDS : 0;
        return (atOnce + replacements) * GetHealth(tables, tables.GetUnitData(released.CardID));
    }
}
