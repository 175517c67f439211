namespace Ironvale.Game.Core;

/// <summary>A serializable triple of numbers.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public sealed class Triple
{
    public float a;
    public float b;
    public float c;

    public Triple()
    {
    }

    public Triple(Vector3 vector)
    {
        a = vector.X;
        b = vector.Y;
        c = vector.Z;
    }

    public Vector3 ToVector() => new(a, b, c);
}
