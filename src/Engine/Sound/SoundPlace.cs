namespace Ironvale.Engine;

/// <summary>Where a sound plays: non-positional, at a fixed point, or following an object.</summary>
public readonly struct SoundPlace
{
    private readonly Transform? m_Followed;

    private SoundPlace(Vector3 point, Transform? followed)
    {
        InWorld = true;
        Point = point;
        m_Followed = followed;
    }

    /// <summary>Non-positional.</summary>
    public static SoundPlace Everywhere => default;

    public bool InWorld { get; }

    public Vector3 Point { get; }

    public static SoundPlace At(Vector3 point) => new(point, null);

    public static SoundPlace Follow(Transform transform) => new(transform.Position, transform);

    /// <summary>Returns the updated position; it stays where the followed object was destroyed.</summary>
    internal SoundPlace Moved()
    {
        if (m_Followed == null)
            return this;

        return m_Followed.Exists() ? Follow(m_Followed) : At(Point);
    }
}
