namespace Ironvale.Game.Developer;

/// <summary>One kind of rows of the design: which there are, and what each says.</summary>
internal abstract class Chapter
{
    protected static DesignTables Tables => DBManager.Tables;

    /// <summary>Key of its name.</summary>
    public abstract string Title { get; }

    /// <summary>Key of what its entries are stepped through: levels, tiers, days.</summary>
    public virtual string StepName => "Text_ENUM_Level";

    public virtual int FirstStep => 1;

    public virtual int HighestRank => 0;

    public abstract IEnumerable<Entry> Find(Faction side);

    public abstract int CountSteps(Entry entry);

    public abstract FactSheet Read(Entry entry, int step, int rank);

    /// <summary>Numbers as players read them; large ones without digits behind the point.</summary>
    protected static string Write(float number) =>
        MathF.Abs(number) < 100 && number != MathF.Truncate(number) ? $"{number:0.#}" : Util.FormatNumber((long)MathF.Round(number));

    protected static string Gain(float now, float? later) => later - now is { } more && MathF.Abs(more) >= .05f ? (more > 0 ? "+" : "") + Write(more) : "";

    protected static string Write(MinMax range) => range.Min == range.Max ? Write(range.Max) : $"{Write(range.Min)} – {Write(range.Max)}";

    protected static string NameOf(CurrencyType currency) => LocUtil.LocalizeEnum(currency, CurrencyType.Gold, "Intel");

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

    /// <summary>The level of a card that a step stands for.</summary>
    protected static int IdOf(Entry entry, int level) => CardNames.NameLevelToID(entry.ID, level);

    protected static int CountLevels<T>(DataBase<T, int> cards, Entry entry) where T : CardData, new()
    {
        int levels = 0;
        while (cards.Contains(IdOf(entry, levels + 1)))
            levels++;
        return levels;
    }

    /// <summary>What the next level of a card takes; nothing at the highest.</summary>
    protected static FigureGroup NextLevel(SquadData card)
    {
        string title = LocUtil.Localize("Text_Building_NextLevel");
        if (Tables.GetNextLevelData(card) == null || Tables.UnitLevelCosts.Get(card.m_Level + 1) is not { } cost)
            return new FigureGroup(title, []);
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
