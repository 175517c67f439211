namespace Ironvale.Game;

/// <summary>A request whose handler receives a value cached at send time, and the parsed response.</summary>
public sealed class RPCRequestResponseWithCache<TCacheData, TResponseData>(
    string path,
    string? json,
    TCacheData data,
    Func<TCacheData, TResponseData, bool>? action,
    Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<TResponseData>(path, json, onError)
    where TResponseData : BaseServerResponse
{
    protected override bool HandleResponse(TResponseData response) => action == null || action(data, response);
}
