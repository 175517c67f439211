namespace Ironvale.Game;

/// <summary>Takes the world out of focus behind a screen, until that begins to close.</summary>
public sealed class BlurGameCamera : Behaviour
{
    private UI.Screen? m_Screen;
    private bool m_IsAsking;

    protected override void WhenCreated() => m_Screen = Object.GetAbove<UI.Screen>();

    protected override void WhenEnabled() => Ask(true);

    protected override void WhenDisabled() => Ask(false);

    protected override void EachFrame() => Ask(m_Screen?.IsOpen() != false);

    private void Ask(bool blurred)
    {
        if (m_IsAsking == blurred)
            return;
        m_IsAsking = blurred;
        if (blurred)
            BlurPostEffect.StartBlur();
        else
            BlurPostEffect.StopBlur();
    }
}
