namespace Ironvale.Game.Core;

/// <summary>A serializable pair of numbers.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public sealed class Double
{
    public float a;
    public float b;

    public Double()
    {
    }

    public Double(Vector2 vector)
    {
        a = vector.X;
        b = vector.Y;
    }

    public Vector2 ToVector() => new(a, b);
}
