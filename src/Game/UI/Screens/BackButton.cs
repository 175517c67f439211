namespace Ironvale.Game.UI;

/// <summary>Decides whom the back key belongs to.</summary>
public static class BackButton
{
    /// <summary>One press serves one taker: the tutorial's conversation first, then whoever asks.</summary>
    public static bool IsPressed()
    {
        if (!Keys.BackKey || Features.Tutorial is { BlocksInput: true })
            return false;
        Keys.ConsumeBack();
        return Features.Tutorial is not { } tutorial || (!tutorial.AdvanceConversation() && !tutorial.OwnsBackKey);
    }
}
