namespace Ironvale.Game;

/// <summary>Lets a texture glide over its surface.</summary>
public sealed class UVScrollBehaviour : Behaviour
{
    /// <summary>Without its leading "_"; empty is the main one.</summary>
    public string m_TextureName = "";
    public int m_TargetMaterialSlot;

    /// <summary>Textures a second sideways. The two were swapped once, and templates rely on it.</summary>
    public float m_SpeedY = 0.5f;

    /// <summary>Textures a second upwards.</summary>
    public float m_speedX;

    private Vector2 m_TimeWent;

    protected override void EachFrame()
    {
        m_TimeWent += new Vector2(m_SpeedY, m_speedX) * Time.Step;
        if (Get<Renderer>() is { } renderer && m_TargetMaterialSlot < renderer.Materials.Length)
            renderer.Materials[m_TargetMaterialSlot].SetOffset(Shader.Property("_" + (m_TextureName.Length == 0 ? "MainTex" : m_TextureName)), m_TimeWent);
    }
}
