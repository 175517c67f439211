/*
 * Each request looks up the open locker through Find, changes the player's Locker and answers with
 * the resulting state. Open pays for draws and takes them one by one, ClaimFinal grants the last
 * prize for free once FindFinalPrize allows it, and Refill empties the record of draws for a
 * price. Draws are stored per instance id, so a new instance of the same locker starts full.
 * LockerMail later removes the records of instances that are over.
 */
namespace Ironvale.Server;

/// <summary>
/// Handles lockers with a finite stock: every draw removes a prize, the best one is granted when the rest are gone, and then the locker
/// can be refilled.
/// </summary>
internal sealed class Lockers(DesignTables tables, Loot loot)
{
    [Handles(Routes.BUYOUT_GET_LIST)]
    public GetBuyoutGachaListResponse List(Request request)
    {
        // Moved on before the rows are read, because their instance and dates are compared with
        // the current time below.
        tables.Calendar.MoveOn(UnixTime.ToDate(request.Now));
        return new GetBuyoutGachaListResponse
        {
            gacha_list =
            [
                .. from row in tables.BuyoutGachas.GetValues()
                   where row.Enabled && row.IsActive(UnixTime.ToDate(request.Now))
                   let locker = request.Player.Belongings.Lockers.GetValueOrDefault(row.InstanceID)
                   select new GachaData
                   {
                       id = row.ID,
                       instid = row.InstanceID,
                       reset_cnt = locker?.Refills ?? 0,
                       start = UnixTime.ToSeconds(row.StartDateTime),
                       end = UnixTime.ToSeconds(row.EndDateTime),
                       buyouts = DescribeDrawn(locker),
                   },
            ],
        };
    }

    [Handles(Routes.BUYOUT_OPEN)]
    public BuyoutOpenResponse Open(Request request, BuyoutOpenRequest body)
    {
        var drops = new LockerDrops(request, loot);
        // The pattern doesn't match null, so this branch handles a locker that is unknown or
        // closed: nothing is charged, and the response has no draws.
        if (Find(request, body.gachaid) is not var (row, table, locker))
            return Describe(request, body.gachaid, null, drops);

        // Draws of the final prize are not subtracted, as it is claimed separately and not rolled.
        int left = table.GetTotalStock(row.Faction, true)
            - table.Get().Where(drop => drop.RollType != BuyoutRollType.BuyoutFinalItem).Sum(drop => locker.Drawn.GetValueOrDefault(drop.ID));
        // Limits the count before payment, so nobody pays for more than is left: asking for 10
        // with 3 left draws and charges 3. A negative quantity becomes 0, and the inner maximum
        // keeps Clamp from throwing if the stock in the table has shrunk below what was drawn.
        int count = Math.Clamp(body.qty, 0, Math.Max(0, left));
        // The whole batch is paid at once, or nothing is drawn. Multiplied as long, so a large
        // count can't overflow.
        if (Pay(request.Player, row, row.GetRollCurrencyType(), (long)count * row.RollcostValue))
        {
            for (int i = 0; i < count; i++)
            {
                // Each roll depends on Drawn, which Take updates before the next one.
                if (BuyoutRoller.Draw(table, row.Faction, locker.Drawn, Dice.Shared) is not { } drop)
                    break;
                Take(drop, row, locker, drops);
            }
        }

        return Describe(request, body.gachaid, locker, drops);
    }

    [Handles(Routes.BUYOUT_CLAIM_FINAL)]
    public BuyoutOpenResponse ClaimFinal(Request request, ClaimFinalItemRequest body)
    {
        var drops = new LockerDrops(request, loot);
        if (Find(request, body.gachaid) is not var (row, table, locker))
            return Describe(request, body.gachaid, null, drops);

        // Taking the prize records it in Drawn, so a second claim finds none.
        if (locker.FindFinalPrize(table, row.Faction) is { } prize)
            Take(prize, row, locker, drops);
        return Describe(request, body.gachaid, locker, drops);
    }

    [Handles(Routes.BUYOUT_RESET)]
    public GachaResetResponse Refill(Request request, GachaResetRequest body)
    {
        // Only possible after the final prize was taken. Payment is the last condition, so a
        // refused refill costs nothing.
        if (Find(request, body.gachaid) is var (row, table, locker)
            && table.GetFinalItem(row.Faction) is { } best
            && locker.Drawn.ContainsKey(best.ID)
            && Pay(request.Player, row, row.GetResetCurrencyType(), row.ResetCostValue))
        {
            // This also forgets the final prize, which can then be won again.
            locker.Drawn.Clear();
            locker.Refills++;
        }

        return new GachaResetResponse { gachaid = body.gachaid, cur = request.Player.Wallet.Amounts };
    }

    private static void Take(BuyoutDropData drop, BuyoutGachaData row, Locker locker, LockerDrops drops)
    {
        // Counts the draw under its row id, which is what later rolls and the final prize are
        // checked against.
        locker.Drawn[drop.ID] = locker.Drawn.GetValueOrDefault(drop.ID) + 1;
        drops.Give(drop, row.Faction);
    }

    private static BuyoutData[] DescribeDrawn(Locker? locker) =>
        [.. (locker?.Drawn ?? []).Select(drawn => new BuyoutData { buyout_id = drawn.Key, roll = drawn.Value })];

    /// <summary>
    /// Call after all draws, since it reads the wallet as it is now. The added currency is what was
    /// won, without the price deducted.
    /// </summary>
    private static BuyoutOpenResponse Describe(Request request, string id, Locker? locker, LockerDrops drops) => new()
    {
        buyout_item = new BuyoutItemInfo
        {
            cards = [.. drops.Cards.Select(card => new CardInfo { quantity = card.Value, coreid = card.Key })],
            items = [.. drops.Items.Select(item => new ItemInfo { quantity = item.Value, id = item.Key })],
            cur_added = drops.Added,
            cargo_items = [.. drops.Crates],
            cur = request.Player.Wallet.Amounts,
            gachaid = id,
            buyouts = DescribeDrawn(locker),
        },
    };

    /// <summary>
    /// Returns false and leaves the wallet alone if the currency has no slot for the player's
    /// faction or the balance is too low. A price of 0 succeeds.
    /// </summary>
    private static bool Pay(Player player, BuyoutGachaData row, CurrencyType currency, long price)
    {
        FactionCurrency from = Currencies.ConvertCurrency(currency, player.Faction);
        if (from == FactionCurrency.None || player.Wallet[from] < price)
            return false;

        player.Wallet.Change(from, -price, row.ID);
        return true;
    }

    /// <summary>Finds a currently open locker and the player's draws from it.</summary>
    private (BuyoutGachaData Row, BuyoutDropTableData Table, Locker Locker)? Find(Request request, string id)
    {
        DateTime now = UnixTime.ToDate(request.Now);
        tables.Calendar.MoveOn(now);
        if (!tables.BuyoutGachas.TryGet(id, out BuyoutGachaData? row)
            || !row.Enabled || !row.IsActive(now)
            || !tables.BuyoutDropTables.TryGet(row.BuyoutDropTableCoreID, out BuyoutDropTableData? table))
            return null;

        SortedDictionary<string, Locker> lockers = request.Player.Belongings.Lockers;
        // The first access stores an empty locker, so the callers' changes to it are kept with the
        // player.
        if (!lockers.TryGetValue(row.InstanceID, out Locker? locker))
            lockers.Add(row.InstanceID, locker = new Locker());
        return (row, table, locker);
    }
}
