namespace Ironvale.Server;

/// <summary>
/// Handles lockers with a finite stock: every draw removes a prize, the best one is granted when the rest are gone, and then the locker
/// can be refilled.
/// </summary>
internal sealed class Lockers(DesignTables tables, Loot loot, EventScores events)
{
    [Handles(Routes.BUYOUT_GET_LIST)]
    public object List(Request request)
    {
        tables.Calendar.MoveOn(UnixTime.ToDate(request.Now));
        return new
        {
            gacha_list =
                from row in tables.BuyoutGachas.GetValues()
                where row.Enabled && row.IsActive(UnixTime.ToDate(request.Now))
                let locker = request.Player.Belongings.Lockers.GetValueOrDefault(row.InstanceID)
                select new
                {
                    id = row.ID,
                    instid = row.InstanceID,
                    reset_cnt = locker?.Refills ?? 0,
                    start = UnixTime.ToSeconds(row.StartDateTime),
                    end = UnixTime.ToSeconds(row.EndDateTime),
                    buyouts = DescribeDrawn(locker),
                },
        };
    }

    [Handles(Routes.BUYOUT_OPEN)]
    public object Open(Request request)
    {
        var drops = new LockerDrops(request, loot, tables, events);
        int wished = request.Body.Int("qty");
        if (Find(request) is not var (row, table, locker))
            return Describe(request, null, drops);

        int left = table.GetTotalStock(row.Faction, true)
            - table.Get().Where(drop => drop.RollType != BuyoutRollType.BuyoutFinalItem).Sum(drop => locker.Drawn.GetValueOrDefault(drop.ID));
        int count = Math.Clamp(wished, 0, Math.Max(0, left));
        if (Pay(request.Player, row, row.GetRollCurrencyType(), (long)count * row.RollcostValue))
        {
            for (int i = 0; i < count && BuyoutRoller.Draw(table, row.Faction, locker.Drawn, Dice.Shared) is { } drop; i++)
                Take(drop, row, locker, drops);
        }

        return Describe(request, locker, drops);
    }

    [Handles(Routes.BUYOUT_CLAIM_FINAL)]
    public object ClaimFinal(Request request)
    {
        var drops = new LockerDrops(request, loot, tables, events);
        if (Find(request) is not var (row, table, locker))
            return Describe(request, null, drops);

        if (table.GetFinalItem(row.Faction) is { } best
            && !locker.Drawn.ContainsKey(best.ID)
            && BuyoutRoller.Draw(table, row.Faction, locker.Drawn, Dice.Shared) == null)
            Take(best, row, locker, drops);
        return Describe(request, locker, drops);
    }

    [Handles(Routes.BUYOUT_RESET)]
    public object Refill(Request request)
    {
        if (Find(request) is var (row, table, locker)
            && table.GetFinalItem(row.Faction) is { } best
            && locker.Drawn.ContainsKey(best.ID)
            && Pay(request.Player, row, row.GetResetCurrencyType(), row.ResetCostValue))
        {
            locker.Drawn.Clear();
            locker.Refills++;
        }

        return new { gachaid = request.Body.Text("gachaid"), cur = request.Player.Wallet.Amounts };
    }

    private static void Take(BuyoutDropData drop, BuyoutGachaData row, Locker locker, LockerDrops drops)
    {
        locker.Drawn[drop.ID] = locker.Drawn.GetValueOrDefault(drop.ID) + 1;
        drops.Give(drop, row.Faction);
    }

    private static object DescribeDrawn(Locker? locker) =>
        (locker?.Drawn ?? []).Select(drawn => new { buyout_id = drawn.Key, roll = drawn.Value });

    private static object Describe(Request request, Locker? locker, LockerDrops drops) => new
    {
        buyout_item = new
        {
            cards = drops.Cards.Select(card => new { quantity = card.Value, coreid = card.Key }),
            items = drops.Items.Select(item => new { quantity = item.Value, id = item.Key }),
            cur_added = drops.Added,
            cargo_items = drops.Crates,
            cur = request.Player.Wallet.Amounts,
            gachaid = request.Body.Text("gachaid"),
            buyouts = DescribeDrawn(locker),
        },
    };

    private static bool Pay(Player player, BuyoutGachaData row, CurrencyType currency, long price)
    {
        FactionCurrency from = Currencies.ConvertCurrency(currency, player.Faction);
        if (from == FactionCurrency.None || player.Wallet[from] < price)
            return false;

        player.Wallet.Change(from, -price, row.ID);
        return true;
    }

    /// <summary>Finds a currently open locker and the player's draws from it.</summary>
    private (BuyoutGachaData Row, BuyoutDropTableData Table, Locker Locker)? Find(Request request)
    {
        DateTime now = UnixTime.ToDate(request.Now);
        tables.Calendar.MoveOn(now);
        if (!tables.BuyoutGachas.TryGet(request.Body.Text("gachaid"), out BuyoutGachaData? row)
            || !row.Enabled || !row.IsActive(now)
            || !tables.BuyoutDropTables.TryGet(row.BuyoutDropTableCoreID, out BuyoutDropTableData? table))
            return null;

        SortedDictionary<string, Locker> lockers = request.Player.Belongings.Lockers;
        if (!lockers.TryGetValue(row.InstanceID, out Locker? locker))
            lockers.Add(row.InstanceID, locker = new Locker());
        return (row, table, locker);
    }
}
