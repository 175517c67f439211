namespace Ironvale.Game.Developer;

/// <param name="mixer">Decides the order.</param>
/// <param name="all">Draws from the whole side, in place of the cards that a player has found by then.</param>
public sealed class RandomCards(Rng mixer, bool all = false) : ICardChoice
{
    public IEnumerable<SoldierData> Rank(IReadOnlyList<SoldierData> cards, ScoutedBase target) => Shuffle(cards, target);

    public IEnumerable<SpellData> Rank(IReadOnlyList<SpellData> spells, ScoutedBase target) => Shuffle(spells, target);

    private T[] Shuffle<T>(IReadOnlyList<T> cards, ScoutedBase target)
        where T : SquadData =>
        [.. cards.Where(card => all || target.IsFound(card)).OrderBy(_ => mixer.Int(0, int.MaxValue))];
}
