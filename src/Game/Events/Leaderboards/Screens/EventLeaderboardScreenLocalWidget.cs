/*
 * Shows the own standing and lets the player claim its reward, either freely or as a step of the
 * screen's reward walk. Setup must come first, as it sets the board and progress that the rest
 * reads. A press on the collect button checks the claim again, runs RewardCollectionSequence and
 * ends in Finish, which calls back to the walk if one is waiting. Both ways share IsCollecting,
 * which keeps the screen open and its tabs fixed meanwhile.
 */
using System.Collections;

namespace Ironvale.Game.UI;

/// <summary>Base class for the standing of the player or of their alliance, with the button that collects its reward.</summary>
public abstract class EventLeaderboardScreenLocalWidget : Behaviour
{
    private const float CLOSING_PAUSE = .5f;

    [Authored] private Text m_NoRewardText = null!;
    [Authored] private Button m_RewardsListButton = null!, m_CollectRewardButton = null!;

    private LeaderboardComponent? m_Leaderboard;
    private EventProgress? m_EventProgress;
    /// <summary>
    /// Set only during a reward walk; a claim outside it finishes with null here.
    /// </summary>
    private Action? m_OnCollectRewardCompleteCallback;

    public bool IsCollecting { get; private set; }

    protected abstract string NobodyTextKey { get; }

    /// <summary>
    /// Looked up anew at each use, so it follows the ranks as pages arrive. It depends on
    /// m_Leaderboard, which Setup assigns before reading it.
    /// </summary>
    private LeaderboardReward? Reward => m_Leaderboard == null ? null : LeaderboardRewardDB.Instance.GetRewardForLocalUserOrAlliance(m_Leaderboard.ID);

    public void Setup(EventLeaderboardCollection collection)
    {
        m_Leaderboard = LeaderboardComponentDB.Get(collection.LeaderboardID)!;
        m_EventProgress = EventProgressionManager.Instance!.GetCachedProgress(m_Leaderboard.GetEventInstanceID());
        if (collection.LocalEntry is { } own && IsPresent(own))
        {
            Get<EventStandingWidget>()!.Show(m_Leaderboard, own, Reward);

            // An entry with enough points may be below the last bracket, which the minimum would not explain.
            m_NoRewardText.Object.Active = Reward == null;
            // With a minimum of 100, an entry with 40 points gets the first text, showing 40 and
            // 100. One with 250 points and a rank below the last bracket gets the second. The text
            // is assigned even while hidden.
            LocUtil.AssignText(m_NoRewardText, own.Rank < 0 || own.Points < m_Leaderboard.MinContribution
                ? LocUtil.Localize(
                    "TXT_EventLeaderboard_NoReward_MinContribution",
                    Core.Util.FormatNumber(own.Points), Core.Util.FormatNumber(m_Leaderboard.MinContribution))
                : LocUtil.Localize("Text_Event_NoRankReward"));
        }
        else
        {
            Get<EventStandingWidget>()!.ShowNobody(NobodyTextKey, EventStandingWidget.NoPlace);
            m_NoRewardText.Object.Active = false;
        }

        UpdateButtonVisibility();
    }

    /// <summary>
    /// The side panel refreshes both standings, even one that was never set up; without a board it
    /// falls back to the list button.
    /// </summary>
    public void UpdateButtonVisibility() => ShowCollectButton(m_Leaderboard != null && m_EventProgress!.CanCollectLeaderboardReward(m_Leaderboard.ID));

    /// <summary>Draws attention to the collect button; calls back when the player has pressed it and the reward has been shown.</summary>
    public void DoRewardCollectionSequence(Action onComplete)
    {
        m_OnCollectRewardCompleteCallback = onComplete;
        ShowCollectButton(true);
        // The screen has switched off its controls for the walk, this button included, so it must
        // be enabled again or the player could not go on.
        m_CollectRewardButton.Interactable = true;
        SimpleScaleBehaviour.StartAnimation(m_CollectRewardButton.Object);
    }

