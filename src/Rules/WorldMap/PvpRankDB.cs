namespace Ironvale.Rules;

/// <summary>The tiers of the trophy ladder, in ascending order.</summary>
public sealed class PvpRankDB : DataBase<PvPRank, int>
{
    /// <summary>The tier that a number of trophies reaches.</summary>
    public int GetTier(int trophies)
    {
        int tier = 0;
        foreach (PvPRank row in GetValues())
        {
            if (trophies < row.m_VPUnlocked)
                break;
            tier++;
        }

        return tier;
    }

    /// <summary>
    /// Returns the new tier for a trophy count: promotion is immediate, demotion only happens below the lower threshold.
    /// </summary>
    public int GetTierAfter(int tier, int trophies)
    {
        tier = Math.Max(tier, GetTier(trophies));
        while (tier > 1 && trophies < Get(tier)?.m_VPDemoted)
            tier--;
        return Math.Max(1, tier);
    }
}
