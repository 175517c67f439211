/*
 * Accumulates what one request draws: Lockers calls Give once per prize, which changes the player
 * at once and adds the same amount to the totals that the response is built from. Use a new
 * instance for each request, as the totals are not reset.
 */
namespace Ironvale.Server;

/// <summary>Grants a player's locker draws and collects them for the response.</summary>
internal sealed class LockerDrops(Request request, Loot loot)
{
    public Dictionary<string, int> Cards { get; } = [];
    public Dictionary<string, int> Items { get; } = [];
    public long[] Added { get; } = new long[request.Player.Wallet.Amounts.Length];
    public List<CargoOpenedResult> Crates { get; } = [];

    public void Give(BuyoutDropData drop, Faction faction)
    {
        Player player = request.Player;
        // The upper bound of Next is exclusive, so 1 is added: a range of 2 to 5 calls Next(2, 6).
        int amount = Dice.Shared.Next(drop.ItemQuantityMin, drop.ItemQuantityMax + 1);
        switch (drop.ItemType)
        {
            case BuyoutItemType.Currency:
                FactionCurrency slot = Currencies.ConvertCurrency(drop.CurrencyType, faction);
                player.Wallet.Change(slot, amount, drop.ID);
                Added[(int)slot] += amount;
                break;
            case BuyoutItemType.Card:
                loot.GiveCards(request, drop.ItemName, amount);
                DropResult.Add(Cards, drop.ItemName, amount);
                break;
            case BuyoutItemType.Item:
                player.Belongings.Items[drop.ItemName] = player.Belongings.Items.GetValueOrDefault(drop.ItemName) + amount;
                DropResult.Add(Items, drop.ItemName, amount);
                break;
            case BuyoutItemType.Cargo:
                // Each crate is opened separately, with its own result, at the player's tier in
                // the locker's faction.
                for (int i = 0; i < amount; i++)
                    Crates.Add(loot.Open(request, drop.ItemName, faction, player[faction].Tier));
                break;
        }
    }
}
