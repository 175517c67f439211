namespace Ironvale.Game;

/// <summary>An event that a server response completes and sends.</summary>
/// <remarks>Unused: no event is sent with a response of the game server.</remarks>
public class AnalyticsEventResponse<TResponse>(string eventName) : AnalyticsEventBase(eventName)
    where TResponse : BaseServerResponse
{
    public void HandleResponse(TResponse response)
    {
        Add("Success", response.success);
        OnResponse(response);
        Log.Info("Send Analytics" + ToString());
        BraskAnalyticsManager.Instance?.SendServerAnalyticsEvent(this);
    }

    /// <summary>Override to add values from the response.</summary>
    protected virtual void OnResponse(TResponse response)
    {
    }
}
