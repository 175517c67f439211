namespace Ironvale.Rules;

/// <summary>
/// The abilities and spells of a card at a rank: those of its own row, then each rank's unlocks, which may replace earlier ones.
/// </summary>
public static class RankUnlocks
{
    /// <summary>Fills the list with the card ids of the abilities.</summary>
    public static void GetAbilities(this DesignTables tables, SquadData card, int rank, List<int> abilities)
    {
        StartWith(card.m_AbilityIDs, abilities);
        for (int r = RankupData.MIN_RANK; r <= rank; r++)
        {
            foreach (int unlock in Unlocks(tables, card, r))
            {
                if (AtLevel(tables.Abilities, unlock, card.m_Level) is { } ability)
                    Take(abilities, ability.m_ID, ability.m_ReplaceAbilityID);
            }
        }
    }

    /// <summary>Fills the list with the card ids of the spells.</summary>
    public static void GetSpells(this DesignTables tables, SoldierData card, int rank, List<int> spells)
    {
        StartWith(card.m_SpellIDs, spells);
        for (int r = RankupData.MIN_RANK; r <= rank; r++)
        {
            foreach (int unlock in Unlocks(tables, card, r))
            {
                if (AtLevel(tables.Spells, unlock, card.m_Level) is { } spell)
                    Take(spells, spell.m_ID, spell.m_ReplaceSpellID);
            }
        }
    }

    /// <summary>Every ability that the card has or gets at a later level, each with the level at which it first appears.</summary>
    public static List<UnitContentLevel> GetAllAbilities(this DesignTables tables, SquadData card) =>
        CollectContents(tables, card, row => row.m_AbilityIDs, tables.Abilities);

    /// <summary>The same for the spells of a hero.</summary>
    public static List<UnitContentLevel> GetAllSpells(this DesignTables tables, SoldierData card) =>
        CollectContents(tables, card, row => row.m_SpellIDs, tables.Spells);

    /// <summary>The first ability that a rank unlocks at a card's level, or else its first spell.</summary>
    public static CardData? GetUnlock(this DesignTables tables, RankupData rank, int level)
    {
        List<AbilityData> abilities = [];
        List<SpellData> spells = [];
        if (tables.TryGetUnlockAbilityData(rank, level, abilities))
            return abilities[0];
        return tables.TryGetUnlockSpellData(rank, level, spells) ? spells[0] : null;
    }

    /// <summary>Fills the list with the abilities that a rank unlocks, each at the highest level that a card of this level has.</summary>
    public static bool TryGetUnlockAbilityData(this DesignTables tables, RankupData rank, int level, List<AbilityData> abilities) =>
        FillUnlocks(tables.Abilities, rank, level, abilities);

    /// <summary>The same for spells.</summary>
    public static bool TryGetUnlockSpellData(this DesignTables tables, RankupData rank, int level, List<SpellData> spells) =>
        FillUnlocks(tables.Spells, rank, level, spells);

    private static bool FillUnlocks<T>(DataBase<T, int> table, RankupData rank, int level, List<T> unlocks) where T : CardData, new()
    {
        unlocks.Clear();
        unlocks.AddRange(rank.m_UnlockIDs.Select(id => AtLevel(table, id, level)).OfType<T>());
        return unlocks.Count > 0;
    }

    private static void StartWith(int[] slots, List<int> list)
    {
        list.Clear();
        foreach (int id in slots)
        {
            if (id != CardData.INVALID_ID)
                list.Add(id);
        }
    }

    private static List<int> Unlocks(DesignTables tables, SquadData card, int rank) =>
        tables.Rankups.Get(card.m_Name, rank)?.m_UnlockIDs ?? s_NoUnlocks;

    private static readonly List<int> s_NoUnlocks = [];

    /// <summary>The highest level of an unlock that does not exceed the card's level.</summary>
    private static T? AtLevel<T>(DataBase<T, int> table, int firstLevelId, int level) where T : CardData, new()
    {
        T? best = null;
        for (T? row = table.Get(firstLevelId); row != null && row.m_Level <= level; row = table.Get(row.m_UpgradesToID))
            best = row;
        return best;
    }

    private static void Take(List<int> list, int id, int replaced)
    {
        list.Add(id);
        if (replaced != 0)
            list.Remove(replaced);
    }

    private static List<UnitContentLevel> CollectContents<TCard, TContent>(
        DesignTables tables, TCard card, Func<TCard, int[]> slots, DataBase<TContent, int> table)
        where TCard : SquadData
        where TContent : CardData, new()
    {
        var contents = new List<UnitContentLevel>();
        for (TCard? row = card; row != null; row = tables.GetNextLevelData(row))
        {
            foreach (int id in slots(row))
            {
                if (id == CardData.INVALID_ID)
                    continue;
                if (!table.TryGet(id, out TContent? content))
                    tables.LogError($"ability of id {id} not found");
                else if (!contents.Exists(known => known.CoreId == content.m_CoreID))
                    contents.Add(new UnitContentLevel(id, row.m_Level, content.m_CoreID));
            }
        }

        return contents;
    }
}
