namespace Ironvale.Messages;

/// <summary>The keys of <see cref="BattleRewards.rewards"/> and <see cref="BattleDetails.rewards"/>.</summary>
public static class RewardKeys
{
    public const string METAL = "Metal";
    public const string OIL = "Oil";
    public const string GOLD = "Intel";
    public const string DIAMONDS = "HardCurrency";
    public const string TROPHIES = "trophies";
}
