/*
 * Holds one row of donation rules per tier, with the tier as its key. Amounts that depend on
 * rarity have a field for each of three rarities, and the getters choose among them through Pick.
 * The daily limit and the request cooldown apply to the tier as a whole.
 */
namespace Ironvale.Rules;

/// <summary>The donation limits and rewards for the members of a tier.</summary>
[Sheet(JSON_NAME)]
public sealed class AllianceDonationLimits : IDataDictItem<int>
{
    public const string JSON_NAME = "AllianceDonation";

    public int m_PvPTier;
    public int m_Donate_Common;
    public int m_Donate_Rare;
    public int m_Donate_Epic;
    public int m_DailyDonationLimit;
    public int m_Request_Common;
    public int m_Request_Rare;
    public int m_Request_Epic;
    /// <summary>
    /// Counted in hours.
    /// </summary>
    public int m_RequestCooldownHrs;
    public int m_RewardPlayerXP_Common;
    public int m_RewardPlayerXP_Rare;
    public int m_RewardPlayerXP_Epic;
    public int m_RewardArdel_Common;
    public int m_RewardArdel_Rare;
    public int m_RewardArdel_Epic;

    public int GetID() => m_PvPTier;

    /// <summary>
    /// The arguments must go in the order common, rare, epic; all are integers, so the compiler
    /// wouldn't notice a swap. A Legendary card gets 0 here, as in the other getters.
    /// </summary>
    public int GetRequest(Rarity rarity) => Pick(rarity, m_Request_Common, m_Request_Rare, m_Request_Epic);

    public int GetDonate(Rarity rarity) => Pick(rarity, m_Donate_Common, m_Donate_Rare, m_Donate_Epic);

    public int GetRewardPlayerXP(Rarity rarity) =>
        Pick(rarity, m_RewardPlayerXP_Common, m_RewardPlayerXP_Rare, m_RewardPlayerXP_Epic);

    public int GetRewardArdel(Rarity rarity) => Pick(rarity, m_RewardArdel_Common, m_RewardArdel_Rare, m_RewardArdel_Epic);

    /// <summary>Legendary cards can't be donated.</summary>
    private static int Pick(Rarity rarity, int common, int rare, int epic) => rarity switch
    {
        Rarity.Common => common,
        Rarity.Rare => rare,
        Rarity.Epic => epic,
        _ => 0,
    };
}
