namespace Ironvale.Game;

/// <summary>Balances that arrive with the response to any request.</summary>
public sealed partial class ServerInterface
{
    /// <summary>Takes the server's balances after an action.</summary>
    private static void SetCurrencies(CurrencySource source, long[]? amounts) => CurrencyManager.Instance!.SetCurrencies(
        source.ToString(), amounts ?? throw new InvalidOperationException($"The response to {source} has no currencies"));

    /// <summary>Corrects a booking that the server has refused or that differs from its own.</summary>
    private static void ConfirmBooking(long[]? totals) => SetCurrenciesIfPresent(CurrencySource.none, totals);

    private static void SetCurrenciesIfPresent(CurrencySource source, long[]? amounts)
    {
        if (amounts != null)
            SetCurrencies(source, amounts);
    }
}
