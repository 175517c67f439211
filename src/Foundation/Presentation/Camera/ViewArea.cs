namespace Ironvale.Game;

/// <summary>A part of the ground as the camera sees it: to the right and away from the viewer, in metres.</summary>
internal readonly record struct ViewArea(Vector2 Low, Vector2 High)
{
    public Vector2 Size => High - Low;

    public Vector2 Middle => (Low + High) / 2;

    public ViewArea Move(Vector2 way) => new(Low + way, High + way);

    public ViewArea Scale(float factor) => new(Low * factor, High * factor);

    public ViewArea Join(ViewArea other) => new(Vector2.Min(Low, other.Low), Vector2.Max(High, other.High));

    public bool Contains(ViewArea other) => other.Low.X >= Low.X && other.Low.Y >= Low.Y && other.High.X <= High.X && other.High.Y <= High.Y;

    public bool Overlaps(ViewArea other) => other.High.X > Low.X && other.High.Y > Low.Y && other.Low.X < High.X && other.Low.Y < High.Y;
}
