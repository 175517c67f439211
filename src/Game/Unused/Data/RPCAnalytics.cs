namespace Ironvale.Game;

/// <summary>A request without a handler that sends an event when it succeeds.</summary>
/// <remarks>Unused: no event is sent with a response of the game server.</remarks>
public sealed class RPCAnalytics<TEvent>(string path, string? json, TEvent analyticsEvent, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCAnalyticsResponse<BaseServerResponse, TEvent>(path, json, analyticsEvent, null, onError)
    where TEvent : AnalyticsEventResponse<BaseServerResponse>;
