namespace Ironvale.Game;

/// <summary>Offers a returning player to recover their account instead of playing the base tutorial again.</summary>
public sealed class TutorialSkip : TutorialCanvas
{
    private static TutorialSkip? s_Singleton;

    [Authored] private SceneObject m_Buttons = null!;

    [Authored] public SocialLinkingAccountsScreen AccountConflictPopup { get; private set; } = null!;

    public static TutorialSkip? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void SetSkipActive() => Object.Active = !TutorialChunkPlayer.IsBaseTutorialComplete();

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
}
