/*
 * Fills one track's row in the hub. Setup stores a snapshot of the track's state, points and
 * waiting rewards, then writes the texts and switches groups and buttons to match. The periodic
 * update compares live values with that snapshot and runs Setup again when they differ. The order
 * inside Setup matters: ShowTexts reads the stored state and decides whether the other side's text
 * is active, and ArrangeGroups and ShowLine then read that flag.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One track in the event hub: its points and rewards, or, once those are collected, the player's rank and its reward.</summary>
public sealed partial class EventHubProgressionComponentWidget : EventHubComponentWidget<ProgressionComponent>
{
    [Authored] private EventPhaseView m_Phase = null!;
    [Authored] private Text m_TitleText = null!;
    [Authored] private Text m_DescriptionText = null!;

    /// <summary>Marks what the badge of the HUD's button has counted, unless battles have already brought points.</summary>
    [Authored] private SceneObject m_NewBadge = null!;
    [Authored] private BadgeNotification m_CollectRewardsBadge = null!;
    [Authored] private EventProgressionTrackerWidget2 m_ProgressionWidget = null!;
    [Authored] private SceneObject m_ProgressionPointsContainer = null!;
    [Authored] private Image m_ProgressionPointsImage = null!;
    [Authored] private Text m_ProgressionPointsText = null!;

    /// <summary>Says which side earns points, on a track that the played side can't advance.</summary>
    [Authored] private Text m_OtherFactionText = null!;
    [Authored] private SceneObject m_LeaderboardContainer = null!;
    [Authored] private SceneObject m_LeaderboardRankContainer = null!;
    [Authored] private Image m_LeaderboardPointsImage = null!;
    [Authored] private Text m_LeaderboardPointsText = null!;
    [Authored] private Image m_LeaderboardRankImage = null!;
    [Authored] private Text m_LeaderboardRankText = null!;
    [Authored] private EventLeaderboardRewardWidget m_LeaderboardRewardWidget = null!;
    [Authored] private SceneObject? m_NoLeaderboardRewardContainer;

    private ProgressionComponent m_ProgressionComponent = null!;
    private EventProgress? m_Progress;
    private EventState m_CurrentState;
    private long m_ShownPoints;
    /// <summary>
    /// Stays true once set: Setup marks the track as seen at its end, so a repeated Setup of this
    /// widget would otherwise drop the badge.
    /// </summary>
    private bool m_IsNew;
    private bool m_HasUncollectedProgressionRewards;
    private bool m_HasUncollectedLeaderboardRewards;

    /// <summary>
    /// With a trigger outside these three the battle button stays hidden, even while the track can
    /// still advance.
    /// </summary>
    private bool IsEarnedInBattles => m_ProgressionComponent.ProgressionTrigger
        is AchievableType.WinBattleAny or AchievableType.DealDamageWithUnit or AchievableType.DealDamageAnyUnit;

    /// <summary>
    /// Needs a non-null m_Progress; Setup and the periodic update check for that first.
    /// </summary>
    private bool CanCollectRankRewards => m_Progress!.HasUncollectedLeaderboardRewards(m_ProgressionComponent.ID);

    /// <summary>
    /// Without cached progress no text or group is rewritten, and the null m_Progress keeps the
    /// periodic update idle until a later Setup finds some.
    /// </summary>
    public override void Setup(ProgressionComponent component)
    {
        m_ProgressionComponent = component;
        m_Progress = component.GetEventProgress();
        if (m_Progress == null)
        {
            Log.Error($"Could not find cached progress for ProgressionComponent: {component.ID}");
            return;
        }

        m_HasUncollectedProgressionRewards = m_Progress.HasUncollectedProgressionRewards(component.ID);
        m_HasUncollectedLeaderboardRewards = CanCollectRankRewards;
        m_CurrentState = component.GetState();
        m_ShownPoints = component.GetProgressValue();
        ShowTexts(component);
        m_Phase.Show(component);
        m_LeaderboardButton.Object.Active = component.HasLeaderboards();
        ArrangeGroups();
        ShowLine();
        Array.ForEach(m_NextRewards, next => next.Show(component));
        m_CollectRewardsBadge.Push(m_Progress.GetUncollectedProgressionRewardIDs(component.ID).Count);
        m_IsNew |= EventManager.IsProgressionComponentActiveAndUnseen(m_Progress.EventInstanceID, component.ID);
        m_NewBadge.Active = m_IsNew && m_ShownPoints == 0;
        EventManager.MarkProgressionComponentSeen(m_Progress.EventInstanceID, component.ID);
    }

    /// <summary>
    /// Does nothing while rewards are being collected, because a Setup then would redraw the bar
    /// and buttons under the running sequence. If nothing differs, only the phase view is
    /// refreshed.
    /// </summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_Progress == null || IsCollecting)
            return;
        // Crates from the shop above the hub, or from another track, can bring points.
        if (m_ProgressionComponent.GetState() != m_CurrentState || m_ProgressionComponent.GetProgressValue() != m_ShownPoints
            || CanCollectRankRewards != m_HasUncollectedLeaderboardRewards)
            Setup(m_ProgressionComponent);
        else
            m_Phase.Show(m_ProgressionComponent);
    }

    private void ShowTexts(ProgressionComponent track)
    {
        LocUtil.AssignText(m_TitleText, track.LocalizedTitle);
        LocUtil.AssignText(m_DescriptionText, track.GetLocalizedDescription());
        m_ProgressionPointsImage.Sprite = m_LeaderboardPointsImage.Sprite = track.GetPointsImage();
        LocUtil.AssignText(
            m_ProgressionPointsText, $"{Core.Util.FormatNumber(track.GetProgressValue())}/{Core.Util.FormatNumber(track.GetFinalRewardValue())}");
        // Only an active track names the other side. ArrangeGroups later uses this flag to choose
        // between the battle button and the sides button.
        m_OtherFactionText.Object.Active = m_CurrentState == EventState.Active && !track.MatchesFaction(PlayerWallet.Get()!.GetPlayerFaction());
        string side = LocUtil.Localize(track.Faction == EventFaction.Skarn ? "text_Faction_SKARN" : "text_Faction_IRONVALE");
        LocUtil.LocalizeAndAssignText(m_OtherFactionText, "Text_Event_OtherSide", side);
    }

    /// <summary>
    /// Chooses between the track's bar and the player's standing. An active track at 500 of 500
    /// points with a reward still waiting is finished, yet keeps its bar and shows the collect
    /// button; once that reward is collected, the next Setup switches to the standing.
    /// </summary>
    private void ArrangeGroups()
    {
        // Any state other than these two counts as finished, whatever the points.
        bool isFinished = m_CurrentState switch
        {
            EventState.PrePhase => false,
            EventState.Active => m_ProgressionComponent.GetProgressValue() >= m_ProgressionComponent.GetFinalRewardValue(),
            _ => true,
        };
        bool showsTrack = m_HasUncollectedProgressionRewards || !isFinished;
        m_CollectRewardsButton.Object.Active = m_HasUncollectedProgressionRewards || m_HasUncollectedLeaderboardRewards;
        // A waiting reward of either kind hides both the battle and the sides button, leaving the
        // collect button in their place.
        bool canAdvance = m_CurrentState == EventState.Active && !isFinished && !m_CollectRewardsButton.Object.Active;
        m_BattleButton.Object.Active = canAdvance && IsEarnedInBattles && !m_OtherFactionText.Object.Active;
        m_SidesButton.Object.Active = canAdvance && m_OtherFactionText.Object.Active;
        m_ProgressionPointsContainer.Active = showsTrack;
        m_ProgressionWidget.Object.Active = showsTrack;
        m_LeaderboardContainer.Active = !showsTrack;
        // The rank stays hidden while its reward is still to be collected.
        m_LeaderboardRankContainer.Active = !showsTrack && !m_HasUncollectedLeaderboardRewards;
        if (showsTrack)
            m_ProgressionWidget.Setup(m_ProgressionComponent);
        else
            ShowStanding();
    }

    /// <summary>
    /// A missing leaderboard is logged but doesn't stop the method: points and rank become empty
    /// texts, and the reward lookup below gets a null board.
    /// </summary>
    private void ShowStanding()
    {
        LeaderboardComponent? board = LeaderboardComponentDB.Instance.GetSoloLeaderboard(m_ProgressionComponent.ID);
        if (board == null)
            Log.Error($"Can't find matching LeaderboardComponent for ProgressionComponent {m_ProgressionComponent.ID}");
        ILeaderboardEntry? own = board == null ? null : EventLeaderboardManager.Instance!.GetUserLeaderboardCollection(board.ID)?.LocalUserEntry;
        LocUtil.AssignText(m_LeaderboardPointsText, own?.DisplayPoints ?? "");
        LocUtil.AssignText(m_LeaderboardRankText, own?.DisplayRank ?? "");
        // No entry, or a negative rank, is looked up as the worst possible rank, so it can't pass
        // for a top place.
        m_LeaderboardRankImage.Sprite = SpriteLoader.GetLeaderboardRankSprite(own is { Rank: >= 0 } ? own.Rank : int.MaxValue);

        // An uncollected reward takes precedence, and only the first of several is shown. With
        // none waiting, the reward comes from the solo board.
        LeaderboardReward? reward = m_Progress!.GetUncollectedLeaderboardIDs(m_ProgressionComponent.ID) is [var uncollected, ..]
            ? LeaderboardRewardDB.Instance.GetRewardForLocalUserOrAlliance(uncollected)
            : LeaderboardRewardDB.Instance.GetRewardForLocalUser(board);
        m_LeaderboardRewardWidget.Object.Active = reward != null;
        m_NoLeaderboardRewardContainer?.Active = reward == null;
        if (reward != null)
            m_LeaderboardRewardWidget.Setup(reward);
    }
}
