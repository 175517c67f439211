namespace Ironvale.Game;

/// <summary>Handles one type of real-time message.</summary>
public abstract class MessageHandler
{
    public abstract void HandleMessage(string? data, DateTime time);

    /// <summary>A failing handler must not block later messages.</summary>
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
