namespace Ironvale.Bench.Play;

/// <summary>What the scripted player has, by the server's record.</summary>
internal sealed class Standing(DesignTables tables, Player player, long now)
{
    private const int TALENT_RANK = 2, FIGHTS_AHEAD = 4;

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

    /// <summary>The share of the building time that the headquarters allows, which stands for the effort as levels don't.</summary>
    public double ShareBuilt
    {
        get
        {
            Dictionary<(string, int), float> allowed = AllowedRows.Where(static row => !row.IsHQ())
                .ToDictionary(static row => (row.m_Name, row.m_Level), static row => row.m_BuildTime);
            return m_Home.Placed.Where(static row => !row.IsHQ()).Sum(row => Enumerable.Range(1, row.m_Level).Sum(level => allowed[(row.m_Name, level)]))
                / allowed.Sum(row => row.Value * tables.BuildingRestrictions.GetLimit(row.Key.Item1, Headquarters));
        }
    }

    public long this[CurrencyType currency] => player.Wallet[Currencies.ConvertCurrency(currency, player.Faction)];

    /// <summary>The Metal that the player keeps for drying out everybody before each of the next fights.</summary>
    public int MetalReserve => FIGHTS_AHEAD * Favourites.OfType<SoldierData>().Sum(static card => card.m_HealCost);

    /// <summary>What isn't saved for the next headquarters.</summary>
    public long GetSpare(CurrencyType currency)
    {
        BuildingData? next = tables.GetNextLevelData(m_Home.InForce.First(static site => site.Row.IsHQ()).Row);
        int saved = currency == CurrencyType.Oil ? next?.m_CostResourceOil ?? 0 : currency == CurrencyType.Gold ? next?.m_CostResourceIntel ?? 0 : 0;
        return Math.Max(0, this[currency] - saved);
    }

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

    /// <summary>How much the player lacks for the cheapest thing that waits for this currency, if nothing at all can be built, raised or dried out.</summary>
    public long GetLack(CurrencyType currency) => currency switch
    {
        CurrencyType.Oil => GetLack(currency, static row => row.m_CostResourceOil),
        CurrencyType.Gold => GetLack(currency, static row => row.m_CostResourceIntel),
        CurrencyType.Unit => GetLack(currency, Cards.Select(card => GetLevelPrice(card) ?? 0)),
        CurrencyType.Metal => GetLack(currency, Favourites.OfType<SoldierData>().Where(IsSoaked).Select(static card => card.m_HealCost)),
        _ => 0,
    };

    public bool IsSoaked(SoldierData card) => player.Belongings.Cards[card.m_Name].IsInjured(tables, card.m_Name, now);

    /// <summary>
    /// Everything that is something new when it comes for the first time: cards, kinds of buildings, camps, talents and event prizes, which are the end
    /// of a track and the last piece of a locker.
    /// </summary>
    public IEnumerable<string> ListTreasures(Transaction data) =>
    [
        .. Cards.Select(static card => card.m_Name),
        .. m_Home.Placed.Select(static row => row.m_Name).Distinct(),
        .. Camps.Where(map => player.Owns(map.m_CompleteID)).Select(static map => map.m_ID),
        .. Cards.Where(card => player.Belongings.Cards[card.m_Name].Rank >= TALENT_RANK).Select(static card => $"talent of {card.m_Name}"),
        .. tables.ProgressionComponents.GetValues().Where(track => GetBest(data, track) >= GetEnd(track)).Select(static track => track.ID),
        .. player.Belongings.Lockers.Where(locker => locker.Value.Refills > 0 || locker.Value.Drawn.Keys.Any(IsLastPiece)).Select(static locker => locker.Key),
    ];

    private long GetLack(CurrencyType currency, Func<BuildingData, int> getPrice)
    {
        BuildingData[] rows = [.. BuildOrder.ListJobs(this).Select(static job => job.Row)];
        return rows.Any(CanPay) ? 0 : GetLack(currency, rows.Select(getPrice));
    }

    private long GetLack(CurrencyType currency, IEnumerable<int> prices) =>
        Math.Max(0, prices.Where(static price => price > 0).Select(price => price - this[currency]).DefaultIfEmpty().Min());

    /// <summary>The player's points in the best run of a track.</summary>
    private long GetBest(Transaction data, ProgressionComponent track) =>
        data.First<long?>("select max(points) from event_score where userid = @UserId and track = @ID", new { player.UserId, track.ID }) ?? 0;

    private long GetEnd(ProgressionComponent track) =>
        tables.ProgressionRewards.ByProgressionComponentID(track.ID).Max(static step => step.PointsRequired);

    private static bool IsLastPiece(string drop) => drop.EndsWith("_Final", StringComparison.Ordinal);
}
