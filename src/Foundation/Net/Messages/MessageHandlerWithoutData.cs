namespace Ironvale.Game;

/// <summary>Handles a type of message that has no payload.</summary>
public sealed class MessageHandlerWithoutData(Action<DateTime> callback) : MessageHandler
{
    public override void HandleMessage(string? data, DateTime time) => Guarded(data, () => callback(time));
}
