/*
 * Holds the current sort key and supplies the comparers that put it into effect. A press advances
 * the key, updates the label and raises the event; a listener then builds a comparer from
 * GetSortType and sorts its own list.
 */
namespace Ironvale.Game;

/// <summary>A button that cycles through the sort keys of a list of cards.</summary>
public sealed class SortButton : Behaviour
{
    [Authored] private CardSort m_Sort;

    public event Action<CardSort>? onSortChanged;

    public CardSort GetSortType() => m_Sort;

    public void ButtonPressed()
    {
        // Wraps around at Last, which is a count and not a key: Rank is 4, and 5 % 5 returns to
        // Rarity. New keys belong before Last.
        m_Sort = (CardSort)(((int)m_Sort + 1) % (int)CardSort.Last);
        ShowKey();
        Sort();
    }

    public void Sort() => onSortChanged?.Invoke(m_Sort);

    protected override void WhenCreated() => Object.GetBelow<Button>()!.Clicked.Add(ButtonPressed);

    protected override void WhenEnabled() => ShowKey();

    private void ShowKey() => LocUtil.LocalizeAndAssignText(Object.GetBelow<Text>(), m_Sort);

    /// <summary>Orders owned cards, highest key first.</summary>
    public sealed class CompareCards(CardSort sort) : IComparer<IRosterItem>
    {
        /// <summary>
        /// Subtracts x from y to sort downwards: levels 5 and 8 give 3, which puts the 8 first.
        /// </summary>
        public int Compare(IRosterItem? x, IRosterItem? y) => KeyOf(y!) - KeyOf(x!);

        private int KeyOf(IRosterItem card) => sort switch
        {
            CardSort.Rarity => (int)card.GetRarity(),
            CardSort.Level => card.GetLevel(),
            CardSort.Tier => DBManager.Tables.GetPvPTier(card.GetSquadData()),
            CardSort.ActionPoints => card.GetAPCost(),
            CardSort.Rank => card.GetRank(),
            _ => 0,
        };
    }

    /// <summary>Orders cards that the player lacks: lowest tier first, then highest key first.</summary>
    public sealed class CompareLockedCards(CardSort sort) : IComparer<SquadData>
    {
        public int Compare(SquadData? x, SquadData? y) =>
            DBManager.Tables.GetPvPTier(x!) - DBManager.Tables.GetPvPTier(y!) is not 0 and int tiers ? tiers : KeyOf(y!) - KeyOf(x!);

        private int KeyOf(SquadData row) => (sort, row) switch
        {
            (CardSort.Rarity, _) => (int)row.m_Rarity,
            (CardSort.Level, _) => row.m_Level,
            (CardSort.ActionPoints, SoldierData soldier) => soldier.m_CostAP,
            (CardSort.ActionPoints, SpellData spell) => spell.m_CostAP,
            _ => 0,
        };
    }
}
