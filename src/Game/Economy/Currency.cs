/*
 * Keeps the running balance of one slot; DeductAmount refuses an amount above the balance and
 * leaves the balance unchanged, while SetAmount and AddAmount take over what they are given
 * without a check.
 */
namespace Ironvale.Game;

/// <summary>One slot of the wallet.</summary>
public sealed class Currency(FactionCurrency slot, long amount)
{
    private long m_Amount = amount;

    public FactionCurrency GetCurrencyType() => slot;

    public long GetAmount() => m_Amount;

    public void SetAmount(long amount) => m_Amount = amount;

    public bool AddAmount(long amount)
    {
        m_Amount += amount;
        return true;
    }

    public bool CanAfford(long amount) => m_Amount >= amount;

    public bool DeductAmount(long amount)
    {
        if (!CanAfford(amount))
            return false;
        m_Amount -= amount;
        return true;
    }
}
