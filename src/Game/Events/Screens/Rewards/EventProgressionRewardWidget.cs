/*
 * Extends the shared reward widget through OnSetup, which runs at the end of each inherited Setup
 * and derives the marks from the track's progress.
 */
namespace Ironvale.Game;

/// <summary>A reward on a track's bar, with its points and whether it is ready or collected.</summary>
public sealed class EventProgressionRewardWidget : EventRewardWidget
{
    [Authored] private Image? m_PointsImage;
    [Authored] private Text m_PointsText = null!;
    [Authored] private SceneObject[] m_CollectedObjects = [];
    [Authored] private SceneObject m_ReadyMark = null!;

    /// <summary>Frames the reward that comes next.</summary>
    [Authored] private SceneObject m_NextMark = null!;

    public void SetCollectedObjectsActive(bool active)
    {
        foreach (SceneObject mark in m_CollectedObjects)
            mark.Active = active;
    }

    /// <summary>
    /// Can only turn the ready mark off: passing false restores the colours but doesn't bring the
    /// mark back, which takes a new Setup.
    /// </summary>
    public void ShowCollected(bool collected)
    {
        SetCollectedObjectsActive(collected);
        SetRewardImageGreyscale(collected);
        m_ReadyMark.Active &= !collected;
    }

    protected override void OnSetup(EventReward reward)
    {
        ProgressionComponent track = reward.GetTrack()!;
        EventProgress progress = track.GetEventProgress()!;
        // The ready mark is set first, because the next mark is shown only without it and
        // ShowCollected can only clear it.
        m_ReadyMark.Active = progress.CanCollectProgressionReward(reward.ID);
        m_NextMark.Active = !m_ReadyMark.Active && track.GetNextReward() == reward;
        ShowCollected(progress.IsProgressionRewardCollected(reward.ID));
        m_PointsImage?.Sprite = track.GetPointsImage();
        LocUtil.AssignText(m_PointsText, reward.GetDisplayRequirement());
    }
}
