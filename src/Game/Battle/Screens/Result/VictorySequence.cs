/*
 * Fills in the figures through the base class, then leaves one of three star animations active and
 * sets its figure by the stars earned.
 */
namespace Ironvale.Game.UI;

/// <summary>The figures of a won battle, with an animation for its number of stars.</summary>
public sealed class VictorySequence : BattleStatsPanel
{
    [Authored] private Transform m_OneStarAnimation = null!;
    [Authored] private Transform m_TwoStarAnimation = null!;
    [Authored] private Transform m_ThreeStarAnimation = null!;

    public override void PopulateStats()
    {
        base.PopulateStats();
        Transform[] animations = [m_OneStarAnimation, m_TwoStarAnimation, m_ThreeStarAnimation];
        // The count less one is an index below, so 0 stars would give -1; they are shown as one.
        int stars = Math.Max(BattleStats.StarsEarned, 1);
        for (int i = 0; i < animations.Length; i++)
            animations[i].Object.Active = i + 1 == stars;
        animations[stars - 1].Get<SpriteFigure>()?.Set(0, $"{stars}stars");
    }
}
