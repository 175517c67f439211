/*
 * Fills its rectangle with copies of a template and shows a share of health through their alpha.
 * Setup must run first, and again after a resize, because until then there are no pips to colour.
 */
namespace Ironvale.Game.UI;

/// <summary>A bar made of square pips that fade out from the right.</summary>
public sealed class HealthBar : Behaviour
{
    private Image[] m_Pips = [];

    [Authored] private Template m_PipPrefab = null!;
    [Authored] private float m_PipPadding = 1;

    public void Setup()
    {
        foreach (Image pip in m_Pips)
            World.Destroy(pip.Object);
        Vector2 size = ((RectTransform)Transform).Size;
        // Width over height keeps the pips about square: 200 by 20 gives 10.
        m_Pips = new Image[Maths.Round(size.X / size.Y)];
        for (int i = 0; i < m_Pips.Length; i++)
        {
            m_Pips[i] = World.Copy(m_PipPrefab, Transform).Get<Image>()!;
            RectTransform rect = m_Pips[i].Rect;
            rect.AnchorMin = new Vector2((float)i / m_Pips.Length, 0);
            rect.AnchorMax = new Vector2((i + 1f) / m_Pips.Length, 1);
            // Half the padding on each side adds up to one full padding between neighbours.
            rect.OffsetMin = new Vector2(m_PipPadding / 2, m_PipPadding);
            rect.OffsetMax = -rect.OffsetMin;
        }
    }

    /// <summary>
    /// This replaces the alpha too, so SetPercent has to follow.
    /// </summary>
    public void SetHealthColor(Color color)
    {
        foreach (Image pip in m_Pips)
            pip.Color = color;
    }

    public void SetPercent(float percent)
    {
        // With 10 pips, 0.35 gives 3.5: three opaque pips, a fourth at half alpha, the rest
        // transparent.
        for (int i = 0; i < m_Pips.Length; i++)
            m_Pips[i].Color = m_Pips[i].Color.WithAlpha(Maths.Clamp01((percent * m_Pips.Length) - i));
    }
}
