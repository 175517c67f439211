/*
 * Fills a reward row from a progress record and runs its claim. A subclass keeps the record, hands
 * it to the generic Fill and calls Collect on a click, as AchievementPanel does. Collect reports
 * the start, claims the record and lets the reward fly; the flight ends in EliminateMe, which
 * zooms the row away or goes straight to ReInit. There the finish is reported and the row is
 * filled again. Start and finish have to pair up, because the screen counts running claims with
 * them.
 */
namespace Ironvale.Game.UI;

/// <summary>Base class for the rows of the achievement and tip lists.</summary>
public abstract class AcheivablePanelItem : Behaviour
{
    private const UISheenStandard.SheenAnimationType SHINE = UISheenStandard.SheenAnimationType.BasicShine_SheenAnimationMaskable;

    private Action? m_OnClaim;
    private Action? m_OnClaimFinished;

    [Authored] private Image m_AchievableIcon = null!;
    [Authored] private Image m_CompleteIcon = null!;
    [Authored] private Button m_ButtonCollect = null!;
    [Authored] private Button m_ButtonGoTo = null!;
    [Authored] private Text m_RewardAmount = null!;
    [Authored] private Image m_RewardIcon = null!;
    [Authored] private Text m_AchievableName = null!;
    [Authored] private Text m_AchievableDescription = null!;
    [Authored] private Text m_Progress = null!;

    /// <summary>Shown when the task is complete; the yellow one while it is in progress.</summary>
    [Authored] private SceneObject m_GreenBarProgress = null!;
    [Authored] private SceneObject m_YellowBarProgress = null!;
    [Authored] private ProgressBar m_YellowBarFilled = null!;
    [Authored] private SceneObject m_ReadyFrame = null!;

    /// <summary>Takes the place of the collect button.</summary>
    [Authored] private SceneObject m_Tick = null!;
    [Authored] private SceneObject? m_BannerNew;
    [Authored] private TooltipButton m_ToolTip = null!;
    [Authored] private SceneObject? m_DarkenMask;
    [Authored] private SceneObject? m_RewardContainer;
    [Authored] private UIBipAnimation? m_Anim;

    /// <summary>Goes once the reward has arrived. Without one, the row stays for the next step.</summary>
    [Authored] private SceneObject? m_Zoop;

    protected RectTransform CollectButton => (RectTransform)m_ButtonCollect.Transform;

    public abstract void OnClickedCollect();

    public abstract void OnClickedGoTo();

    /// <summary>Ends a claim and fills the row again.</summary>
    public virtual void ReInit()
    {
        // Comes before the check on the images, so that the screen's count of running claims goes
        // down even when the row can't be filled any more.
        m_OnClaimFinished?.Invoke();

        // Leaving the mode ends the animation too, after the images have gone.
        if (SpriteLoader.IsDoneLoading())
            Fill();
        m_Anim?.BipEvent();
    }

    public void EliminateMe()
    {
        // The row can be destroyed while its reward is in flight, for example when the screen is
        // initialized again. No finish is reported then, and none is needed, since that rebuild
        // has reset the count.
        if (!this.Exists())
            return;

        // On a tab that the player has left, the animation would never end.
        if (m_Zoop is { ActiveInTree: true })
            UIZoopAnimation.StartZoop(m_Zoop, false, ReInit);
        else
            ReInit();
    }

    protected abstract void Fill();

    protected override void WhenCreated()
    {
        m_ButtonCollect.Clicked.Add(OnClickedCollect);
        m_ButtonGoTo.Clicked.Add(OnClickedGoTo);
    }

    protected void SetCallbacks(Action? onClaim, Action? onClaimFinished)
    {
        m_OnClaim = onClaim;
        m_OnClaimFinished = onClaimFinished;
    }

    protected void Fill<TData>(AchievableProgress<TData> record, bool visibleAfterComplete, bool progressBarVisible)
        where TData : AchievableData
    {
        TData row = record.GetData();
        (m_RewardIcon.Sprite, int quantity) = row.GetShownReward();
        m_RewardAmount.Value = Util.ResourceQuantity(quantity);
        row.DescribeReward(m_ToolTip);
        m_Tick.Active = record.IsClaimed;
        m_ButtonCollect.Object.Active = m_ButtonCollect.Interactable = record.IsComplete;
        // IsComplete means ready to collect here and IsClaimed already collected, so either one
        // ends the progress display and the shortcut.
        bool isDone = record.IsComplete || record.IsClaimed;
        row.OfferShortcut(m_ButtonGoTo, !isDone);
        // A collected row that isn't meant to stay visible gets its reward, tick and buttons
        // updated above, but keeps its former texts, bars and images.
        if (record.IsClaimed && !visibleAfterComplete)
            return;

        m_GreenBarProgress.Active = progressBarVisible && isDone;
        m_YellowBarProgress.Active = progressBarVisible && !isDone;
        m_YellowBarFilled.Value = record.GetProgressAsPercent();
        m_Progress.Object.Active = progressBarVisible;
        // A finished record shows its maximum, whatever its own count says: Progress 7 with
        // ProgressMax 5 is passed on as 5 and 5, while an unfinished 3 of 5 stays 3 and 5.
        m_Progress.Value = UI.Util.ShareToString(isDone ? record.ProgressMax : record.Progress, record.ProgressMax);
        m_AchievableName.Value = row.GetTextName();
        m_AchievableDescription.Value = row.GetTextDescription();
        ShowImage(m_AchievableIcon, row.ItemImageSprite);
        // Needs the line above to have run, because it checks that icon's sprite. Without a normal
        // icon the empty name hides the complete one as well.
        ShowImage(m_CompleteIcon, isDone && m_AchievableIcon.Sprite != null ? row.CompleteItemImageSprite : "");
        m_BannerNew?.Active = record.IsNew();
        m_DarkenMask?.Active = record.IsClaimed;
        m_ReadyFrame.Active = record.IsComplete;
        // A row is reused for the next step, so the sheen of the last one has to be switched off
        // explicitly.
        if (record.IsComplete)
            UISheenStandard.EnableLoopingSheenAnimation(m_ButtonCollect.Object, SHINE);
        else
            UISheenStandard.DisableLoopingSheenAnimation(m_ButtonCollect.Object);
    }

    /// <summary>Reports the claim before anything that could end it.</summary>
    protected void Collect<TProgress, TData>(AchievableManager<TProgress, TData> manager, TProgress record)
        where TProgress : AchievableProgress<TData>, new()
        where TData : AchievableData
    {
        // Raises the screen's count of running claims, so that a server update can't rebuild the
        // list under the flying reward.
        m_OnClaim?.Invoke();
        // The collected look is set by hand, because Fill doesn't run again until the flight is
        // over.
        m_ButtonCollect.Object.Active = m_ButtonCollect.Interactable = false;
        m_Tick.Active = true;
        m_ReadyFrame.Active = false;
        m_DarkenMask?.Active = true;
        m_RewardContainer?.Active = true;
        record.Claim();
        manager.ClaimAchievable(record.AchievableID);
        record.GetData().FlyReward(m_ButtonCollect, m_RewardIcon, EliminateMe);
        // Updates the badges now, since the rebuild that would count them again is held back while
        // the claim runs.
        AchievementScreen.Get()?.CheckBadges();
    }

    private static void ShowImage(Image image, string name)
    {
        // Without a name or a sprite the whole object is hidden, so no blank image is left in the
        // row.
        image.Sprite = name.Length > 0 ? SpriteLoader.GetAchievementImage(name) : null;
        image.Object.Active = image.Sprite != null;
    }
}
