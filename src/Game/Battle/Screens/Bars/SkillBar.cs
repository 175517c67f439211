namespace Ironvale.Game.UI;

/// <summary>The gauge on an overhead bar that shows a special action charging.</summary>
public sealed class SkillBar : Behaviour
{
    private const float EMPTY_SCALE = .1f;

    [Authored] private RectTransform m_SkillBar = null!;

    public void SetPercent(float percent) => m_SkillBar.LocalScale = m_SkillBar.LocalScale with { X = Maths.Lerp(EMPTY_SCALE, 1, percent) };
}
