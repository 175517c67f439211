namespace Ironvale.Game;

/// <summary>Handles a type of message that carries a record, a text or a number.</summary>
public sealed class MessageHandlerWithData<T>(Action<T, DateTime> callback) : MessageHandler
{
    public override void HandleMessage(string? data, DateTime time)
    {
        if (ServerJson.Read<T>(data) is { } payload)
            Guarded(data, () => callback(payload, time));
    }
}
