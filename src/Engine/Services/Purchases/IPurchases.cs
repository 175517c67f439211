namespace Ironvale.Engine;

/// <summary>The platform's store for real money.</summary>
public interface IPurchases
{
    bool IsReady { get; }

    /// <summary>The price in the player's currency; null for a product that the store doesn't know.</summary>
    string? GetPrice(string productID);

    void Buy(string productID);
}
