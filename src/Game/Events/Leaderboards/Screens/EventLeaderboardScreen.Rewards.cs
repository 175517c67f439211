/*
 * Runs the reward walk as a coroutine on top of the normal leaderboard screen.
 * SetupAndCollectRewards prepares the boards without fetching them, then CollectRewardSequence
 * locks the controls and handles the collectable boards one after another. For each, the side
 * widget waits for the player's press and calls back. EndCollection undoes the lock, both at the
 * end of the walk and when the screen closes.
 */
using System.Collections;

namespace Ironvale.Game.UI;

/// <summary>Walks the player through their own reward and their alliance's: all but the standing is veiled until it is collected.</summary>
public sealed partial class EventLeaderboardScreen
{
    /// <summary>
    /// Remembers just the controls that were interactable before the walk, so EndCollection doesn't
    /// enable one that was off for another reason.
    /// </summary>
    private readonly List<Control> m_DisabledControls = [];

    [Authored] private RectTransform m_InputBlocker = null!;

    private bool m_IsCollecting;

    public void SetupAndCollectRewards(ProgressionComponent track, Action? onComplete)
    {
        SetupInternal(track, getLeaderboards: false);
        Run(CollectRewardSequence(onComplete));
    }

    /// <summary>
    /// The first flag covers the whole walk, the second a claim that the player starts from the
    /// side panel outside it.
    /// </summary>
    public override bool CanClose() => !m_IsCollecting && !m_SideWidget.IsCollecting;

    private IEnumerator CollectRewardSequence(Action? onComplete)
    {
        m_IsCollecting = true;

        // Reward tiles only show a tooltip, and the prize must not look greyed out.
        m_DisabledControls.AddRange(
            Object.GetAllBelow<Control>(inactive: true).Where(static control => control.Interactable && control.Get<EventRewardWidget>() == null));
        m_DisabledControls.ForEach(static control => control.Interactable = false);
        // A screen without a zoop animation passes the second test, since null is not true.
        yield return Wait.Until(() => !IsWaitingToOpen() && Get<UIZoopAnimation>()?.IsZooping() != true);

        foreach (EventLeaderboardCollection collection in Collections)
        {
            if (m_EventProgress!.CanCollectLeaderboardReward(collection.LeaderboardID))
                yield return RewardSequence(collection);
        }

        EndCollection();
        m_SideWidget.UpdateLocalWidgetButtonVisibility();
        // If no board had a reward, none has been activated yet and the list would stay empty.
        if (m_ActiveCollection == null && Collections.FirstOrDefault() is { } first)
            SetActiveCollection(first);
        EventHubScreen.Get()?.UpdateScrollAreaSorting();
        onComplete?.Invoke();
    }

    private IEnumerator RewardSequence(EventLeaderboardCollection collection)
    {
        m_InputBlocker.Object.Active = true;
        SetActiveCollection(collection);
        // Activating a board may have requested its first page, and the own standing must be there
        // before its button is offered.
        yield return Wait.Until(() => !collection.GettingEntries);
        yield return Wait.ForCallback(done => m_SideWidget.DoRewardCollectionSequence(collection, m_InputBlocker, done));
    }

    /// <summary>
    /// Can run twice, or without a walk before it: the list is then empty and the other steps set
    /// the same state again.
    /// </summary>
    private void EndCollection()
    {
        m_IsCollecting = false;
        m_SideWidget.RestoreLocalWidgets();
        m_InputBlocker.Object.Active = false;
        m_DisabledControls.ForEach(static control => control.Interactable = true);
        m_DisabledControls.Clear();
    }
}
