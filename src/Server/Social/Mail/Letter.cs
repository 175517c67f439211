namespace Ironvale.Server;

/// <summary>A mail as it is kept. Title and description are keys of texts, or the texts themselves.</summary>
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
