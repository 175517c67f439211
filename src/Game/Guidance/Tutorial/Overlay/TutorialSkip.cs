namespace Ironvale.Game;

/// <summary>Offers a returning player to recover their account instead of playing the base tutorial again.</summary>
public sealed class TutorialSkip : TutorialCanvas
{
    private static TutorialSkip? s_Singleton;

    public static TutorialSkip? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void SetSkipActive() => Object.Active = !TutorialChunkPlayer.IsBaseTutorialComplete();

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
    }

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        SetSkipActive();
    }
}
