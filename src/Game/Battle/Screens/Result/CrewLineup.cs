namespace Ironvale.Game.UI;

/// <summary>The crew of a battle on the page of its result: the hero in the middle, then those who have landed. More stars bring more of them.</summary>
public sealed class CrewLineup : Behaviour
{
    private const int FEWEST = 3;

    /// <summary>From the middle to the ends of the line.</summary>
    [Authored] private Image[] m_Figures = [];

    /// <summary>Of those who sank in a lost battle.</summary>
    [Authored] private Color m_BeatenTint = Color.White;

    /// <param name="fighters">All who could have landed.</param>
    /// <param name="stars">0 for a defeat, after which nobody hops.</param>
    public void Show(IEnumerable<RosterUnit> fighters, int stars)
    {
        RosterUnit[] crew =
        [
            .. fighters.Where(static unit => unit.GetData().m_Class is SoldierClass.Hero or SoldierClass.Troop)
                .OrderByDescending(static unit => unit.GetData().IsLeader()).ThenByDescending(static unit => BattleStats.GetUsedCardCount(unit.GetID()) > 0)
                .ThenBy(static unit => unit.IsInjured()).Take(Math.Max(FEWEST, FEWEST - 1 + stars)),
        ];
        for (int i = 0; i < m_Figures.Length; i++)
        {
            Image figure = m_Figures[i];
            figure.Object.Active = i < crew.Length;
            if (i >= crew.Length)
                continue;
            figure.Sprite = SpriteLoader.GetFigure(crew[i].GetCoreID(), isWinner: stars > 0);
            figure.TakeSpriteSize();
            figure.Color = stars == 0 && crew[i].IsInjured() ? m_BeatenTint : Color.White;
            figure.Get<UIBob>()?.Enabled = stars > 0;
        }
    }
}
