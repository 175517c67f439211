namespace Ironvale.Game.UI;

/// <summary>The gauge on an overhead bar that shows a special action charging.</summary>
public sealed class SkillBar : Behaviour
{
    /// <summary>The fraction of its width that is left at the end, with room for its rim.</summary>
    private const float LEAST = .15f;

    [Authored] private RectTransform m_SkillBar = null!;

    public void SetPercent(float percent) => m_SkillBar.AnchorMax = new Vector2(Maths.Lerp(LEAST, 1, percent), 1);
}
