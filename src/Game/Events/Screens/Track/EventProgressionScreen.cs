/*
 * Shows one track in full and can run the collection of its rewards. Setup fills everything and
 * remembers the points shown; the periodic update repeats it when the points change and otherwise
 * refreshes only what depends on the phase. SetupAndCollectRewards also starts a coroutine that
 * pays the track's rewards first and then opens the leaderboard if a rank reward waits. While that
 * coroutine runs, the screen refuses to close.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One track in detail: what earns points, how many the player has, and all its rewards.</summary>
public sealed class EventProgressionScreen : Screen
{
    [Authored] private Text m_TitleText = null!;
    [Authored] private Image m_MainImage = null!;
    [Authored] private EventPhaseView m_Phase = null!;
    [Authored] private Text m_DescriptionText = null!;
    [Authored] private Button? m_CallToActionButton;
    [Authored] private Button m_StoreButton = null!;
    [Authored] private Button m_LeaderboardButton = null!;
    [Authored] private Text m_CurrentPointsText = null!;
    [Authored] private Text m_TargetPointsText = null!;
    [Authored] private Image m_PointsImage = null!;
    [Authored] private EventProgressionTrackerWidget m_ProgressionTrackerWidget = null!;

    private ProgressionComponent? m_ProgressionComponent;
    private long m_ShownPoints;
    /// <summary>
    /// Held by CollectRewards from its start to its end; CanClose returns false meanwhile.
    /// </summary>
    private bool m_RewardSequenceActive;

    public void Setup(ProgressionComponent track)
    {
        m_ProgressionComponent = track;
        m_ShownPoints = track.GetProgressValue();
        m_ProgressionTrackerWidget.Setup(track);
        LocUtil.AssignText(m_TitleText, track.LocalizedTitle);
        LocUtil.AssignText(m_DescriptionText, track.GetLocalizedFullDescription());
        LocUtil.AssignText(m_CurrentPointsText, Core.Util.FormatNumber(m_ShownPoints));
        LocUtil.AssignText(m_TargetPointsText, Core.Util.FormatNumber(track.GetFinalRewardValue()));
        m_MainImage.Sprite = track.GetMainImage();
        m_PointsImage.Sprite = track.GetPointsImage();
        m_LeaderboardButton.Object.Active = track.HasLeaderboards();
        Refresh(track);
        EventManager.MarkProgressionComponentSeen(track.GetEventInstanceID(), track.ID);
    }

    /// <summary>
    /// The track must have cached progress, since the coroutine reads it without a null check.
    /// Setup comes first so that the bar is in place before the rewards are collected from it.
    /// </summary>
    public void SetupAndCollectRewards(ProgressionComponent track)
    {
        Setup(track);
        Run(CollectRewards(track, track.GetEventProgress()!));
    }

    public override bool CanClose() => !m_RewardSequenceActive && !CargoManager.IsCargoSequenceActive;

    protected override void OnAwake()
    {
        m_CallToActionButton?.Clicked.Add(() => Log.Warning($"Call to action button clicked for {m_ProgressionComponent?.ID}"));
        m_StoreButton.Clicked.Add(static () => StoreScreen.ShowEventStore("Event_Progression"));
        m_LeaderboardButton.Clicked.Add(OnLeaderboardClicked);
    }

    /// <summary>
    /// Idle until the first Setup has provided a track.
    /// </summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_ProgressionComponent is not { } track)
            return;
        if (track.GetProgressValue() == m_ShownPoints)
            Refresh(track);
        else
            Setup(track);
    }

    /// <summary>
    /// Grey only marks the leaderboard button as not yet usable; it still takes clicks, and
    /// OnLeaderboardClicked answers them with an explanation during the pre-phase.
    /// </summary>
    private void Refresh(ProgressionComponent track)
    {
        m_Phase.Show(track);
        foreach (Image image in m_LeaderboardButton.Object.GetAllBelow<Image>())
            UI.Util.SetGreyscale(image, track.GetState() == EventState.PrePhase);
    }

    private void OnLeaderboardClicked()
    {
        if (m_ProgressionComponent!.GetState() != EventState.PrePhase)
        {
            new EventLeaderboardRequest(m_ProgressionComponent!).Open();
            return;
        }

        TooltipScreen.Get()?.SmlTip?.OpenTooltip(Tips.DataOf(
            "EVENT_LEADERBOARD_PREPHASE",
            m_LeaderboardButton.Rect,
            LocUtil.Localize("TXT_EventLeaderboard_Button_PrePhase_Title"),
            LocUtil.Localize("TXT_EventLeaderboard_Button_PrePhase_Description")));
    }

    /// <summary>
    /// Either part is skipped when nothing of its kind waits, so a track with only a rank reward
    /// goes straight to the leaderboard.
    /// </summary>
    private IEnumerator CollectRewards(ProgressionComponent track, EventProgress progress)
    {
        m_RewardSequenceActive = true;
        if (progress.HasUncollectedProgressionRewards(track.ID))
        {
            // The list is built before anything is disabled and holds only controls that were
            // interactable, inactive ones included. Restoring from it therefore doesn't enable a
            // control that was already disabled.
            List<Control> controls = [.. Object.GetAllBelow<Control>(inactive: true).Where(static control => control.Interactable)];
            controls.ForEach(static control => control.Interactable = false);
            bool isDone = false;
            EventProgressionTrackerWidget.StartRewardCollectionSequence(() => isDone = true);
            // Waits for the sequence's completion callback; until it comes, the controls stay
            // disabled and the screen stays open.
            yield return Wait.Until(() => isDone);
            controls.ForEach(static control => control.Interactable = true);
            // Collecting can change how the hub ranks its tracks, so its rows are sorted again if
            // the hub exists.
            EventHubScreen.Get()?.UpdateScrollAreaSorting();
        }

        if (progress.HasUncollectedLeaderboardRewards(track.ID))
            new EventLeaderboardRequest(track, CollectsRewards: true).Open();
        m_RewardSequenceActive = false;
    }
}
