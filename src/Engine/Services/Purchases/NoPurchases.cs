namespace Ironvale.Engine;

/// <summary>A desktop has no store for real money: this one is never ready and knows no prices.</summary>
public sealed class NoPurchases : IPurchases
{
    public bool IsReady => false;

    public string? GetPrice(string productID) => null;

    public void Buy(string productID) => Log.Error($"[Purchases] Cannot buy {productID}: there is no platform store");
}
