/*
 * Raises the level or the rank of a card on request. Both handlers find the owned card, look up
 * the row for the next step and its costs, and change the card only once the payment has
 * succeeded. The reply is built afterwards from the card and the wallet, so a failed upgrade
 * simply shows them unchanged, while a card the player doesn't own ends in a Refusal. Levels cost
 * spare copies and currency, ranks cost items and currency.
 */
namespace Ironvale.Server;

/// <summary>Handles card level-ups and rank-ups. An invalid request leaves the card unchanged.</summary>
internal sealed class CardUpgrades(DesignTables tables, TaskBook tasks, EventScores events)
{
    [Handles(Routes.UNIT_LVL_UP)]
    public CardLevelUpResponse LevelUp(Request request, CardLevelUpRequest body)
    {
        Player player = request.Player;
        string name = body.coreid;
        Card card = Find(player, name);
        // Both tables need a row for the next level, so a card at the end of either stays as it
        // is.
        if (tables.GetCard(CardNames.NameLevelToID(name, card.Level + 1)) is { } next
            && tables.UnitLevelCosts.TryGet(card.Level + 1, out UnitLevelCost? cost))
            LevelUp(request, body, card, next, cost);
        return new CardLevelUpResponse { unit = Records.Of(name, card), achievables = tasks.Describe(request), cur = player.Wallet.Amounts };
    }

    [Handles(Routes.UNIT_RANK_UP)]
    public RankupResponse RankUp(Request request, RankupRequest body)
    {
        Player player = request.Player;
        string name = body.coreid;
        Card card = Find(player, name);
        // Stays empty unless the rank was paid for, so the reply then lists no items.
        CostData[] price = [];
        // TryPay has to be the last condition because it spends; the row and its costs must be
        // known by then.
        if (tables.Rankups.Get(name, card.Rank + 1) is { Hidden: false, Rank: <= RankupData.MAX_RANK } next
            && tables.Costs.GetCollection(next.CostCoreID) is { } costs
            && TryPay(player, costs.Rows))
        {
            price = [.. costs.Rows];
            card.Rank++;
        }

        return new RankupResponse
        {
            unit = Records.Of(name, card),
            items =
            [
                .. price.Where(cost => cost.CostType != CostType.Currency)
                    .Select(cost => Records.OfItem(cost.KeyValue, player.Belongings.Items.GetValueOrDefault(cost.KeyValue))),
            ],
            cur = player.Wallet.Amounts,
            achievables = tasks.Describe(request),
        };
    }

    private static Card Find(Player player, string name) =>
        player.Belongings.Cards.GetValueOrDefault(name) ?? throw new Refusal("a card that the player does not own");

    private void LevelUp(Request request, CardLevelUpRequest body, Card card, SquadData next, UnitLevelCost cost)
    {
        Player player = request.Player;
        int rarity = (int)next.m_Rarity;
        // The checks that only read come first and Payment.Take last, so nobody is charged when
        // the headquarters or the spare copies fall short. The cost columns are indexed by rarity.
        if (new Home(tables, player.Played).HqLevel < cost.m_RequiredHQLevel[rarity]
            || card.Spare < cost.m_CardCost[rarity]
            || !Payment.Take(tables, player, $"{body.coreid} to level {next.m_Level}", body.instantBuild,
                (CurrencyType.Unit, cost.m_ArdelCost[rarity])))
            return;

        card.Spare -= cost.m_CardCost[rarity];
        card.Level++;
        // A spell gains one charge with the level, up to the new limit: 2 charges become 3 if the
        // limit is 3, and stay 2 if it is still 2.
        if (next is SpellData { m_Charges: > 0 } spell)
            card.Charges = Math.Min(card.Charges + 1, spell.m_Charges);
        Experience.Add(tables, player, cost.m_PlayerXP[rarity]);
        tasks.Note(request, AchievableType.CardsUpgraded);
        events.Note(request, AchievableType.UpgradeCard, "");
    }

    /// <summary>
    /// Takes all of the price or nothing: the items are checked before the currency is charged and
    /// deducted only after that has worked. A currency name that neither lookup knows throws before
    /// anything is spent.
    /// </summary>
    private bool TryPay(Player player, IReadOnlyList<CostData> costs)
    {
        SortedDictionary<string, int> items = player.Belongings.Items;
        CostData[] goods = [.. costs.Where(cost => cost.CostType != CostType.Currency)];
        (CurrencyType, long)[] money =
        [
            .. from cost in costs
               where cost.CostType == CostType.Currency
               select (CurrencyNames.Find(cost.KeyValue) ?? Enum.Parse<CurrencyType>(cost.KeyValue), cost.Quantity),
        ];
        if (goods.Any(cost => items.GetValueOrDefault(cost.KeyValue) < cost.Quantity) || !Payment.Take(tables, player, "rank", false, money))
            return false;

        foreach (CostData cost in goods)
            items[cost.KeyValue] -= (int)cost.Quantity;
        return true;
    }
}
