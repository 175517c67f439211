using System.Globalization;

namespace Ironvale.Rules;

/// <summary>Names one of the bases that simulated players live in. The same design data always gives the same layout and garrison.</summary>
public readonly record struct GeneratedBase(Faction Faction, int HqLevel, int Variant)
{
    public const int LOWEST_HQ = 2, VARIANTS = BaseStyle.COUNT;

    private const string PREFIX = "Rival_";
    private const int MOST_LEVELS_DOWN = 2;
    private const double LEAST_MISSING = 0.055, MOST_MISSING = 0.16;

    public static IEnumerable<GeneratedBase> All =>
        from level in Enumerable.Range(LOWEST_HQ, BuildingRestriction.MAX_HQ - LOWEST_HQ + 1)
        from faction in (Faction[])[Faction.Skarn, Faction.Brask]
        from variant in Enumerable.Range(0, VARIANTS)
        select new GeneratedBase(faction, level, variant);

    /// <summary>For example "Rival_B07_2". As in the ids of camps, the letter is that of the attacker.</summary>
    public string Name => string.Create(CultureInfo.InvariantCulture, $"{PREFIX}{(Faction == Faction.Skarn ? 'B' : 'S')}{HqLevel:00}_{Variant}");

    public static GeneratedBase? Find(string name) => All.Cast<GeneratedBase?>().FirstOrDefault(known => known!.Value.Name == name);

    public BasePlan Plan(DesignTables tables)
    {
        var dice = new Random(NameId.Of(Name));
        var stock = new BaseStock(tables, Faction, HqLevel, _ => dice.Next(MOST_LEVELS_DOWN + 1));
        stock.Thin(double.Lerp(LEAST_MISSING, MOST_MISSING, dice.NextDouble()), dice);
        return BasePlanner.Plan(tables, stock, Variant, dice);
    }

    /// <summary>The card for the hero post, whether or not the base has one.</summary>
    public SoldierData? GetHero(DesignTables tables) =>
        Pick(TypicalPlayer.GetCards(tables, Faction, HqLevel).OfType<SoldierData>().Where(card => card.IsLeader()));

    /// <summary>The card for the helipad; players who have built one have also found a flyer.</summary>
    public SoldierData? GetAirUnit(DesignTables tables) => Pick(
        TypicalPlayer.GetCards(tables, Faction, HqLevel, tier: int.MaxValue).OfType<SoldierData>().Where(card => card.m_MoveType == MoveType.Air));

    private SoldierData? Pick(IEnumerable<SoldierData> cards) =>
        cards.ToArray() is { Length: > 0 } known ? known[(HqLevel + Variant) % known.Length] : null;
}
