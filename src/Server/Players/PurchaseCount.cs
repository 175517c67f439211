namespace Ironvale.Server;

/// <summary>How often an offer was bought in the availability window that began at the given time.</summary>
internal sealed record PurchaseCount(long Window, int Count)
{
    public static int Of(Player player, string offer, long window) =>
        player.Belongings.Purchases.TryGetValue(offer, out PurchaseCount? known) && known.Window == window ? known.Count : 0;
}
