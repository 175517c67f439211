namespace Ironvale.Game.Core;

/// <summary>Two numbers in a form that can be stored.</summary>
public sealed class Double
{
    public float a;
    public float b;

    public Double()
    {
    }

    public Double(Vector2 vector) => (a, b) = (vector.X, vector.Y);

    public Vector2 ToVector() => new(a, b);
}
