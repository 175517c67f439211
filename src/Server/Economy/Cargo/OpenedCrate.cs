namespace Ironvale.Server;

/// <summary>What a crate gave the player, kept so that a reroll can take it back.</summary>
internal sealed class OpenedCrate
{
    public string Cargo { get; init; } = "";
    public Faction Faction { get; init; }
    public int Tier { get; init; }
    public DropResult Drops { get; init; } = new();

    /// <summary>The cards that the player did not own before.</summary>
    public List<string> NewCards { get; init; } = [];

    /// <returns>False, with nothing changed, if the player has spent any of it.</returns>
    public bool TryTakeBack(Player player)
    {
        Belongings own = player.Belongings;
        if (Drops.Currencies.Any(drop => player.Wallet[Currencies.ConvertCurrency(drop.Key, Faction)] < drop.Value)
            || Drops.Items.Any(drop => own.Items.GetValueOrDefault(drop.Key) < drop.Value)
            || Drops.Cards.Any(drop => (own.Cards.GetValueOrDefault(drop.Key)?.Spare ?? 0) < drop.Value))
        {
            return false;
        }

        foreach ((CurrencyType currency, int amount) in Drops.Currencies)
            player.Wallet.Change(Currencies.ConvertCurrency(currency, Faction), -amount, "reroll of " + Cargo);
        foreach ((string item, int amount) in Drops.Items)
            own.Items[item] -= amount;
        foreach ((string card, int amount) in Drops.Cards)
            own.Cards[card].Spare -= amount;
        foreach (string card in NewCards.Where(card => own.Cards[card] is { Spare: 0, Level: 1, Rank: 0 }))
            own.Cards.Remove(card);
        return true;
    }
}
