namespace Ironvale.Game.UI;

/// <summary>A number that rises from its place and fades, to show what has just been paid or gained there.</summary>
public sealed class RisingFigure : Behaviour
{
    private const float SECONDS = 1.1f;

    /// <summary>It goes at once: a grey figure beside the counter would look like a second one.</summary>
    private const float FADE_SPEED = 9;

    private float m_Left;
    private long m_Sum;

    /// <summary>In canvas units.</summary>
    [Authored] private float m_Rise = 26;

    [Authored] private Text m_Text = null!;
    [Authored] private Group m_Group = null!;

    /// <summary>Shows a gain or a payment. Others of its kind that follow while it is still shown are added to it.</summary>
    public void Add(long amount)
    {
        m_Sum = m_Left > 0 && Math.Sign(m_Sum) == Math.Sign(amount) ? m_Sum + amount : amount;
        m_Text.Value = $"{(m_Sum < 0 ? '−' : '+')}{Core.Util.FormatNumber(Math.Abs(m_Sum))}";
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
        figure.AnchoredPosition = figure.AnchoredPosition with { Y = m_Rise * (1 - (left * left)) };
        m_Group.Alpha = Maths.Clamp01(FADE_SPEED * left);
    }
}
