namespace Ironvale.Game;

/// <summary>A request whose handler receives a value cached at send time.</summary>
/// <remarks>Unused: no request keeps a value without a response.</remarks>
public sealed class RPCRequestWithCache<TCacheData>(
    string path, string? json, TCacheData data, Func<TCacheData, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<BaseServerResponse>(path, json, onError)
{
    protected override bool HandleResponse(BaseServerResponse response) => action == null || action(data);
}
