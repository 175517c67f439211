/*
 * Describes an area by corner and size and derives its other edges, so moving it leaves the size
 * alone.
 */
namespace Ironvale.Engine;

/// <summary>A rectangle defined by its lower left corner; y points up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Position => new(X, Y);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>
    /// The right and top edges are outside, so a point on the border of two adjoining rectangles
    /// belongs to only one.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    public Rect Move(Vector2 way) => this with { X = X + way.X, Y = Y + way.Y };

    /// <param name="margin">Added on each side.</param>
    public Rect Grow(float margin) => new(X - margin, Y - margin, Width + 2 * margin, Height + 2 * margin);

    public bool Overlaps(Rect other) => other.X < Right && X < other.Right && other.Y < Top && Y < other.Top;

    public Rect Intersect(Rect other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        // Rectangles that are apart give size 0 instead of a negative one: 0 to 10 and 20 to 30
        // give max(10 - 20, 0).
        return new Rect(x, y, MathF.Max(MathF.Min(Right, other.Right) - x, 0), MathF.Max(MathF.Min(Top, other.Top) - y, 0));
    }
}
