namespace Ironvale.Game.UI;

/// <summary>The crew behind the band of a battle's result: the hero in front, then those who came through dry.</summary>
public sealed class CrewLineup : Behaviour
{
    /// <summary>From the first in line to the last.</summary>
    [Authored] private Image[] m_Figures = [];
    [Authored] private Color m_SoakedTint = Color.White;

    public void Show(IEnumerable<RosterUnit> fighters)
    {
        RosterUnit[] crew =
        [
            .. fighters.Where(static unit => unit.GetData().m_Class is SoldierClass.Hero or SoldierClass.Troop)
                .OrderByDescending(static unit => unit.GetData().IsLeader()).ThenBy(static unit => unit.IsInjured()),
        ];
        for (int i = 0; i < m_Figures.Length; i++)
        {
            m_Figures[i].Object.Active = i < crew.Length;
            if (i >= crew.Length)
                continue;
            m_Figures[i].Sprite = SpriteLoader.GetFigure(crew[i].GetCoreID());
            m_Figures[i].TakeSpriteSize();
            m_Figures[i].Color = crew[i].IsInjured() ? m_SoakedTint : Color.White;
        }
    }
}
