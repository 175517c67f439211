using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Collects the track's rewards and then those of its leaderboards, and leads to the track's own screens.</summary>
public sealed partial class EventHubProgressionComponentWidget
{
    [Authored] private Button m_InfoButton = null!;
    [Authored] private Button m_DetailsButton = null!;
    [Authored] private Button m_CollectRewardsButton = null!;
    [Authored] private Button m_LeaderboardButton = null!;

    /// <summary>Leads to the battles that earn points, while there is nothing to collect.</summary>
    [Authored] private Button m_BattleButton = null!;

    /// <summary>Takes its place on a track that only the other side can advance.</summary>
    [Authored] private Button m_SidesButton = null!;

    private bool m_IsCollecting;

    public override bool IsCollecting => m_IsCollecting;

    /// <summary>Shows the best rewards of the track and of its leaderboards.</summary>
    public void OnRewardClicked()
    {
        if (TooltipScreen.Get()?.EventRewardTooltip is not EventRewardTooltip tooltip)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        tooltip.Open(m_ProgressionComponent);
    }

    protected override void WhenCreated()
    {
        m_InfoButton.Clicked.Add(() => Tips.ShowBelow(
            $"EVENT_HUB_PROGRESSION_INFO_{m_ProgressionComponent.ID}", m_InfoButton.Rect, m_ProgressionComponent.LocalizedInfoTooltip));
        m_DetailsButton.Clicked.Add(OnPanelClicked);
        m_CollectRewardsButton.Clicked.Add(OnCollectClicked);
        m_LeaderboardButton.Clicked.Add(OpenLeaderboard);
        m_BattleButton.Clicked.Add(WorldMapButton.GoToBattles);
        m_SidesButton.Clicked.Add(ChangeSides);
    }

    /// <summary>The sequence ends with its object, so the overlay must not outlast it.</summary>
    protected override void WhenDisabled() => EndCollecting();

    private static void ChangeSides()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        ScreenManager.Get().UnwindStack();
        PlayerInfo.OnFactionChangeClicked();
    }

    private void OnCollectClicked()
    {
        if (m_IsCollecting)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        m_CollectRewardsBadge.Push(0);
        if (m_HasUncollectedProgressionRewards)
        {
            m_IsCollecting = true;
            LoadingScreenManager.Instance?.ShowLoadingOverlay(0);
            m_ProgressionWidget.StartCollectRewardsSequence(OnCollectProgressionRewardsSequenceComplete);
        }
        else if (m_HasUncollectedLeaderboardRewards)
        {
            OpenLeaderboard();
        }
        else
        {
            Log.Warning("Tried collecting a reward when none are available");
        }
    }

    private void OpenLeaderboard() =>
        new EventLeaderboardRequest(m_ProgressionComponent, m_HasUncollectedLeaderboardRewards, OnCollectLeaderboardRewardsSequenceComplete).Open();

    private void OnCollectProgressionRewardsSequenceComplete()
    {
        EndCollecting();
        Setup(m_ProgressionComponent);
        if (m_HasUncollectedLeaderboardRewards)
            OpenLeaderboard();
    }

    private void OnCollectLeaderboardRewardsSequenceComplete() => Setup(m_ProgressionComponent);

    private void EndCollecting()
    {
        if (m_IsCollecting)
            LoadingScreenManager.Instance?.HideLoadingOverlay();
        m_IsCollecting = false;
    }
}
