namespace Ironvale.Game;

/// <summary>Blurs the world behind a screen until the screen starts to close.</summary>
public sealed class BlurGameCamera : Behaviour
{
    private UI.Screen? m_Screen;
    private bool m_IsBlurred;
    private float m_Timer;

    /// <summary>Seconds in which the screen's veil hides the change.</summary>
    [Authored] private float m_Delay;

    protected override void WhenCreated() => m_Screen = Object.GetAbove<UI.Screen>();

    protected override void WhenEnabled()
    {
        m_Timer = m_Delay;
        SetBlurred(m_Timer <= 0);
    }

    protected override void WhenDisabled() => SetBlurred(false);

    protected override void EachFrame()
    {
        m_Timer -= Time.RealStep;
        SetBlurred(m_Timer <= 0 && m_Screen?.IsOpen() != false);
    }

    private void SetBlurred(bool blurred)
    {
        if (m_IsBlurred == blurred)
            return;
        m_IsBlurred = blurred;
        if (blurred)
            BlurPostEffect.StartBlur();
        else
            BlurPostEffect.StopBlur();
    }
}
