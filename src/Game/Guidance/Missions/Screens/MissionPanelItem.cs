/*
 * Shows one mission and takes its row from the claim to its removal. A click on collect reports
 * the start, claims the mission and lets the reward fly; then the row zooms out, and
 * OnZoopComplete reports the finish and has MissionPanel destroy the row. Unfinished rows of an
 * expired set are zoomed out by the panel and take the same last steps, but without a report.
 */
namespace Ironvale.Game.UI;

/// <summary>One of today's missions.</summary>
public sealed class MissionPanelItem : Behaviour
{
    /// <summary>
    /// Initialize has to set this before a button is clicked or IsUnfinished is read, as neither
    /// checks for null.
    /// </summary>
    private MissionProgress m_Mission = null!;
    private Action? m_OnClaim;
    private Action? m_OnClaimFinished;

    [Authored] private Image m_Icon = null!;
    [Authored] private Text m_TitleText = null!;
    [Authored] private Text m_DescriptionText = null!;
    [Authored] private SceneObject m_NotCompleteSliderContainer = null!;
    [Authored] private ProgressBar m_NotCompleteSlider = null!;
    [Authored] private Text m_NotCompleteSliderText = null!;
    [Authored] private SceneObject m_CompleteSliderContainer = null!;
    [Authored] private Text m_CompleteSliderText = null!;
    [Authored] private SceneObject m_ReadyFrame = null!;
    [Authored] private Image m_RewardTypeImage = null!;
    [Authored] private Text m_RewardQuantityText = null!;
    [Authored] private Button m_CollectButton = null!;
    [Authored] private SceneObject m_Tick = null!;
    [Authored] private SceneObject m_DarkenMask = null!;
    [Authored] private Button m_GoToButton = null!;
    [Authored] private TooltipButton m_ToolTip = null!;

    public bool IsUnfinished => m_Mission.AchievableCurrentState == AchievableState.Available;

    public void Initialize(MissionProgress mission, Action? onClaim, Action? onClaimFinished)
    {
        m_Mission = mission;
        m_OnClaim = onClaim;
        m_OnClaimFinished = onClaimFinished;
        MissionData row = mission.GetData();
        m_Icon.Sprite = SpriteLoader.GetAchievementImage(mission.IsComplete ? row.CompleteItemImageSprite : row.ItemImageSprite);
        m_TitleText.Value = row.GetTextName();
        m_DescriptionText.Value = row.GetTextDescription();
        m_NotCompleteSliderContainer.Active = IsUnfinished;
        // With an empty GoToID there is nowhere to lead the player, so the shortcut is withheld
        // even from an unfinished mission.
        row.OfferShortcut(m_GoToButton, IsUnfinished && row.GoToID.Length > 0);
        m_CompleteSliderContainer.Active = m_CollectButton.Object.Active = m_ReadyFrame.Active = mission.IsComplete;
        m_NotCompleteSlider.Value = mission.GetProgressAsPercent();
        // Both bars get the same text, with the progress capped: a Progress of 12 with a
        // ProgressMax of 10 is written from 10 and 10.
        m_NotCompleteSliderText.Value = m_CompleteSliderText.Value =
            $"{Core.Util.FormatNumber(Math.Min(mission.Progress, mission.ProgressMax))}/{Core.Util.FormatNumber(mission.ProgressMax)}";
        (m_RewardTypeImage.Sprite, int quantity) = row.GetShownReward();
        m_RewardQuantityText.Value = Util.ResourceQuantity(quantity);
        row.DescribeReward(m_ToolTip);
    }

    public void OnCollectButtonClicked()
    {
        if (!m_Mission.IsComplete)
            return;
        // Comes before the claim is sent, so that the server's update can't rebuild the panel
        // while the reward is in flight.
        m_OnClaim?.Invoke();
        m_Mission.Claim();
        MissionManager.Get()!.ClaimAchievable(m_Mission.AchievableID);
        // The collected look is set by hand, because this row isn't initialized again: it zooms
        // out after the flight, and a rebuild makes new rows.
        m_CollectButton.Object.Active = m_CollectButton.Interactable = false;
        m_Tick.Active = m_DarkenMask.Active = true;
        m_ReadyFrame.Active = false;
        m_Mission.GetData().FlyReward(m_CollectButton, m_RewardTypeImage, OnCurrencyExplosionComplete);
    }

    public void OnGoToButtonClicked() => m_Mission.GetData().TakeShortcut(m_Mission.GoToFeature);

    public void OnCurrencyExplosionComplete()
    {
        // A rebuild may have destroyed the row during the flight. The panel has then reset its
        // count of claims, so there is nothing to finish.
        if (this.Exists())
            ZoopOutOfExistence();
    }

    /// <summary>On a tab that the player has left, the row goes at once.</summary>
    public void ZoopOutOfExistence()
    {
        if (Object.ActiveInTree)
            UIZoopAnimation.StartZoop(Object, false, OnZoopComplete);
        else
            OnZoopComplete();
    }

    public void OnZoopComplete()
    {
        // The removal below goes by ID, and after a rebuild the same ID can belong to a new row.
        // Without Holds, the late end of an old row's animation would destroy its replacement and
        // lower the new count of claims.
        if (Object.GetAbove<MissionPanel>() is not { } panel || !panel.Holds(this))
            return;
        // An unfinished row from an expired set never started a claim. Reporting a finish for it
        // could bring the count to zero while another row's reward is still flying, and so let the
        // rebuild through too early.
        if (m_Mission.IsClaimed)
            m_OnClaimFinished?.Invoke();
        panel.DestroyMissionPanelItem(m_Mission.AchievableID);
    }

    protected override void WhenCreated()
    {
        m_CollectButton.Clicked.Add(OnCollectButtonClicked);
        m_GoToButton.Clicked.Add(OnGoToButtonClicked);
    }
}
