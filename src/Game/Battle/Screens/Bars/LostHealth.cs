namespace Ironvale.Game.UI;

/// <summary>What a bar has just lost: it lights up for a moment, then breaks off and falls. Until then, further losses add to it.</summary>
public sealed class LostHealth : Behaviour
{
    private const float SHOWN_SECONDS = .3f, FALL_SECONDS = .5f;

    /// <summary>In canvas units.</summary>
    private const float FALL_HEIGHT = 22;

    private float m_Left = 1, m_Before = 1;
    private float m_Shown;
    private float m_Fallen = 1;

    [Authored] private RectTransform m_Fresh = null!;
    [Authored] private Image m_Chunk = null!;

    /// <param name="share">What is left of the whole bar.</param>
    public void Follow(float share)
    {
        if (share < m_Left && m_Before <= m_Left)
            m_Shown = 0;
        m_Left = share;
        m_Before = MathF.Max(m_Before, share);
        Place(m_Fresh);
    }

    /// <summary>What has been lost until now isn't shown any more.</summary>
    public void Forget()
    {
        m_Before = m_Left;
        m_Fallen = 1;
        m_Chunk.Object.Active = false;
        Place(m_Fresh);
    }

    /// <summary>What was lost while nobody saw the bar is no news when it comes back.</summary>
    protected override void WhenDisabled() => Forget();

    protected override void EachFrame()
    {
        m_Shown += Time.Step;
        if (m_Before > m_Left && m_Shown > SHOWN_SECONDS)
            BreakOff();
        if (m_Fallen >= 1)
            return;
        m_Fallen += Time.Step / FALL_SECONDS;
        m_Chunk.Rect.AnchoredPosition = new Vector2(0, -FALL_HEIGHT * m_Fallen * m_Fallen);
        m_Chunk.Color = m_Chunk.Color.WithAlpha(Maths.Clamp01(1 - (m_Fallen * m_Fallen)));
        m_Chunk.Object.Active = m_Fallen < 1;
    }

    private void BreakOff()
    {
        Place(m_Chunk.Rect);
        m_Fallen = 0;
        m_Before = m_Left;
        Place(m_Fresh);
    }

    private void Place(RectTransform part)
    {
        part.AnchorMin = new Vector2(m_Left, 0);
        part.AnchorMax = new Vector2(m_Before, 1);
    }
}
