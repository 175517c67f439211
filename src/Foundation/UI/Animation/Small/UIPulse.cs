/*
 * Sets an image's alpha each frame to the product of a repeating glow and a fade. SetPulsing
 * starts a fade in or out, Advance moves the pulse timer, and Fade moves the fade timer up or
 * down. The glow keeps running while it fades out, and afterwards the alpha stays 0.
 */
namespace Ironvale.Game;

/// <summary>Pulses the image on the same object, to show where to press.</summary>
public sealed class UIPulse : Behaviour
{
    private bool m_Pulsing;
    private bool m_FadingIn;
    private bool m_FadingOut;
    private float m_FadeTimer;
    private float m_PulseTimer;

    [Authored] public float PulsePeriod { get; private set; } = .5f;
    [Authored] public float FadeDuration { get; private set; } = .25f;
    [Authored] public float MaxPulseAlpha { get; private set; } = 1;
    [Authored] public float MinPulseAlpha { get; private set; }

    /// <summary>Starts or stops it in the next frame.</summary>
    [Authored] public bool Toggle { get; set; } = true;

    /// <summary>
    /// A triangle wave: with a period of .5, it is at the minimum at 0, at the maximum at .25, and
    /// back at the minimum at .5.
    /// </summary>
    private float Glow => Maths.Lerp(MinPulseAlpha, MaxPulseAlpha, 1 - MathF.Abs((2 * m_PulseTimer / PulsePeriod) - 1));

    public bool IsPulsing() => m_Pulsing;

    public void SetPulsing(bool active)
    {
        if (active == m_Pulsing)
            return;
        m_Pulsing = m_FadingIn = active;
        m_FadingOut = !active;
        m_FadeTimer = active ? 0 : FadeDuration;
    }

    /// <summary>
    /// Sets the alpha at once instead of a frame later. As Toggle is true by default, the first
    /// enabling also starts the pulse.
    /// </summary>
    protected override void WhenEnabled() => EachFrame();

    protected override void EachFrame()
    {
        if (Toggle)
        {
            Toggle = false;
            SetPulsing(!m_Pulsing);
        }

        if (Get<Image>() is { } image)
            image.Color = image.Color.WithAlpha(Advance());
    }

    private float Advance()
    {
        if (!m_Pulsing && !m_FadingOut)
            return 0;
        m_PulseTimer = (m_PulseTimer + Time.Step) % PulsePeriod;
        return Glow * Fade();
    }

    private float Fade()
    {
        if (m_FadingIn)
        {
            m_FadeTimer += Time.Step;
            // Compared before dividing, so a FadeDuration of 0 gives 1 at once.
            m_FadingIn = m_FadeTimer < FadeDuration;
            return m_FadingIn ? m_FadeTimer / FadeDuration : 1;
        }

        if (!m_FadingOut)
            return 1;
        m_FadeTimer -= Time.Step;
        m_FadingOut = m_FadeTimer > 0;
        return m_FadingOut ? m_FadeTimer / FadeDuration : 0;
    }
}
