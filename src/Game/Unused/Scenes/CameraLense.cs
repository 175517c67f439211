namespace Ironvale.Game;

/// <summary>Fades a lens flare by its distance from the sun.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class CameraLense : Behaviour
{
    private static readonly int s_TintColor = Shader.Property("_TintColor");

    public Vector3 m_SunPosition;
    public float m_MinDistance;
    public float m_MaxDistance = 10;

    /// <summary>Opacity from the minimum distance (0) to the maximum (1).</summary>
    public Curve m_AlphaCurve = new();

    public Renderer? m_Renderer;

    protected override void EachFrame()
    {
        if (m_Renderer?.Material is not { } material)
            return;
        float share = (Vector3.Distance(Transform.Position, m_SunPosition) - m_MinDistance) / (m_MaxDistance - m_MinDistance);
        material.SetColor(s_TintColor, material.GetColor(s_TintColor).WithAlpha(m_AlphaCurve.Evaluate(share)));
    }
}
