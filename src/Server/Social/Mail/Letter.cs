namespace Ironvale.Server;

/// <summary>A stored mail. Title and description are text keys or literal texts.</summary>
internal sealed record Letter(string Title, string Description, CurrencyType Currency, long Amount)
{
    /// <summary>Diamonds, Gold, Oil, Metal and Credits.</summary>
    public long[] ToAmounts()
    {
        long[] amounts = new long[(int)CurrencyType.Unit + 1];
        amounts[(int)Currency] = Amount;
        return amounts;
    }
}
