using System.Text.Json;

namespace Ironvale.Bench.Play;

/// <summary>What the scripted player has, by the server's record.</summary>
internal sealed class Standing(DesignTables tables, Player player, long now)
{
    private const int TALENT_RANK = 2;

    private readonly Home m_Home = new(tables, player.Played);

    public DesignTables Tables => tables;

    public Player Player => player;

    public int Headquarters => m_Home.HqLevel;

    public int Radar => m_Home.GetRadarLevel(now);

    public IEnumerable<(int Id, Building Building, BuildingData Row)> Buildings => m_Home.All;

    public IEnumerable<SquadData> Cards =>
        from owned in player.Belongings.Cards
        let card = tables.GetCard(CardNames.NameLevelToID(owned.Key, owned.Value.Level))
        where card?.m_Faction == player.Faction
        select card;

    /// <summary>The cards of a full squad for a battle on land.</summary>
    public SquadData[] Favourites => Squad.Choose(Cards, MovementElement.Land, PreBattleManager.MAX_EQUIPPED_UNITS, PreBattleManager.MAX_EQUIPPED_SPELLS);

    /// <summary>The player's camps, in their order. They belong to the other side.</summary>
    public IEnumerable<PveMapData> Camps => tables.PveMaps.GetValues()
        .Where(map => map.m_Type == PveMapType.Campaign && map.m_Faction != player.Faction).OrderBy(static map => map.m_CompleteID);

    public bool AwaitsRadar => Camps.FirstOrDefault(map => !player.Owns(map.m_CompleteID)) is { } next && !IsOnMap(next);

    /// <summary>All rows that the headquarters allows.</summary>
    public IEnumerable<BuildingData> AllowedRows =>
        tables.Buildings.GetValues().Where(row => row.m_Faction == player.Faction && !row.m_Hidden && row.m_HQUnlockReq <= Headquarters);

    /// <summary>The share of all levels allowed by the headquarters that stand.</summary>
    public double ShareBuilt =>
        (double)m_Home.Placed.Where(static row => !row.IsHQ()).Sum(static row => row.m_Level)
        / AllowedRows.Where(static row => !row.IsHQ()).Sum(row => tables.BuildingRestrictions.GetLimit(row.m_Name, Headquarters));

    public long this[CurrencyType currency] => player.Wallet[Currencies.ConvertCurrency(currency, player.Faction)];

    public long GetCapacity(CurrencyType currency) => m_Home.GetCapacity(currency);

    public bool IsOnMap(PveMapData camp) => tables.MapNodes.Get(camp.m_NodeID)?.m_AreaRadarLvl <= Radar;

    public bool AllowsAnother(BuildingData row) => m_Home.AllowsAnother(row);

    public bool CanPay(BuildingData row) => this[CurrencyType.Oil] >= row.m_CostResourceOil && this[CurrencyType.Gold] >= row.m_CostResourceIntel;

    /// <summary>The price of the card's next level; null while there is none, or cards or headquarters don't suffice.</summary>
    public int? GetLevelPrice(SquadData card) =>
        tables.GetNextLevelData(card) is { } next && tables.UnitLevelCosts.TryGet(next.m_Level, out UnitLevelCost? cost)
            && (int)next.m_Rarity is var rarity && cost.m_RequiredHQLevel[rarity] <= Headquarters
            && cost.m_CardCost[rarity] <= player.Belongings.Cards[card.m_Name].Spare
            ? cost.m_ArdelCost[rarity]
            : null;

    /// <summary>
    /// How much the player needs for the cheapest thing that waits for this currency: a building, a card or dry boots. Negative if there is enough, 0 if
    /// nothing waits.
    /// </summary>
    public long GetLack(CurrencyType currency) => currency switch
    {
        CurrencyType.Oil => GetLack(currency, BuildOrder.ListJobs(this).Select(static job => (long)job.Row.m_CostResourceOil)),
        CurrencyType.Gold => GetLack(currency, BuildOrder.ListJobs(this).Select(static job => (long)job.Row.m_CostResourceIntel)),
        CurrencyType.Unit => GetLack(currency, Cards.Select(card => (long)(GetLevelPrice(card) ?? 0))),
        CurrencyType.Metal => GetLack(currency, [Favourites.OfType<SoldierData>().Where(IsSoaked).Sum(static card => (long)card.m_HealCost)]),
        _ => 0,
    };

    public bool IsSoaked(SoldierData card) => player.Belongings.Cards[card.m_Name].IsInjured(tables, card.m_Name, now);

    /// <summary>
    /// Everything that is something new when it comes for the first time: cards, kinds of buildings, camps, talents and event prizes, which are the end
    /// of a track, a place on a board and the last piece of a locker.
    /// </summary>
    public IEnumerable<string> ListTreasures(Transaction data) =>
    [
        .. Cards.Select(static card => card.m_Name),
        .. m_Home.Placed.Select(static row => row.m_Name).Distinct(),
        .. Camps.Where(map => player.Owns(map.m_CompleteID)).Select(static map => map.m_ID),
        .. Cards.Where(card => player.Belongings.Cards[card.m_Name].Rank >= TALENT_RANK).Select(static card => $"talent of {card.m_Name}"),
        .. data.All<string>("select claimed from event_score where userid = @UserId and claimed is not null", new { player.UserId })
            .SelectMany(static claimed => JsonSerializer.Deserialize<string[]>(claimed)!).Where(IsPrize),
        .. player.Belongings.Lockers.Where(locker => locker.Value.Refills > 0 || locker.Value.Drawn.Keys.Any(IsLastPiece)).Select(static locker => locker.Key),
    ];

    private long GetLack(CurrencyType currency, IEnumerable<long> prices) =>
        prices.Where(static price => price > 0).Select(price => price - this[currency]).DefaultIfEmpty().Min();

    private bool IsPrize(string reward) => tables.LeaderboardComponents.Contains(reward)
        || tables.ProgressionRewards.Get(reward) is { } step
            && tables.ProgressionRewards.ByProgressionComponentID(step.ProgressionComponentID).Max(static other => other.PointsRequired) == step.PointsRequired;

    private static bool IsLastPiece(string drop) => drop.EndsWith("_Final", StringComparison.Ordinal);
}
