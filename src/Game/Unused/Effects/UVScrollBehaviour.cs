namespace Ironvale.Game;

/// <summary>Scrolls a texture over its surface.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class UVScrollBehaviour : Behaviour
{
    /// <summary>Without the leading "_"; empty for the main texture.</summary>
    public string m_TextureName = "";
    public int m_TargetMaterialSlot;

    /// <summary>Horizontal speed in texture repeats per second. The two names are swapped, and templates rely on that.</summary>
    public float m_SpeedY = 0.5f;

    /// <summary>Vertical speed in texture repeats per second.</summary>
    public float m_speedX;

    private Vector2 m_TimeWent;

    protected override void EachFrame()
    {
        m_TimeWent += new Vector2(m_SpeedY, m_speedX) * Time.Step;
        if (Get<Renderer>() is { } renderer && m_TargetMaterialSlot < renderer.Materials.Length)
            renderer.Materials[m_TargetMaterialSlot].SetOffset(Shader.Property("_" + (m_TextureName.Length == 0 ? "MainTex" : m_TextureName)), m_TimeWent);
    }
}
