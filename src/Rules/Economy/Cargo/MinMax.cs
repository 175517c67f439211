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

    /// <summary>For currencies: "50" for a fixed amount, else "50 – 100".</summary>
    public string ToAmount() => Min == Max ? NumberFormat.Grouped(Min) : $"{NumberFormat.Grouped(Min)} – {NumberFormat.Grouped(Max)}";

    /// <summary>For things that are counted: "x5" for a fixed number, else "5 – 10".</summary>
    public override string ToString() => Min == Max ? MinToString() : ToAmount();
}
