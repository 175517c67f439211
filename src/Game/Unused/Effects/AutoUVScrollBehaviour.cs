/*
 * Compares the object's pose with that of the previous frame and advances a material's texture
 * offset only when the two differ. The scroll depends on time, not on distance or direction.
 */
namespace Ironvale.Game;

/// <summary>Scrolls a texture while its object moves, for tracks and wheels.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class AutoUVScrollBehaviour : Behaviour
{
    private static readonly int s_MainTex = Shader.Property("_MainTex");

    public int m_MaterialIndex;

    /// <summary>Texture repeats per second.</summary>
    public Vector2 m_ScrollSpeed = new(1, 0);

    private Renderer? m_Renderer;
    private Quaternion m_LastRotation;
    private Vector3 m_LastPosition;
    private Vector2 m_Offset;

    protected override void WhenStarted()
    {
        m_Renderer = Get<Renderer>();
        // Taking the starting pose here keeps the first frame from counting as movement.
        m_LastRotation = Transform.Rotation;
        m_LastPosition = Transform.Position;
    }

    protected override void EachFrame()
    {
        bool moves = Transform.Position != m_LastPosition || Transform.Rotation != m_LastRotation;
        // Stored before the early return, so the next comparison spans one frame.
        m_LastRotation = Transform.Rotation;
        m_LastPosition = Transform.Position;
        if (!moves)
            return;
        // Accumulates, so scrolling resumes where it stopped.
        m_Offset += m_ScrollSpeed * Time.Step;
        if (m_Renderer.Exists() && m_MaterialIndex < m_Renderer.Materials.Length)
            m_Renderer.Materials[m_MaterialIndex].SetOffset(s_MainTex, m_Offset);
    }
}
