namespace Ironvale.Rules;

/// <summary>The range of a possible amount.</summary>
public readonly record struct MinMax
{
    public int Min { get; }
    public int Max { get; }

    public MinMax(int a, int b)
    {
        Min = Math.Min(a, b);
        Max = Math.Max(a, b);
    }

    public string MinToString() => NumberFormat.Times(Min);

    /// <summary>"x50" for a fixed amount, else "50 - 100".</summary>
    public override string ToString() => Min == Max ? MinToString() : $"{NumberFormat.Grouped(Min)} - {NumberFormat.Grouped(Max)}";
}
