/*
 * Computes how little and how much a drop table can give, without rolling it. The public methods
 * differ in the predicate that says which rows count; Calculate hands it to a new Walk, which
 * descends through nested tables and adds up the ranges. The methods that return dictionaries do
 * one walk per key and pass the ranges through Always. Those keyed by name first collect their
 * keys with Named.
 */
namespace Ironvale.Rules;

/// <summary>Computes the minimum and maximum that a drop table can give. Guaranteed rows count once, random rows once per roll.</summary>
public static class DropRanges
{
    /// <summary>
    /// Only these grades can appear in the result of CalculateCargoGradesMinMax.
    /// </summary>
    private static readonly CargoGrade[] s_BattleCrates =
        [CargoGrade.Bronze, CargoGrade.Silver, CargoGrade.Gold, CargoGrade.Titanium, CargoGrade.Platinum];

    private static readonly Rarity[] s_Rarities = [Rarity.Common, Rarity.Rare, Rarity.Epic, Rarity.Legendary];

    /// <summary>
    /// Tests only the currency type, which DropData sets from the item name when it is loaded.
    /// </summary>
    public static MinMax CalculateCurrencyMinMax(this DesignTables tables, DropTableData table, CurrencyType currency, Faction faction, int tier) =>
        Calculate(tables, table, row => row.CurrencyType == currency, faction, tier);

    public static MinMax CalculateItemMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Calculate(tables, table, row => row.ItemType == DropItemType.Item, faction, tier);

    /// <summary>
    /// The type is tested first, so that only item names are looked up and reported as missing.
    /// </summary>
    public static MinMax CalculateItemRarityMinMax(this DesignTables tables, DropTableData table, Rarity rarity, Faction faction, int tier) =>
        Calculate(tables, table, row => row.ItemType == DropItemType.Item && ItemRarity(tables, row.ItemName) == rarity, faction, tier);

    public static MinMax CalculateCardMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Calculate(tables, table, row => row.ItemType == DropItemType.Card, faction, tier);

    public static MinMax CalculateCardRarityMinMax(this DesignTables tables, DropTableData table, Rarity rarity, Faction faction, int tier) =>
        Calculate(tables, table, row => row.ItemType == DropItemType.Card && CardRarity(tables, row.ItemName) == rarity, faction, tier);

    /// <summary>
    /// Range takes a count, so this covers the values from 0 up to, but without, Last.
    /// </summary>
    public static Dictionary<CurrencyType, MinMax> CalculateCurrenciesMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(Enumerable.Range(0, (int)CurrencyType.Last).Select(i => (CurrencyType)i),
            currency => tables.CalculateCurrencyMinMax(table, currency, faction, tier));

    /// <summary>
    /// A card can be in several rows and nested tables; its range covers all of them together.
    /// </summary>
    public static Dictionary<string, MinMax> CalculateCardIDsMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(Named(tables, table, DropItemType.Card, faction, tier),
            name => Calculate(tables, table, row => row.ItemType == DropItemType.Card && row.ItemName == name, faction, tier));

    /// <summary>
    /// Each rarity is a walk of its own, so a card that doesn't exist is logged again for each.
    /// </summary>
    public static Dictionary<Rarity, MinMax> CalculateCardRaritiesMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(s_Rarities, rarity => tables.CalculateCardRarityMinMax(table, rarity, faction, tier));

    public static Dictionary<string, MinMax> CalculateItemIDsMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(Named(tables, table, DropItemType.Item, faction, tier),
            id => Calculate(tables, table, row => row.ItemType == DropItemType.Item && row.ItemName == id, faction, tier));

    public static Dictionary<Rarity, MinMax> CalculateItemRaritiesMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(s_Rarities, rarity => tables.CalculateItemRarityMinMax(table, rarity, faction, tier));

    /// <summary>
    /// Crates are matched by the name of the enum member, so renaming a CargoGrade without its
    /// crate id loses the match.
    /// </summary>
    public static Dictionary<CargoGrade, MinMax> CalculateCargoGradesMinMax(this DesignTables tables, DropTableData table, Faction faction, int tier) =>
        Always(s_BattleCrates,
            grade => Calculate(tables, table, row => row.ItemType == DropItemType.Cargo && row.ItemName == grade.ToString(), faction, tier));

    /// <summary>The range of all rows that a predicate accepts.</summary>
    public static MinMax Calculate(DesignTables tables, DropTableData table, Predicate<DropData> accepts, Faction faction, int tier) =>
        new Walk(tables, accepts, faction, tier).Range(table, 1, 1);

