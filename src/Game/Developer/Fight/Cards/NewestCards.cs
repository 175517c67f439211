namespace Ironvale.Game.Developer;

/// <summary>What a lazy player takes: fighters only, the latest finds first, whatever the base looks like.</summary>
public sealed class NewestCards : ICardChoice
{
    public IEnumerable<SoldierData> Rank(IReadOnlyList<SoldierData> cards, ScoutedBase target) =>
        Sort(cards.Where(static card => card.CanAttack()), target);

    public IEnumerable<SpellData> Rank(IReadOnlyList<SpellData> spells, ScoutedBase target) => Sort(spells, target);

    private static IEnumerable<T> Sort<T>(IEnumerable<T> cards, ScoutedBase target)
        where T : SquadData =>
        cards.Where(target.IsFound).OrderByDescending(static card => DBManager.Tables.GetPvPTier(card));
}
