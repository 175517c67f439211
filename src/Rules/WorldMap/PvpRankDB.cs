namespace Ironvale.Rules;

/// <summary>The tiers of the trophy ladder, in rising order.</summary>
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

    /// <summary>The tier of a player who stood in one and now has these trophies: up at once, down only below the lower mark.</summary>
    public int GetTierAfter(int tier, int trophies)
    {
        tier = Math.Max(tier, GetTier(trophies));
        while (tier > 1 && trophies < Get(tier)?.m_VPDemoted)
            tier--;
        return Math.Max(1, tier);
    }
}
