namespace Ironvale.Rules;

/// <summary>The least and the most that something can give.</summary>
public readonly record struct MinMax
{
    public int Min { get; }
    public int Max { get; }

    public MinMax(int a, int b) => (Min, Max) = (Math.Min(a, b), Math.Max(a, b));
}
