namespace Ironvale.Game;

/// <summary>Everything about an owned card that can change while it is on screen; panels compare it to know when to redraw.</summary>
public readonly record struct CardState(int ID, int Count, int Rank, int Charges, bool NeedsResupply, bool CanAffordResupply, bool CanAffordLevel)
{
    public static CardState Of(IRosterItem card) => new(
        card.GetID(),
        card.GetCount(),
        card.GetRank(),
        (card as RosterSpell)?.GetCurrentCharges() ?? 0,
        card.NeedsResupply(),
        CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, card.GetResupplyCost()),
        CurrencyManager.Instance.CanAffordCost(CurrencyType.Unit, card.GetLevelUpCost()));
}
