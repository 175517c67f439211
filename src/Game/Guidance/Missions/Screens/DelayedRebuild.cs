namespace Ironvale.Game.UI;

/// <summary>Holds back the rebuild of a list while a reward flies out of one of its rows.</summary>
internal sealed class DelayedRebuild
{
    private int m_RunningClaims;
    private bool m_IsRequested;

    public void Request() => m_IsRequested = true;

    public void StartClaim() => m_RunningClaims++;

    public void FinishClaim() => m_RunningClaims = Math.Max(m_RunningClaims - 1, 0);

    public bool IsDue => m_IsRequested && m_RunningClaims == 0;

    /// <summary>Call it when the list is rebuilt.</summary>
    public void Reset()
    {
        m_IsRequested = false;
        m_RunningClaims = 0;
    }
}
