namespace Ironvale.Game;

/// <summary>Questions that screens ask of units and spells alike.</summary>
public static class RosterItemExtensions
{
    public static bool IsLeader(this IRosterItem card) => card is RosterUnit unit && unit.GetData().IsLeader();

    /// <summary>True for an injured unit and for a spell that lacks charges.</summary>
    public static bool NeedsResupply(this IRosterItem card) => card is RosterSpell spell ? !spell.HasMaxCharges() : ((RosterUnit)card).IsInjured();

    /// <summary>The Metal for healing a unit, or for one charge of a spell.</summary>
    public static int GetResupplyCost(this IRosterItem card) =>
        card is RosterSpell spell ? spell.GetData().m_RechargeCost : ((RosterUnit)card).GetHealCost();

    /// <summary>The Credits for the next level; 0 beyond the last one.</summary>
    public static int GetLevelUpCost(this IRosterItem card) => UnitLevelCostDB.Get(card.GetLevel() + 1)?.m_ArdelCost[(int)card.GetRarity()] ?? 0;

    /// <summary>The text on the card's corner plate: a unit's action points or a spell's charges.</summary>
    public static string GetCostText(this IRosterItem card) => card is RosterSpell spell ? spell.GetChargeString : $"{card.GetAPCost()}";
}
