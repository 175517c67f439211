namespace Ironvale.Game.UI;

/// <summary>Shows how often a card can still be played: a dot for each charge, dark once it is used.</summary>
public sealed class ChargeDots : Behaviour
{
    private readonly List<Image> m_Dots = [];

    [Authored] private Image m_Dot = null!;
    [Authored] private Color m_Used;

    /// <param name="left">Negative for a card that never runs out; it has no dots.</param>
    /// <param name="most">As for <paramref name="left"/>.</param>
    public void Show(int left, int most)
    {
        Object.Active = left > 0;
        while (m_Dots.Count < most)
            m_Dots.Add(m_Dots.Count == 0 ? m_Dot : World.Copy(m_Dot, Transform));
        for (int i = 0; i < m_Dots.Count; i++)
            m_Dots[i].Color = i < left ? Color.White : m_Used;
    }
}
