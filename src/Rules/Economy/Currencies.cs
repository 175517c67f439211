namespace Ironvale.Rules;

/// <summary>Converts between kinds of currency and slots of the wallet, and between currencies and Diamonds.</summary>
public static class Currencies
{
    private static readonly string[] s_ExchangeRateKeys =
        ["", "DiamondsPerIntel", "DiamondsPerOil", "DiamondsPerMineral", "DiamondsPerCredit", ""];

    public static CurrencyType ConvertCurrency(FactionCurrency slot) => slot switch
    {
        FactionCurrency.HardCurrency => CurrencyType.HardCurrency,
        >= FactionCurrency.Gold and <= FactionCurrency.Unit => (CurrencyType)slot,
        >= FactionCurrency.SkarnGold and <= FactionCurrency.SkarnUnit => (CurrencyType)(slot - 4),
        >= FactionCurrency.AllianceCurrency and <= FactionCurrency.EventCurrency05 => (CurrencyType)(slot - 4),
        _ => CurrencyType.None,
    };

    /// <summary>The slot in which a faction keeps a currency; any faction other than Brask uses Skarn's.</summary>
    public static FactionCurrency ConvertCurrency(CurrencyType currency, Faction faction) => currency switch
    {
        CurrencyType.HardCurrency => FactionCurrency.HardCurrency,
        >= CurrencyType.Gold and <= CurrencyType.Unit =>
            (FactionCurrency)currency + (faction == Faction.Brask ? 0 : 4),
        >= CurrencyType.Alliance and <= CurrencyType.EventCurrency05 => (FactionCurrency)(currency + 4),
        _ => FactionCurrency.None,
    };

    /// <summary>The Diamonds that an amount of a currency costs; 0 for currencies that are not sold.</summary>
    public static int ExchangeToHardCurrency(DesignTables tables, CurrencyType currency, long amount)
    {
        if (currency < 0 || (int)currency >= s_ExchangeRateKeys.Length || s_ExchangeRateKeys[(int)currency].Length == 0)
            return 0;
        if (tables.Globals.TryGet(s_ExchangeRateKeys[(int)currency], out GlobalTunable? rate))
            return (int)MathF.Ceiling(rate.FloatValue * amount);

        tables.LogError($"BraskUtil.ConvertCurrency() Exchange rate converting {currency} to Diamonds does not exist.");
        return 0;
    }
}
