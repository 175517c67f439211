namespace Ironvale.Game.UI;

/// <summary>Routes the back key. Each press is consumed by one receiver.</summary>
public static class AndroidBackButton
{
    /// <summary>Consumes the press, so only call it when there is something to close.</summary>
    public static bool IsBackButtonPressed()
    {
        OfferToConversation();
        return Features.Tutorial is not ({ BlocksInput: true } or { OwnsBackKey: true }) && Keys.ConsumeBack();
    }

    /// <summary>Lets a running conversation use the press to advance to its next line.</summary>
    public static void OfferToConversation()
    {
        if (Keys.BackKey && Features.Tutorial is { BlocksInput: false } tutorial && tutorial.AdvanceConversation())
            Keys.ConsumeBack();
    }
}
