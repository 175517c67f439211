/*
 * Shows or hides the account recovery offer as the tutorial progresses. SetSkipActive shows it
 * while a tutorial manager exists and the BigBattle key is not yet owned. After loading, the popup
 * starts hidden, and the buttons appear only if social linking is enabled. From then on each
 * update checks the current step and hides the whole object at a card step.
 */
namespace Ironvale.Game;

/// <summary>
/// Offers a returning player to recover their account, from the first picture until the first lesson. Later the settings offer the same.
/// </summary>
public sealed class TutorialSkip : TutorialCanvas
{
    private static TutorialSkip? s_Singleton;

    [Authored] private SceneObject m_Buttons = null!;

    [Authored] public SocialLinkingAccountsScreen AccountConflictPopup { get; private set; } = null!;

    public static TutorialSkip? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void SetSkipActive() => Object.Active = TutorialManager.Get() != null && !TutorialManager.Owns(TutorialKey.BigBattle);

    public void ButtonOpenSocialPopUp()
    {
        if (AccountsManager.IsSocialLinkingEnabled())
            AccountConflictPopup.Show();
    }

    public void ButtonCloseSocialPopUp()
    {
        UIZoopAnimation.StartZoop(AccountConflictPopup.Object, false);
        m_Buttons.Active = true;
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
    }

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        AccountConflictPopup.Object.Active = false;
        m_Buttons.Active = AccountsManager.IsSocialLinkingEnabled();
        SetSkipActive();
    }

    protected override void PostLoadUpdate()
    {
        base.PostLoadUpdate();
        // An open popup postpones the hiding. The check repeats, so the offer goes once the popup
        // is inactive, if a card step is still current.
        if (TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep() is CardStep && !AccountConflictPopup.Object.Active)
            Object.Active = false;
    }
}
