using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Moves the contents of opened crates into the wallet.</summary>
public sealed partial class CargoManager
{
    private const string SOURCE_PREFIX = "cargo_";

    /// <summary>Takes the balances that come with a crate. Its cards and items follow when the player has seen them.</summary>
    public static void SetCurrencies(CargoOpenedResult? result, string source)
    {
        if (result?.cur is { } totals)
            CurrencyManager.Instance.SetCurrencies(SOURCE_PREFIX + source, totals);
    }

    /// <summary>Adds the result's cards and items and those of the crates inside it.</summary>
    private static void AddCargoContentsToWallet(CargoOpenedResult result, string source)
    {
        foreach (ItemInfo item in result.items ?? [])
            PlayerWallet.Get()?.GetItems().Add(item.id, item.quantity, source);
        foreach (CardInfo card in result.cards ?? [])
            PlayerWallet.AddCardToWallet(card.coreid, card.quantity, source);
        if (result.cards?.Sum(static card => card.quantity) is > 0 and int collected)
            OnCardsCollected?.Invoke(collected);

        foreach (CargoOpenedResult inner in result.cargoes ?? [])
            AddCargoContentsToWallet(inner, source);
    }
}