    /// <summary>Keeps only what a table is guaranteed to give.</summary>
    private static Dictionary<TKey, MinMax> Always<TKey>(IEnumerable<TKey> keys, Func<TKey, MinMax> range) where TKey : notnull => keys
        .Select(key => (Key: key, Range: range(key)))
        .Where(found => found.Range is { Min: not 0, Max: not 0 })
        .ToDictionary(found => found.Key, found => found.Range);

    /// <summary>The names of all drops of a kind in a table and its nested tables.</summary>
    private static HashSet<string> Named(DesignTables tables, DropTableData table, DropItemType kind, Faction faction, int tier)
    {
        // The walk is used only to visit the rows; its range is discarded. A set is needed because
        // names can repeat, and each may become a dictionary key only once.
        var names = new HashSet<string>();
        Calculate(tables, table, row =>
        {
            if (row.ItemType == kind)
                names.Add(row.ItemName);
            // Accepting nothing makes the walk go on into nested tables, since it doesn't descend
            // into an accepted row.
            return false;
        }, faction, tier);
        return names;
    }

    /// <summary>
    /// Null equals no rarity that is asked for, so a row with an unknown card counts as 0 after the
    /// error is logged.
    /// </summary>
    private static Rarity? CardRarity(DesignTables tables, string name)
    {
        Rarity? rarity = tables.GetCardDataByName(name)?.m_Rarity;
        if (rarity == null)
            tables.LogError($"CardRarityFilter.Filter() Card {name} doesn't exist");
        return rarity;
    }

    /// <summary>
    /// As with cards, an unknown item is logged and matches no rarity.
    /// </summary>
    private static Rarity? ItemRarity(DesignTables tables, string id)
    {
        Rarity? rarity = tables.Items.Get(id)?.Rarity;
        if (rarity == null)
            tables.LogError($"ItemRarityFilter.Filter() Card {id} doesn't exist");
        return rarity;
    }

    /// <summary>
    /// One traversal for a fixed predicate, faction and tier. Range and RangeOf call each other,
    /// one level deeper for each nested table.
    /// </summary>
    private sealed class Walk(DesignTables tables, Predicate<DropData> accepts, Faction faction, int tier)
    {
        /// <summary>
        /// The tables from the outermost to the current one, kept to detect loops.
        /// </summary>
        private readonly Stack<DropTableData> m_Path = [];

        /// <summary>
        /// The rolls apply only to random rows. With 2 to 4 rolls, a guaranteed 5 and random rows
        /// of 1-3 and 2-6, the least is 5 + 1 * 2 = 7 and the most is 5 + 6 * 4 = 29.
        /// </summary>
        public MinMax Range(DropTableData table, int leastRolls, int mostRolls)
        {
            int least = 0, most = 0, leastPick = int.MaxValue, mostPick = 0;
            m_Path.Push(table);
            foreach (DropData row in table.List)
            {
                if (!row.AppliesTo(faction, tier))
                    continue;

                MinMax range = RangeOf(row);
                if (row.RollType == DropRollType.Guaranteed)
                {
                    least += range.Min;
                    most += range.Max;
                }
                else if (row.RollType == DropRollType.Random)
                {
                    // A random row that doesn't count has the range 0 to 0 and pulls the least
                    // pick down to 0, because each roll might draw it. Always then drops the key
                    // unless guaranteed rows give some.
                    leastPick = Math.Min(leastPick, range.Min);
                    mostPick = Math.Max(mostPick, range.Max);
                }
            }

            // Popping lets the same table be nested in several rows side by side without being
            // taken for a loop.
            m_Path.Pop();
            // MaxValue means that no random row applied; multiplying it by the rolls would
            // overflow.
            if (leastPick != int.MaxValue)
                least += leastPick * leastRolls;
            return new MinMax(least, most + mostPick * mostRolls);
        }

        private MinMax RangeOf(DropData row)
        {
            // An accepted row counts with its own quantity, even if it names a table.
            if (accepts(row))
                return new MinMax(row.m_ItemQuantityMin, row.ItemQuantityMax);
            // Other kinds that aren't accepted count as 0. That includes crates, whose contents
            // are not walked.
            if (row.ItemType != DropItemType.DropTable || !tables.DropTables.TryGet(row.ItemName, out DropTableData? nested))
                return default;
            // The quantity of a table row is how often the nested table is rolled, so it is passed
            // on as the range of rolls.
            if (!m_Path.Contains(nested))
                return Range(nested, row.m_ItemQuantityMin, row.ItemQuantityMax);

            // The repeated table counts as 0 here, which ends the recursion and keeps the rest of
            // the range.
            tables.LogError($"Drop table {nested.CoreID} contains itself");
            return default;
        }
    }
}
