/*
 * Generates the stealing limits per headquarters level and the donation limits per tier. Nothing
 * is read from the design tables: the numbers come from the constants here and from the economy's
 * loot and capacity.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>The limits of raid losses and alliance donations.</summary>
internal sealed class RaidSheets(BaseEconomy economy) : ISheetMaker
{
    private const int TIERS = 10;
    private const int LOSSES_PER_DAY = 3;
    /// <summary>
    /// Shares are fractions of 1 although the fields are called percent, so 0.2 is a fifth.
    /// </summary>
    private const float STORED = 0.2f;
    private const float UNCOLLECTED = 0.5f;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        for (int hq = 1; hq <= BaseEconomy.HQ_LEVELS; hq++)
            sheets.Add(MakeStealing(hq));
        for (int tier = 1; tier <= TIERS; tier++)
            sheets.Add(MakeDonation(tier));
    }

    /// <summary>
    /// What can be stolen is capped by the same GetLoot that pays for camps and challenges, which
    /// ties raids to battles of that level. Below the first level with gold, both gold shares are
    /// 0. The fields named Credits and Intel both take their amounts from gold.
    /// </summary>
    private ResourceStealing MakeStealing(int hq) => new()
    {
        m_OppHQLvl = hq,
        m_StoredMetalPercent = STORED,
        m_UncollectedMetalPercent = UNCOLLECTED,
        m_MaxMetalAvailable = economy.GetLoot(CurrencyType.Metal, hq),
        m_StoredOilPercent = STORED,
        m_UncollectedOilPercent = UNCOLLECTED,
        m_MaxOilAvailable = economy.GetLoot(CurrencyType.Oil, hq),
        m_StoredCreditsPercent = hq < ResourceRules.FIRST_LEVEL_WITH_GOLD ? 0 : STORED,
        m_UncollectedCreditsPercent = hq < ResourceRules.FIRST_LEVEL_WITH_GOLD ? 0 : UNCOLLECTED,
        m_MaxCreditsAvailable = economy.GetLoot(CurrencyType.Gold, hq),
        m_ProtectedResources_Metal = GetProtected(CurrencyType.Metal, hq, 5000),
        m_ProtectedResources_Oil = GetProtected(CurrencyType.Oil, hq, 5000),
        m_ProtectedResources_Intel = GetProtected(CurrencyType.Gold, hq, 1000),
        m_MaxBattlesLossProcessed_PerDay = LOSSES_PER_DAY,
    };

    /// <summary>
    /// A tenth of the storage capacity is protected, rounded to two significant digits: 12345 gives
    /// 1200. Dividing by 10.0 keeps the fraction for the rounding.
    /// </summary>
    private int GetProtected(CurrencyType currency, int hq, int bareBase) => Growth.RoundPrice(economy.GetCapacity(currency, hq, bareBase) / 10.0);

    /// <summary>Requests grow by a tenth of the first tier's per tier; one member donates at most half.</summary>
    private static AllianceDonationLimits MakeDonation(int tier)
    {
        // Tier 1 gives 10, 4 and 1. Tier 10 has the factor 1.9 and gives 19, 8 and 2, of which one
        // member may donate 9, 4 and 1.
        int common = Scale(10, tier), rare = Scale(4, tier), epic = Scale(1, tier);
        return new AllianceDonationLimits
        {
            m_PvPTier = tier,
            m_Request_Common = common,
            m_Request_Rare = rare,
            m_Request_Epic = epic,
            m_Donate_Common = Half(common),
            m_Donate_Rare = Half(rare),
            m_Donate_Epic = Half(epic),
            m_DailyDonationLimit = 30,
            m_RequestCooldownHrs = 8,
            m_RewardPlayerXP_Common = 2,
            m_RewardPlayerXP_Rare = 10,
            m_RewardPlayerXP_Epic = 40,
            m_RewardArdel_Common = 2,
            m_RewardArdel_Rare = 10,
            m_RewardArdel_Epic = 40,
        };
    }

    private static int Scale(int first, int tier) => Growth.Round(first * (1 + 0.1 * (tier - 1)));

    /// <summary>
    /// Integer division would turn a request of 1 into 0, and nobody could donate, so one member
    /// may then fill it alone.
    /// </summary>
    private static int Half(int request) => Math.Max(1, request / 2);
}
