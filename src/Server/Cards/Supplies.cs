/*
 * Both handlers first collect the cards that qualify and add up the Metal price, then pay once and
 * change the cards only if the payment succeeds. Cards that aren't owned or have nothing to
 * restore are skipped, and the reply holds the wallet either way.
 */
namespace Ironvale.Server;

/// <summary>Heals cards and recharges spells, always instantly. Missing Metal is paid for in Diamonds.</summary>
internal sealed class Supplies(DesignTables tables)
{
    [Handles(Routes.UNIT_START_HEAL)]
    [Handles(Routes.UNIT_COMPLETE_HEAL)]
    public HealResponse Heal(Request request, HealInfo body)
    {
        Player player = request.Player;
        Card[] healed = [];
        long price = 0;
        // Distinct keeps a card that is listed twice from being charged twice.
        foreach (string name in body.units.Select(unit => unit.coreid).Distinct())
        {
            if (!player.Belongings.Cards.TryGetValue(name, out Card? card) || !card.IsInjured(tables, name, request.Now))
                continue;
            healed = [.. healed, card];
            // The price depends on the card's level; a card without a row in Soldiers adds 0.
            price += tables.Soldiers.Get(CardNames.NameLevelToID(name, card.Level))?.m_HealCost ?? 0;
        }

        if (Payment.Take(tables, player, "heal", true, (CurrencyType.Metal, price)))
        {
            foreach (Card card in healed)
                card.Injured = 0;
        }

        return new HealResponse { cur = player.Wallet.Amounts };
    }

    [Handles(Routes.UNIT_RECHARGE)]
    public HealResponse Recharge(Request request, ChargeUpdates body)
    {
        Player player = request.Player;
        var filled = new Dictionary<Card, int>();
        long price = 0;
        // The first wish for a card counts. A second one would make filled.Add throw.
        foreach (ChargeInfo wish in body.units.DistinctBy(wish => wish.coreid))
        {
            string name = wish.coreid;
            if (!player.Belongings.Cards.TryGetValue(name, out Card? card)
                || !tables.Spells.TryGet(CardNames.NameLevelToID(name, card.Level), out SpellData? spell))
                continue;

            // A wish for 5 with a limit of 3 and 1 charge held fills up to 3 and pays for 2. A
            // wish at or below the present count is skipped, so a recharge can't lower it.
            int charges = Math.Min(wish.charges, spell.m_Charges);
            if (charges <= card.Charges)
                continue;
            filled.Add(card, charges);
            price += (long)(charges - card.Charges) * spell.m_RechargeCost;
        }

        // One payment for all: each top-up rounds up to whole Diamonds.
        if (Payment.Take(tables, player, "recharge", true, (CurrencyType.Metal, price)))
        {
            foreach ((Card card, int charges) in filled)
                card.Charges = charges;
        }

        return new HealResponse { cur = player.Wallet.Amounts };
    }
}
