namespace Ironvale.Game.UI;

/// <summary>A ring on the ground that widens and fades.</summary>
public sealed class FadingRing : Behaviour
{
    private const float SECONDS = 1.1f;

    /// <summary>Metres from edge to edge.</summary>
    private const float FIRST_SIZE = 1, LAST_SIZE = 3.6f;

    private float m_Seconds;

    [Authored] private GroundMark m_Mark = null!;

    protected override void EachFrame()
    {
        m_Seconds += Time.Step;
        float rest = 1 - m_Seconds / SECONDS;
        m_Mark.Size = Maths.Lerp(LAST_SIZE, FIRST_SIZE, rest * rest * rest);
        m_Mark.Color = m_Mark.Color.WithAlpha(Maths.Clamp01(2 * rest));
        if (rest <= 0)
            World.Destroy(Object);
    }
}
