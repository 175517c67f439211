namespace Ironvale.Game;

/// <summary>The balance of an event's token, with the icon that the running event gives it.</summary>
public sealed class ResourceBar_Event : ResourceBar_Wallet
{
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (EventSpriteLoader.IsDoneLoading() && EventManager.GetActiveEventCurrency(Type) is { } token)
            Picture!.Sprite = EventSpriteLoader.GetCurrencySprite(token.ID);
    }
}
