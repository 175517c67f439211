namespace Ironvale.Game;

/// <summary>A camera pose at one time of a <see cref="CameraAnimationSequence"/>.</summary>
/// <remarks>Unused: no scene plays a camera path.</remarks>
public struct CameraAnimationKeyframe(int fov, Vector3 position, Vector3 rotation)
{
    public float m_FrameValue;
    public int m_FOV = fov;
    public Vector3 m_Position = position;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 m_Rotation = rotation;

    public readonly float GetFrameValue() => m_FrameValue;

    public readonly int GetFOV() => m_FOV;

    public readonly Vector3 GetPosition() => m_Position;

    public readonly Quaternion GetRotation() => Maths.FromEuler(m_Rotation);

    public readonly Vector3 GetVectorRotation() => m_Rotation;
}
