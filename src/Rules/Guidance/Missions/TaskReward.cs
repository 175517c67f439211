/*
 * Holds what a task pays and works out which single reward applies. Column setters write each
 * currency amount into m_CurrencyRewards at the index of its CurrencyType, and the getters search
 * that array for the first positive amount. The used enum values must therefore stay below its
 * length of 12.
 */
namespace Ironvale.Rules;

/// <summary>The reward of missions, achievements, tips, meter tiers and calendar days: a crate, an item or one currency.</summary>
public abstract class TaskReward : IDataDictItem<string>
{
    public string ID = "";
    [LinksTo<ItemData>] public string ItemRewardID = "";
    public int ItemRewardCount;
    [LinksTo<CargoShipmentContents>] public string RewardCargoID = "";

    /// <summary>Amounts by currency type.</summary>
    public int[] m_CurrencyRewards = new int[12];

    public string GetID() => ID;

    /// <summary>The first currency that is paid, or None.</summary>
    public CurrencyType GetRewardCurrencyType() => (CurrencyType)m_CurrencyRewards.AsSpan().IndexOfAnyExceptInRange(int.MinValue, 0);

    /// <summary>
    /// The order decides when several rewards are filled in: a crate counts as 1 and hides the
    /// rest, and an item count hides the currencies.
    /// </summary>
    public int GetRewardQuantity()
    {
        if (RewardCargoID.Length > 0)
            return 1;
        if (ItemRewardCount >= 1)
            return ItemRewardCount;

        CurrencyType currency = GetRewardCurrencyType();
        // Without a positive amount the search gives -1, which has to be caught as None before it
        // is used as an index.
        return currency == CurrencyType.None ? 0 : m_CurrencyRewards[(int)currency];
    }

    [Column("Diamonds")]
    public void SetRewardValueDiamonds(int amount) => m_CurrencyRewards[(int)CurrencyType.HardCurrency] = amount;

    /// <summary>
    /// Column names and currency names differ: Intel fills Gold, Minerals fills Metal and Credits
    /// fills Unit.
    /// </summary>
    [Column("Intel")]
    public void SetRewardIntel(int amount) => m_CurrencyRewards[(int)CurrencyType.Gold] = amount;

    [Column("Oil")]
    public void SetRewardOil(int amount) => m_CurrencyRewards[(int)CurrencyType.Oil] = amount;

    [Column("Minerals")]
    public void SetRewardMinerals(int amount) => m_CurrencyRewards[(int)CurrencyType.Metal] = amount;

    [Column("Credits")]
    public void SetRewardCredits(int amount) => m_CurrencyRewards[(int)CurrencyType.Unit] = amount;
}
