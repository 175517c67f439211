namespace Ironvale.Game.UI;

/// <summary>A number that rises from its place and fades, to show what has just been paid or gained there.</summary>
public sealed class RisingFigure : Behaviour
{
    private const float SECONDS = 1.1f, RISE = 26;

    private float m_Left;

    [Authored] private Text m_Text = null!;
    [Authored] private Group m_Group = null!;

    public bool IsShown => m_Left > 0;

    public void Show(string text)
    {
        m_Text.Value = text;
        m_Left = SECONDS;
        m_Group.Object.Active = true;
    }

    protected override void EachFrame()
    {
        if (m_Left <= 0)
            return;
        m_Left -= Time.RealStep;
        m_Group.Object.Active = m_Left > 0;
        float left = Maths.Clamp01(m_Left / SECONDS);
        var figure = (RectTransform)m_Group.Transform;
        figure.AnchoredPosition = figure.AnchoredPosition with { Y = RISE * (1 - (left * left)) };
        m_Group.Alpha = Maths.Clamp01(3 * left);
    }
}
