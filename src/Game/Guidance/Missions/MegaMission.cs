namespace Ironvale.Game;

/// <summary>The monthly meter: its points, and which of its tiers are claimed. Tiers can be claimed in any order.</summary>
public sealed class MegaMission
{
    private readonly bool[] m_TierRewarded = [];
    private readonly long m_StartTime;
    private int m_MegaPoints;

    public MegaMission()
    {
    }

    public MegaMission(MegaMissionUpdate update)
    {
        m_StartTime = update.start_time;
        m_MegaPoints = update.cur_count;
        m_TierRewarded = [update.tier1_rewarded > 0, update.tier2_rewarded > 0, update.tier3_rewarded > 0];
    }

    public long StartTime => m_StartTime;

    /// <summary>A list that was requested before a claim doesn't know of it yet.</summary>
    public void KeepClaimsOf(MegaMission? previous)
    {
        if (previous?.m_StartTime != m_StartTime)
            return;
        for (int tier = 0; tier < m_TierRewarded.Length; tier++)
            m_TierRewarded[tier] |= previous.m_TierRewarded.ElementAtOrDefault(tier);
    }

    public int GetMegaPoints() => m_MegaPoints;

    public void IncrementCompletedMissions(int points) => m_MegaPoints += points;

    public bool IsTierRewarded(string tierID) => m_TierRewarded.ElementAtOrDefault(MissionManager.GetMegaMissionData(tierID).Index);

    /// <summary>Marks the tier at once, so that a rebuilt list doesn't offer it again before the response.</summary>
    public void ClaimReward(string tierID)
    {
        int index = MissionManager.GetMegaMissionData(tierID).Index;
        if (index < m_TierRewarded.Length)
            m_TierRewarded[index] = true;
        ServerInterface.ClaimMegaMission(index + 1);
    }
}
