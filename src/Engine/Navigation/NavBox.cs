namespace Ironvale.Engine;

/// <summary>A rotated rectangle on the ground plane.</summary>
/// <param name="Center">x and z.</param>
/// <param name="Right">The unit direction of its own x axis.</param>
/// <param name="HalfSize">Along its own axes.</param>
internal readonly record struct NavBox(Vector2 Center, Vector2 Right, Vector2 HalfSize)
{
    /// <summary>0 inside.</summary>
    public float DistanceTo(Vector2 point)
    {
        Vector2 offset = point - Center;
        var local = new Vector2(Vector2.Dot(offset, Right), offset.Y * Right.X - offset.X * Right.Y);
        return Vector2.Max(Vector2.Abs(local) - HalfSize, Vector2.Zero).Length();
    }
}
