/*
 * Defines what the browser asks of a category and holds the formatting its subclasses share. The
 * scene takes Title and Find for the tab and the grid; the sheet panel then calls CountSteps and
 * Read for the chosen entry. Find runs before Read, and some chapters rely on that to remember the
 * side.
 */
namespace Ironvale.Game.Developer;

/// <summary>One category of the card browser: lists its entries and describes each.</summary>
internal abstract class Chapter
{
    protected static DesignTables Tables => DBManager.Tables;

    /// <summary>Text key of its name.</summary>
    public abstract string Title { get; }

    /// <summary>Text key of the unit in which entries are stepped: levels, tiers or days.</summary>
    public virtual string StepName => "Text_ENUM_Level";

    /// <summary>
    /// Steps run from here to FirstStep + CountSteps - 1.
    /// </summary>
    public virtual int FirstStep => 1;

    /// <summary>
    /// At 0 the sheet shows no rank buttons and Read gets rank 0.
    /// </summary>
    public virtual int HighestRank => 0;

    public abstract IEnumerable<Entry> Find(Faction side);

    public abstract int CountSteps(Entry entry);

    public abstract FactSheet Read(Entry entry, int step, int rank);

    /// <summary>Formats a number; large ones without decimals.</summary>
    protected static string Write(float number) =>
        MathF.Abs(number) < 100 && number != MathF.Truncate(number) ? $"{number:0.#}" : Util.FormatNumber((long)MathF.Round(number));

    /// <summary>
    /// Without a later value the difference is null and the result empty. Differences under 0.05
    /// are dropped, as they would round to 0. From 100 to 112.5 gives "+12.5"; a loss brings its
    /// own minus sign.
    /// </summary>
    protected static string Gain(float now, float? later)
    {
        if (later - now is { } more && MathF.Abs(more) >= .05f)
            return more > 0 ? "+" + Write(more) : Write(more);
        return "";
    }

    protected static string Write(MinMax range) => range.Min == range.Max ? Write(range.Max) : $"{Write(range.Min)} – {Write(range.Max)}";

    protected static string NameOf(CurrencyType currency) => LocUtil.LocalizeEnum(currency, CurrencyType.Gold, "Intel");

    /// <summary>
    /// The switch binds tighter than the plus, so the prefix goes before whichever name is picked.
    /// </summary>
    protected static string IconOf(CurrencyType currency) => "Icon_" + currency switch
    {
        CurrencyType.HardCurrency => "Diamonds",
        CurrencyType.Gold => "Intel",
        CurrencyType.Unit => "Credits",
        CurrencyType.Alliance => "PactIronvale",
        CurrencyType.PersistentEventCurrency => "Pennant",
        CurrencyType.EventCurrency01 => "Buoy",
        CurrencyType.EventCurrency02 => "Cog",
        >= CurrencyType.EventCurrency03 => "Lantern",
        _ => currency.ToString(),
    };

    protected static Figure Price(CurrencyType currency, long amount) => new(IconOf(currency), NameOf(currency), Write(amount));

    /// <summary>The id of a card at a level.</summary>
    protected static int IdOf(Entry entry, int level) => CardNames.NameLevelToID(entry.ID, level);

    /// <summary>
    /// Counts up from level 1 until an id is missing, so a gap ends the count. With rows for levels
    /// 1 to 10 it stops at 11 and returns 10.
    /// </summary>
    protected static int CountLevels<T>(DataBase<T, int> cards, Entry entry) where T : CardData, new()
    {
        int levels = 0;
        while (cards.Contains(IdOf(entry, levels + 1)))
            levels++;
        return levels;
    }

    /// <summary>The cost of a card's next level; empty at the maximum level.</summary>
    protected static FigureGroup NextLevel(SquadData card)
    {
        string title = LocUtil.Localize("Text_Building_NextLevel");
        // An empty group is skipped by the sheet together with its heading.
        if (Tables.GetNextLevelData(card) == null || Tables.UnitLevelCosts.Get(card.m_Level + 1) is not { } cost)
            return new FigureGroup(title, []);
        // The cost row belongs to the next level; its arrays are indexed by the rarity's number.
        int rarity = (int)card.m_Rarity;
        return new FigureGroup(title,
        [
            new Figure("Icon_Units", LocUtil.Localize("Text_ENUM_Cards"), Write(cost.m_CardCost[rarity])),
            Price(CurrencyType.Unit, cost.m_ArdelCost[rarity]),
            new Figure("Icon_Base", LocUtil.Localize("Text_UI_HQ"), Write(cost.m_RequiredHQLevel[rarity])),
        ]);
    }

    protected static string Join(IEnumerable<StatLine> stats) => string.Join(", ", stats.Select(static line => $"{line.Name} {line.Value}"));
}
