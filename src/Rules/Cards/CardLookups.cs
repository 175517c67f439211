namespace Ironvale.Rules;

/// <summary>Card look-ups that need more than the card's own row.</summary>
public static class CardLookups
{
    /// <summary>A soldier or a building.</summary>
    public static UnitData? GetUnitData(this DesignTables tables, int id) => tables.Soldiers.Get(id) ?? (UnitData?)tables.Buildings.Get(id);

    /// <summary>A unit, or else a spell.</summary>
    public static SquadData? GetCard(this DesignTables tables, int id) => tables.GetUnitData(id) ?? (SquadData?)tables.Spells.Get(id);

    /// <summary>The first level of a card.</summary>
    public static SquadData? GetCardDataByName(this DesignTables tables, string name) => tables.GetCard(CardNames.NameLevelToID(name, 1));

    public static int IDToCore(this DesignTables tables, int id) => tables.GetCard(id)?.m_CoreID ?? CardData.INVALID_ID;

    /// <summary>The tier from which players can get the card, or -1 if it is unobtainable.</summary>
    public static int GetPvPTier(this DesignTables tables, SquadData card) => tables.DropTables.GetCardTier(card.m_Name);

    public static T? GetNextLevelData<T>(this DesignTables tables, T card) where T : SquadData => tables.GetCard(card.m_UpgradesToID) as T;

    public static T GetMaxLevelData<T>(this DesignTables tables, T card) where T : SquadData
    {
        while (tables.GetNextLevelData(card) is { } next)
            card = next;
        return card;
    }

    /// <summary>The card level that a headquarters allows: advances while the current level requires a lower headquarters.</summary>
    public static int GetMaxLevelDataForHQLevel<T>(this DesignTables tables, T card, int hqLevel) where T : SquadData
    {
        while (tables.UnitLevelCosts.Get(card.m_Level)?.GetRequiredHQLevel(card.m_Rarity) < hqLevel
               && tables.GetNextLevelData(card) is { } next)
            card = next;
        return card.m_Level;
    }

    /// <summary>The row that a member of a custom squad fights with.</summary>
    public static SoldierData? GetData(this DesignTables tables, CustomSquadData member, int hqLevel)
    {
        if (member.Level >= 1)
            return tables.Soldiers.Get(CardNames.NameLevelToID(member.Unit, member.Level));
        if (tables.Soldiers.TryGet(CardNames.NameLevelToID(member.Unit, 1), out SoldierData? first))
            return tables.Soldiers.Get(CardNames.NameLevelToID(member.Unit, tables.GetMaxLevelDataForHQLevel(first, hqLevel)));

        tables.LogError($"[CustomSquadData] GetData() Can't find unit with ID {member.Unit} at level 1");
        return null;
    }

    public static DisplayRange GetRangeClass(this DesignTables tables, UnitData unit)
    {
        if (unit.m_DisplayRange == DisplayRange.Cone)
            return DisplayRange.Cone;

        bool soldier = unit.IsSoldier();
        int near = tables.Globals.GetInt(soldier ? UnitData.RANGE_SHORT_THRESHOLD : UnitData.RANGE_SHORT_THRESHOLD_BUILD);
        int average = tables.Globals.GetInt(soldier ? UnitData.RANGE_AVG_THRESHOLD : UnitData.RANGE_AVG_THRESHOLD_BUILD);
        return unit.m_AtkRng <= near ? DisplayRange.Short
            : unit.m_AtkRng <= average ? DisplayRange.Avg
            : DisplayRange.Long;
    }

    public static DisplaySpeed GetSpeedClass(this DesignTables tables, SoldierData soldier) =>
        soldier.m_Speed <= tables.Globals.GetInt(SoldierData.SPEED_SLOW_THRESHOLD) ? DisplaySpeed.Slow
        : soldier.m_Speed <= tables.Globals.GetInt(SoldierData.SPEED_AVG_THRESHOLD) ? DisplaySpeed.Avg
        : soldier.m_Speed <= tables.Globals.GetInt(SoldierData.SPEED_FAST_THRESHOLD) ? DisplaySpeed.Fast
        : DisplaySpeed.VeryFast;

    /// <summary>The cards of a rarity that a player can currently get, highest tiers first.</summary>
    public static List<SoldierData> GetAvailableSoldierDataByRarity(this DesignTables tables, Rarity rarity, Faction faction, int tier) =>
    [
        .. tables.Soldiers.GetValues()
            .Where(card => !card.m_Hidden && card.m_Level == 1 && card.m_Rarity == rarity && card.m_Faction == faction)
            .Select(card => (Card: card, Tier: tables.GetPvPTier(card)))
            .Where(found => found.Tier >= 1 && found.Tier <= tier)
            .OrderByDescending(found => found.Tier)
            .Select(found => found.Card),
    ];
}
