namespace Ironvale.Game;

/// <summary>What the hub calls for one type of real-time message.</summary>
public abstract class MessageHandler
{
    public abstract void HandleMessage(string? data, DateTime time);

    /// <summary>A handler that fails must not keep later messages from theirs.</summary>
    protected static void Guarded(string? data, Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception problem)
        {
            Log.Error($"Caught exception while handling PubNub message: {data}\n{problem}");
        }
    }
}
