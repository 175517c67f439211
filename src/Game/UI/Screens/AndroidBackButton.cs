namespace Ironvale.Game.UI;

/// <summary>Decides whom the back key belongs to. One press serves one taker.</summary>
public static class AndroidBackButton
{
    /// <summary>Ask only when there is something to close: a press that was answered is gone.</summary>
    public static bool IsBackButtonPressed()
    {
        OfferToConversation();
        return Features.Tutorial is not ({ BlocksInput: true } or { OwnsBackKey: true }) && Keys.ConsumeBack();
    }

    /// <summary>Whoever is talking to the player goes on to the next line.</summary>
    public static void OfferToConversation()
    {
        if (Keys.BackKey && Features.Tutorial is { BlocksInput: false } tutorial && tutorial.AdvanceConversation())
            Keys.ConsumeBack();
    }
}
