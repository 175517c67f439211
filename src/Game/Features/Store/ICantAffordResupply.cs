namespace Ironvale.Game;

/// <summary>Offers to pay in Diamonds what the player lacks.</summary>
public interface ICantAffordResupply
{
    /// <param name="cost">The whole price.</param>
    /// <param name="type">Its currency.</param>
    /// <param name="onPaid">What the player wanted in the first place.</param>
    void Initialize(long cost, CurrencyType type, Action onPaid);
}
