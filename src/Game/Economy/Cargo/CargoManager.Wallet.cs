using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Moves the contents of opened crates into the wallet.</summary>
public sealed partial class CargoManager
{
    private const string SOURCE_PREFIX = "cargo_";

    private IEnumerable<CargoOpenedResult?> Unbooked => m_Queue.Select(static delivery => delivery.Result).Append(m_CachedCargo);

    /// <summary>Takes the result's currency totals, and adds its cards and items and those of the crates inside it.</summary>
    public static void AddCargoContentsToWallet(CargoOpenedResult result, string source)
    {
        if (result.cur is { } totals)
            CurrencyManager.Instance.SetCurrencies(source, totals);
        AddItemsAndCards(result, source);
    }

    private static void AddItemsAndCards(CargoOpenedResult result, string source)
    {
        foreach (ItemInfo item in result.items ?? [])
            PlayerWallet.Get()?.GetItems().Add(item.id, item.quantity, source);
        foreach (CardInfo card in result.cards ?? [])
            PlayerWallet.AddCardToWallet(card.coreid, card.quantity, source);
        if (result.cards?.Sum(static card => card.quantity) is > 0 and int collected)
            EventProgressionHandler.HandleCardCollect(collected);

        foreach (CargoOpenedResult inner in result.cargoes ?? [])
            AddItemsAndCards(inner, source);
    }

    private void DiscardOutdatedTotals(string source)
    {
        if (source == nameof(CurrencySource.leave_alliance))
            ForfeitTokens();
        else if (!source.StartsWith(SOURCE_PREFIX, StringComparison.Ordinal))
            DiscardOutdatedTotals();
    }

    /// <summary>The game itself takes a member's tokens, without a response that has the other currencies.</summary>
    private void ForfeitTokens()
    {
        foreach (CargoOpenedResult? result in Unbooked)
            result?.cur?[(int)FactionCurrency.AllianceCurrency] = 0;
    }

    /// <summary>Totals from a later response already include the crates that are still being shown, and must not be overwritten.</summary>
    private void DiscardOutdatedTotals()
    {
        foreach (CargoOpenedResult? result in Unbooked)
            result?.dropTableResult?.cur = null;
    }
}