    /// <summary>The server always sends an own entry, which may be empty.</summary>
    protected abstract bool IsPresent(ILeaderboardEntry own);

    protected override void WhenCreated()
    {
        m_RewardsListButton.Clicked.Add(OnRewardsListButtonClicked);
        m_CollectRewardButton.Clicked.Add(OnCollectRewardButtonClicked);
    }

    /// <summary>
    /// Hiding the widget ends its coroutine, so Finish would not run. If IsCollecting stayed true,
    /// the screen could no longer be closed. The callback is dropped without being called.
    /// </summary>
    protected override void WhenDisabled()
    {
        IsCollecting = false;
        m_OnCollectRewardCompleteCallback = null;
    }

    private static IEnumerator CargoOpenSequence(ClaimLeaderboardRewardResponse? response)
    {
        // A failed claim or one without a crate yields nothing, and the sequence goes straight on.
        if (response?.cargo_item is { } crate)
            yield return Wait.ForCallback(done => CargoManager.StartCargoSequence(EventRewards.CRATE_SOURCE, crate, done));
    }

    /// <summary>
    /// The two buttons take turns: exactly one is active.
    /// </summary>
    private void ShowCollectButton(bool isShown)
    {
        m_CollectRewardButton.Object.Active = isShown;
        m_RewardsListButton.Object.Active = !isShown;
    }

    private void OnRewardsListButtonClicked() =>
        ScreenManager.Get().OpenScreen<EventLeaderboardRewardScreen>(ScreenType.EventLeaderboardReward)?.Setup(m_Leaderboard!);

    private void OnCollectRewardButtonClicked()
    {
        // The button stays visible during the sequence, so further presses must be ignored.
        if (IsCollecting)
            return;
        SimpleScaleBehaviour.StopAnimation(m_CollectRewardButton.Object);
        // DoRewardCollectionSequence shows the button without checking, and time may have passed
        // since, so the claim is tested at the press.
        if (m_EventProgress!.CanCollectLeaderboardReward(m_Leaderboard!.ID) && Reward is { } reward)
        {
            IsCollecting = true;
            Run(RewardCollectionSequence(reward));
            return;
        }

        // The event ended while the button was waiting; the reward comes by mail.
        m_EventProgress.TryGetLeaderboardRank(m_Leaderboard.ID, out int rank);
        Log.Warning($"Can't collect reward: {m_Leaderboard.ID}, rank: {rank}");
        // Still calls back, so that the walk moves on to the next board instead of waiting
        // forever.
        Finish();
    }

    private IEnumerator RewardCollectionSequence(LeaderboardReward reward)
    {
        ClaimLeaderboardRewardResponse? response = null;
        bool isAnswered = false;
        // If the claim is refused, the callback runs at once with null. isAnswered is therefore
        // separate from response, or the wait below would never end.
        EventLeaderboardManager.ClaimReward(reward, answer =>
        {
            response = answer;
            isAnswered = true;
            return true;
        });
        // What is in the crate comes with the reply, so this case has to wait for it. Any other
        // reward, including currency with cargo, is already granted locally and flies off without
        // waiting.
        if (reward.ContainsCargo() && reward.GetCurrencyType() == CurrencyType.None)
        {
            yield return Wait.Until(() => isAnswered);
            yield return CargoOpenSequence(response);
        }
        else
        {
            yield return Wait.ForCallback(done => reward.FlyFrom(m_CollectRewardButton.Rect, done));
        }

        yield return Wait.Seconds(CLOSING_PAUSE);
        Finish();
    }

    private void Finish()
    {
        // The callback is copied and the fields are reset before it is called, so it may start
        // another sequence here without having its state wiped. The button is refreshed after the
        // claim was marked, which brings back the list button.
        Action? onComplete = m_OnCollectRewardCompleteCallback;
        IsCollecting = false;
        m_OnCollectRewardCompleteCallback = null;
        UpdateButtonVisibility();
        onComplete?.Invoke();
    }
}
