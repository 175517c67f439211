/*
 * Shows one monthly tier and collects its reward. Initialize reads the tier's state from
 * MissionManager and shows one of three containers: collected, waiting to be collected or in
 * progress. A click claims the tier and then calls m_OnClaim, at once for a crate and after the
 * flight for Diamonds. That callback is MissionPanel's ReInit, so these claims aren't counted as
 * those of the mission rows are.
 */
namespace Ironvale.Game.UI;

/// <summary>One tier of the monthly meter.</summary>
public sealed class MonthlyRewardItem : Behaviour
{
    private string m_Id = "";
    private Action? m_OnClaim;

    [Authored] private SceneObject m_InProgressContainer = null!;
    [Authored] private SceneObject m_WaitingForCollectContainer = null!;
    [Authored] private SceneObject m_CompletedContainer = null!;
    [Authored] private SceneObject m_Lead = null!;
    [Authored] private Text m_TitleText = null!;
    [Authored] private Text m_RewardCountText = null!;
    [Authored] private ProgressBar m_ProgressBarImage = null!;
    [Authored] private Text m_ProgressBarText = null!;
    [Authored] private Text m_CompletedCountText = null!;
    [Authored] private Button m_CollectButton = null!;
    [Authored] private Image m_RewardTypeImage = null!;

    /// <summary>
    /// Read from the container, so it is as fresh as the last Initialize; a claim doesn't change it
    /// until the panel is rebuilt.
    /// </summary>
    public bool IsCollected => m_CompletedContainer.Active;

    private static MissionManager Missions => MissionManager.Get()!;

    private MegaMissionData Tier => MissionManager.GetMegaMissionData(m_Id);

    /// <summary>
    /// Asks the manager anew at each use, so a click is checked against the current state and not
    /// against what the widget last showed.
    /// </summary>
    private bool IsClaimable => Missions.IsMegaRewardComplete(m_Id) && !Missions.IsMegaRewardClaimed(m_Id);

    public void Initialize(string tierID, Action? onClaim)
    {
        m_Id = tierID;
        m_OnClaim = onClaim;
        int required = MissionManager.GetMegaMissionCount(tierID), points = Missions.GetCompletedMegaMissionCount();
        m_CompletedContainer.Active = Missions.IsMegaRewardClaimed(tierID);
        m_WaitingForCollectContainer.Active = m_CollectButton.Interactable = IsClaimable;
        // Relies on the completed container having been set above, and covers what is neither
        // collected nor ready.
        m_InProgressContainer.Active = !m_CompletedContainer.Active && !IsClaimable;
        m_TitleText.Value = LocUtil.Localize(Tier.GetTitleForReward());
        // A collected tier shows its full requirement, not the player's points: one that needs 20
        // reads 20/20 even at 30 points.
        m_CompletedCountText.Value = $"{required}/{required}";
        m_RewardCountText.Value = Util.ResourceQuantity(MissionManager.GetMegaMissionReward(tierID));
        // Tiers share the same points but have their own requirements: 30 points give 0.6 for a
        // tier that needs 50 and 1.5 for one that needs 20. Without the cast, the integer division
        // would turn 0.6 into 0.
        m_ProgressBarImage.Value = (float)points / required;
        m_ProgressBarText.Value = Util.ShareToString(points, required);
        m_RewardTypeImage.Sprite = Tier.GetIconForReward();
    }

    public void SetLeading(bool leads) => m_Lead.Active = leads;

    /// <summary>A tier pays a crate, which the server's response opens, or Diamonds.</summary>
    public void OnCollectButtonClicked()
    {
        if (!IsClaimable)
            return;
        // Blocks further clicks until Initialize sets the button again from the tier's state.
        m_CollectButton.Interactable = false;
        bool isCrate = Tier.RewardCargoID.Length > 0;
        // Diamonds are added to the balance here, before the claim is sent and before they fly, so
        // the animation has no part in the payment. For a crate nothing is added on this side.
        if (!isCrate)
            CurrencyManager.Instance.AddCurrency(CurrencyType.HardCurrency, Tier.GetRewardQuantity(), CurrencySource.megamission_reward);
        Missions.ClaimMegaReward(m_Id);
        if (isCrate)
            m_OnClaim?.Invoke();
        else
            Tier.FlyReward(m_CollectButton, m_RewardTypeImage, OnCurrencyExplosionComplete);
    }

    public void OnCurrencyExplosionComplete() => m_OnClaim?.Invoke();

    /// <summary>Bound to the reward's image.</summary>
    public void OnTipClicked()
    {
        // A tier whose RewardCargoID leads to no crate gets a plain tip with title and description
        // instead of a list of contents.
        if (!CargoShipmentContentsDB.TryGet(Tier.RewardCargoID, out CargoShipmentContents? crate))
        {
            string title = LocUtil.Localize(Tier.GetTitleForReward()), description = LocUtil.Localize(Tier.GetDescriptionForReward());
            Tips.Show($"monthly_reward_data_{Tier.ID}", m_RewardTypeImage.Rect, title, description);
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        // The tip is given the player's own PvP tier along with the crate, and is placed at the
        // centre of the reward's image.
        TooltipScreen.Get()?.CargoTip?.OpenTooltip(new CargoTipData($"monthy_reward_data_{Tier.ID}", crate, PlayerWallet.Get()!.GetPvPTier())
        {
            position = new Vector3(m_RewardTypeImage.Rect.ScreenRect.Center, 0),
        });
    }

    protected override void WhenCreated() => m_CollectButton.Clicked.Add(OnCollectButtonClicked);
}
