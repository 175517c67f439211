namespace Ironvale.Game.UI;

/// <summary>Routes the back key. Each press is consumed by one receiver.</summary>
public static class AndroidBackButton
{
    private static bool IsBlocked => TutorialInputBlocker.Get() is { m_IsBlocking: true };

    private static bool IsInGuidedStep => TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep() is ButtonStep or ConvoStep;

    /// <summary>Consumes the press, so only call it when there is something to close.</summary>
    public static bool IsBackButtonPressed()
    {
        OfferToConversation();
        return !IsBlocked && !IsInGuidedStep && Keys.ConsumeBack();
    }

    /// <summary>Lets a running conversation use the press to advance to its next line, unless a loading background still covers it.</summary>
    public static void OfferToConversation()
    {
        if (LoadingScreen.IsHideComplete() && TutorialHUD.Get() is { } hud && !hud.IsConvoDone() && !IsBlocked && Keys.ConsumeBack())
            hud.ButtonNext();
    }
}
