namespace Ironvale.Engine;

/// <summary>
/// Spatializes sounds for a top-down view: the point the listener looks at is loudest, regardless of its height, and panning follows the
/// screen. A listener that doesn't look down on the ground, as in a room below it, hears what is in front of it.
/// </summary>
internal readonly struct SoundListener
{
    /// <summary>Fractions of the viewing distance: full volume up to the first, silence beyond the second.</summary>
    private const float NEAR = 0.15f;
    private const float FAR = 1.1f;
    private const float SIDE = 0.45f;
    private const float WIDEST = 0.75f;
    private const float MIN_VIEW_DISTANCE = 20;

    /// <summary>How far ahead a listener hears best that doesn't look down on the ground, in metres.</summary>
    private const float CLOSE_UP = 8;

    private readonly Vector3 m_Focus;
    private readonly Vector3 m_Right;
    private readonly float m_View;

    public SoundListener(Vector3 position, Vector3 forward, Vector3 right)
    {
        float distance = position.Y > 0 && forward.Y < 0 ? position.Y / -forward.Y : CLOSE_UP;
        m_Focus = position + forward * distance;
        m_Right = right;
        m_View = Math.Max(distance, MIN_VIEW_DISTANCE);
    }

    /// <summary>Returns the left and right gain.</summary>
    public Vector2 GainsAt(SoundPlace place)
    {
        if (!place.InWorld)
            return Vector2.One;

        Vector3 offset = (place.Point - m_Focus) / m_View;
        float distance = new Vector2(offset.X, offset.Z).Length();
        float loudness = Math.Clamp((FAR - distance) / (FAR - NEAR), 0, 1);
        float side = Math.Clamp(Vector3.Dot(offset, m_Right) / SIDE, -WIDEST, WIDEST);
        return new Vector2(MathF.Sqrt(1 - side), MathF.Sqrt(1 + side)) * (loudness * loudness);
    }
}
