/*
 * Lets two seconds pass after loading, then queues the tier popup whenever the stored unlocked
 * tier exceeds the last one queued.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Queues the tier popup when the wallet has recorded a new tier.</summary>
public sealed class PlayerProgressionManager : LoadingClientBehaviour
{
    private float m_AwakeDelay = 2;
    /// <summary>
    /// Keeps later passes from queueing the same tier again while its popup still waits to open.
    /// </summary>
    private int m_LastTierQueued;

    protected override void PostLoadUpdate()
    {
        if (m_AwakeDelay > 0)
            m_AwakeDelay -= Time.Step;
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_AwakeDelay > 0 || PlayerPreferences.UnlockedTier <= m_LastTierQueued)
            return;
        m_LastTierQueued = PlayerPreferences.UnlockedTier;
        ScreenManager.Get().EnqueueScreen(ScreenType.PlayerProgression, new PlayerProgressionPopupData(ProgressionType.TierUp));
    }
}
