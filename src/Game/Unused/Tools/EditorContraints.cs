namespace Ironvale.Game.Developer;

/// <summary>Pins chosen axes of an object's local position and rotation, so that editing a template can't shift them.</summary>
/// <remarks>Unused: for an editor of scenes.</remarks>
public sealed class EditorContraints : Behaviour
{
    public bool m_LockXTranslation, m_LockYTranslation, m_LockZTranslation;
    public bool m_LockXRotation, m_LockYRotation, m_LockZRotation;
    public Vector3 m_LockedPosition;

    /// <summary>In degrees.</summary>
    public Vector3 m_LockedRotation;

    protected override void WhenEnabled()
    {
        Transform.LocalPosition = Pin(Transform.LocalPosition, m_LockedPosition, m_LockXTranslation, m_LockYTranslation, m_LockZTranslation);
        Transform.LocalEuler = Pin(Transform.LocalEuler, m_LockedRotation, m_LockXRotation, m_LockYRotation, m_LockZRotation);
    }

    private static Vector3 Pin(Vector3 value, Vector3 locked, bool x, bool y, bool z) =>
        new(x ? locked.X : value.X, y ? locked.Y : value.Y, z ? locked.Z : value.Z);
}
