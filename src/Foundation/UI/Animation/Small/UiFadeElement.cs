/*
 * Fades the tint alpha of the mesh renderers below an element, in real time. WhenStarted records
 * each renderer's own alpha and makes it transparent; SetState then sets a countdown, which
 * AfterFrame turns into a share of the recorded alphas. The object is active only from the start
 * of a fade in to the end of a fade out.
 */
namespace Ironvale.Game;

/// <summary>Fades markers in the world, such as a battle's zones and a base's grid.</summary>
public sealed class UiFadeElement : Behaviour
{
    private static readonly int s_Tint = Shader.Property("_TintColor");

    private readonly List<(Renderer Renderer, float Alpha)> m_Renderers = [];
    /// <summary>
    /// Seconds left of the fade; negative when none is running.
    /// </summary>
    private float m_FadeTimer = -1;

    public enum DisplayState
    {
        FadeIn,
        FadeOut,
    }

    /// <summary>If null, this object is used.</summary>
    [Authored] public Transform? Element { get; private set; }

    [Authored] public DisplayState State { get; private set; } = DisplayState.FadeOut;
    [Authored] public float Duration { get; private set; } = 1;

    public DisplayState GetState() => State;

    /// <summary>A running fade reverses from its current value.</summary>
    public void SetState(DisplayState state, float duration)
    {
        if (state == State)
            return;
        // Needs the old Duration, so it comes before the assignment below. If a 1 s fade in has
        // .25 s left, it is at 75%; reversed over 2 s, it gets 2 * (1 - .25) = 1.5 s, which is
        // again 75%.
        m_FadeTimer = m_FadeTimer > 0 ? duration * (1 - (m_FadeTimer / Duration)) : duration;
        Duration = duration;
        State = state;
        if (state == DisplayState.FadeIn)
            (Element ?? Transform).Object.Active = true;
    }

    protected override void WhenStarted()
    {
        Element ??= Transform;
        foreach (MeshRenderer renderer in Element.Object.GetAllBelow<MeshRenderer>())
        {
            m_Renderers.Add((renderer, renderer.Material!.GetColor(s_Tint).A));
            Tint(renderer, 0);
        }

        if (State == DisplayState.FadeOut)
            Element.Object.Active = false;
    }

    protected override void AfterFrame()
    {
        if (m_FadeTimer < 0)
            return;
        m_FadeTimer -= TimeScaleManager.GetRealDeltaTime();
        float rest = Maths.Clamp01(m_FadeTimer / Duration);
        // Scales the recorded alpha, not the current one, so that repeated fades don't add up.
        foreach ((Renderer renderer, float alpha) in m_Renderers)
            Tint(renderer, alpha * (State == DisplayState.FadeOut ? rest : 1 - rest));
        if (State == DisplayState.FadeOut && m_FadeTimer < 0)
            Element!.Object.Active = false;
    }

    private static void Tint(Renderer renderer, float alpha) =>
        renderer.Material!.SetColor(s_Tint, renderer.Material.GetColor(s_Tint).WithAlpha(alpha));
}
