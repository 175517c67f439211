namespace Ironvale.Game.Developer;

/// <summary>Puts the cards that a scripted attacker could take along in order; the first ones are taken, as many as there are slots.</summary>
public interface ICardChoice
{
    /// <param name="cards">Heroes and squads that can land there.</param>
    IEnumerable<SoldierData> Rank(IReadOnlyList<SoldierData> cards, ScoutedBase target);

    /// <param name="spells">Those with charges.</param>
    IEnumerable<SpellData> Rank(IReadOnlyList<SpellData> spells, ScoutedBase target);
}
