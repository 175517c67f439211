namespace Ironvale.Game;

/// <summary>A request that sends an event once its handler has accepted the response.</summary>
/// <remarks>Unused: no event is sent with a response of the game server.</remarks>
public class RPCAnalyticsResponse<TResponse, TEvent>(
    string path, string? json, TEvent analyticsEvent, Func<TResponse, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponse<TResponse>(path, json, action, onError)
    where TResponse : BaseServerResponse
    where TEvent : AnalyticsEventResponse<TResponse>
{
    protected override bool HandleResponse(TResponse response)
    {
        if (!base.HandleResponse(response))
            return false;
        analyticsEvent.HandleResponse(response);
        return true;
    }
}
