namespace Ironvale.Game.UI;

/// <summary>Routes the back key. Each press is consumed by one receiver.</summary>
public static class AndroidBackButton
{
    /// <summary>Whether a lesson keeps the key from everything else. Set by the game, like <see cref="OfferToConversation"/>.</summary>
    public static Func<bool> IsBlocked { get; set; } = static () => false;

    /// <summary>Lets a running conversation use the press.</summary>
    public static Action OfferToConversation { get; set; } = static () => { };

    /// <summary>Consumes the press, so only call it when there is something to close.</summary>
    public static bool IsBackButtonPressed()
    {
        OfferToConversation();
        return !IsBlocked() && Keys.ConsumeBack();
    }
}
