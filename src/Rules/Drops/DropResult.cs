namespace Ironvale.Rules;

/// <summary>What came out of drop tables.</summary>
public sealed class DropResult
{
    /// <summary>Cards by core name, one entry for each draw.</summary>
    public List<(string Name, int Quantity)> Cards { get; } = [];
    public List<(string Id, int Quantity)> Items { get; } = [];

    /// <summary>Indexed by <see cref="FactionCurrency"/>.</summary>
    public long[] Currencies { get; } = new long[(int)FactionCurrency.NumTypes];
}
