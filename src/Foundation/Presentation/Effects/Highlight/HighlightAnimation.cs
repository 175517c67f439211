/*
 * Turns the time left of a fade into a weight from 0 to 1 and adds its colours, so weighted, to
 * the caller's sums. Update must run once a frame. A finished fade-in goes on animating at full
 * weight, while a finished fade-out becomes None, after which Initialize can reuse the object.
 */
namespace Ironvale.Game;

/// <summary>Fades one highlight in and out.</summary>
internal sealed class HighlightAnimation
{
    private DisplayState m_State;
    private HighlightData m_Data = new();
    private float m_FadeTimer;
    private float m_Duration = 1;

    public HighlightAnimation(ShaderHighlightColor color, DisplayState state, float duration) => Initialize(color, state, duration);

    public enum DisplayState
    {
        None,
        FadeIn,
        FadeOut,
    }

    public ShaderHighlightColor Color { get; private set; }

    public bool IsAnimating => m_State != DisplayState.None;

    public void Initialize(ShaderHighlightColor color, DisplayState state, float duration)
    {
        Color = color;
        m_State = DisplayState.None;
        if (color == ShaderHighlightColor.None)
            return;
        m_Data = LightingManager2.GetHighlight(color);
        m_State = state;
        m_FadeTimer = m_Duration = duration;
    }

    /// <summary>Reversing midway continues from the current brightness.</summary>
    public void SetState(DisplayState state)
    {
        if (m_State == state)
            return;
        m_State = state;
        // Reversed after .3 of 1 second, a fade-in has .7 left; the timer becomes .3, and the
        // weight stays at .3.
        m_FadeTimer = m_FadeTimer > 0 ? m_Duration - m_FadeTimer : m_Duration;
    }

    /// <summary>Adds its current contribution to the two colours.</summary>
    public void Update(ref Vector4 inner, ref Vector4 outer)
    {
        m_FadeTimer -= TimeScaleManager.GetRealDeltaTime();
        if (m_FadeTimer < 0 && m_State == DisplayState.FadeOut)
            m_State = DisplayState.None;
        // A duration of zero or less switches at once: left is 0, so the weight is 1 for FadeIn
        // and 0 otherwise.
        float left = m_Duration < Util.EPSILON ? 0 : Maths.Clamp01(m_FadeTimer / m_Duration), weight = m_State == DisplayState.FadeIn ? 1 - left : left;
        inner += (Vector4)m_Data.m_InnerColor * weight;
        outer += (Vector4)m_Data.m_OuterColor * weight;
    }
}
