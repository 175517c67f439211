using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Pays a track's reached rewards one by one: a tooltip names each, and it flies to its place.</summary>
public sealed class EventProgressionRewardSequence(EventProgressionTrackerWidget2 widget, ProgressionComponent track)
{
    private const float TOOLTIP_DURATION = 2, LONG_PAUSE = .5f, SHORT_PAUSE = .25f;

    private readonly EventProgress m_EventProgress = track.GetEventProgress()!;
    private ClaimProgressionRewardResponse? m_CollectRewardResponse;

    /// <summary>Once the event has ended the server pays nothing more; what is left comes by mail.</summary>
    private bool IsRunOver => track.GetEventInstanceID() != m_EventProgress.EventInstanceID || track.GetEventData()?.IsActive(ServerTime.UtcNow) != true;

    public void Start(Action? onComplete) => widget.Run(CollectRewards(onComplete));

    private IEnumerator CollectRewards(Action? onComplete)
    {
        ProgressionReward[] rewards = [.. m_EventProgress.GetSortedUncollectedProgressionRewardIDs(track.ID).Select(static id => ProgressionRewardDB.Get(id)!)];
        foreach (ProgressionReward reward in rewards)
        {
            yield return Wait.Seconds(SHORT_PAUSE);
            if (IsRunOver)
                break;
            yield return CollectReward(reward);
            yield return Wait.Seconds(SHORT_PAUSE);
        }

        onComplete?.Invoke();
    }

    private IEnumerator CollectReward(ProgressionReward reward)
    {
        // A crate is claimed first, so that its contents arrive during the animations.
        m_CollectRewardResponse = null;
        if (reward.ContainsCargo())
            Claim(reward);
        yield return ShowTooltip(reward);
        widget.MarkRewardCollected(reward);
        yield return Wait.Seconds(LONG_PAUSE);
        if (!reward.ContainsCargo())
        {
            if (IsRunOver)
                yield break;
            Claim(reward);
        }

        yield return reward.ContainsCargo() && reward.GetCurrencyType() == CurrencyType.None
            ? OpenCargo()
            : Wait.ForCallback(done => reward.FlyFrom(widget.GetRewardTransform(reward), done));
    }

    private IEnumerator ShowTooltip(ProgressionReward reward)
    {
        RewardBar.ShowTooltip(reward, widget.GetScreenPositionForReward(reward));
        for (float elapsed = 0; elapsed < TOOLTIP_DURATION && !Pointer.Down; elapsed += Time.Step)
            yield return null;
        TooltipScreen.Get()?.LargeTip?.CloseTooltip();
    }

    private void Claim(ProgressionReward reward) =>
        EventProgressionManager.Instance!.ClaimReward(
            m_EventProgress.EventInstanceID, track.ID, reward.ID, response => OnClaimProgressionReward(reward, response));

    private bool OnClaimProgressionReward(ProgressionReward reward, ClaimProgressionRewardResponse response)
    {
        // The late response for the previous reward, which had no crate, must not end the wait for this one.
        if (reward.ContainsCargo())
            m_CollectRewardResponse = response;
        return true;
    }

    private IEnumerator OpenCargo()
    {
        yield return Wait.Until(() => m_CollectRewardResponse != null);
        if (m_CollectRewardResponse!.cargo_item is not { } crate)
            yield break;

        // The reveal needs the clicks that the overlay blocks. Without a finish action it would end in the crate menu.
        LoadingScreenManager.Instance?.HideLoadingOverlay();
        yield return Wait.ForCallback(done => CargoManager.StartCargoSequence(EventRewards.CRATE_SOURCE, crate, done));
        LoadingScreenManager.Instance?.ShowLoadingOverlay(0);
    }
}
