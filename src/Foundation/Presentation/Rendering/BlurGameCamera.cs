namespace Ironvale.Game;

/// <summary>Blurs the world behind a screen until the screen starts to close.</summary>
public sealed class BlurGameCamera : Behaviour
{
    private UI.Screen? m_Screen;
    private bool m_IsBlurred;

    protected override void WhenCreated() => m_Screen = Object.GetAbove<UI.Screen>();

    protected override void WhenEnabled() => SetBlurred(true);

    protected override void WhenDisabled() => SetBlurred(false);

    protected override void EachFrame() => SetBlurred(m_Screen?.IsOpen() != false);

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
