/*
 * Fills a bar from empty up to the destroyed share of the base whenever it is enabled, with two
 * stars along its way. WhenEnabled reads the progress once and places the stars; EachFrame then
 * eases the fill towards that stored figure.
 */
namespace Ironvale.Game.UI;

/// <summary>How much of the base fell, and how far the way to each star still was.</summary>
public sealed class ReachBar : Behaviour
{
    private const float SECONDS = .9f;

    private float m_Time;
    private float m_Progress;

    [Authored] private Image m_Fill = null!;
    [Authored] private Image m_First = null!, m_Second = null!;
    [Authored] private Sprite? m_WonStar, m_MissedStar;

    protected override void WhenEnabled()
    {
        m_Time = 0;
        m_Progress = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building);
        Place(m_First, DBManager.Tables.Globals.BaseDestructionPercent1, BattleStats.StarObjective.BaseDestruction1);
        Place(m_Second, DBManager.Tables.Globals.BaseDestructionPercent2, BattleStats.StarObjective.BaseDestruction2);
    }

    protected override void EachFrame()
    {
        m_Time += Time.RealStep;
        // The clamp holds the fill at m_Progress once SECONDS have passed. Halfway, at .45 s, it
        // stands at half of m_Progress.
        m_Fill.Amount = m_Progress * Maths.Smooth(0, 1, Maths.Clamp01(m_Time / SECONDS));
    }

    private void Place(Image star, float share, BattleStats.StarObjective objective)
    {
        // With both anchors on one point, the star keeps its place at any width of the bar: a
        // share of .5 is its middle.
        star.Rect.AnchorMin = star.Rect.AnchorMax = new Vector2(share, .5f);
        star.Sprite = BattleStats.IsStarObjectiveComplete(objective) ? m_WonStar : m_MissedStar;
        star.Object.GetBelow<Text>()!.Value = ObjectiveHUD.DescribeShare(objective)!;
    }
}
