namespace Ironvale.Game;

/// <summary>Holds the speeds of a freely moved camera.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class FreeCamera : Behaviour
{
    /// <summary>Degrees per second.</summary>
    public float m_RotateSpeed = 45;

    public float m_ZoomSpeed = 1;
}
