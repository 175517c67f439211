namespace Ironvale.Game;

/// <summary>A request that gives a value kept since its sending back to its handler.</summary>
public sealed class RPCRequestWithCache<TCacheData>(
    string path, string? json, TCacheData data, Func<TCacheData, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<ServerInterface.BaseServerResponse>(path, json, onError)
{
    protected override bool HandleResponse(ServerInterface.BaseServerResponse response) => action == null || action(data);
}
