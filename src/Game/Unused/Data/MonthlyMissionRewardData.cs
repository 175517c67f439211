namespace Ironvale.Game;

/// <summary>The state of a monthly reward, measured on the clock of this run. Tiers are numbered from 1.</summary>
/// <remarks>Unused: without a caller; the server keeps the monthly progress.</remarks>
public sealed class MonthlyMissionRewardData(float secondsRemaining, int missionsCompleted, bool[] tiersRewarded)
{
    private readonly bool[] m_TiersRewarded = tiersRewarded;
    private float m_ExpiryTime = (float)Time.RealNow + secondsRemaining;
    private int m_MissionsCompleted = missionsCompleted;

    public float GetTimeRemaining() => MathF.Max(m_ExpiryTime - (float)Time.RealNow, 0);

    public int GetDaysRemaining()
    {
        DateTime date = ServerTime.Epoch.AddSeconds(GetTimeRemaining());
        return DateTime.DaysInMonth(date.Year, date.Month) - date.Day + 1;
    }

    public int GetMissionsCompleted() => m_MissionsCompleted;

    public void IncrementCompletedMissions() => m_MissionsCompleted++;

    public bool IsTierRewarded(int tier) => m_TiersRewarded.ElementAtOrDefault(tier - 1);

    public void ClaimReward(int tier)
    {
        if (tier >= 1 && tier <= m_TiersRewarded.Length)
            m_TiersRewarded[tier - 1] = true;
    }

    public void Reset(float secondsRemaining)
    {
        m_ExpiryTime = (float)Time.RealNow + secondsRemaining;
        m_MissionsCompleted = 0;
        Array.Clear(m_TiersRewarded);
    }
}
