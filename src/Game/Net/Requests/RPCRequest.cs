namespace Ironvale.Game;

/// <summary>A request whose success is the whole outcome.</summary>
public sealed class RPCRequest(string path, string? json = null, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<ServerInterface.BaseServerResponse>(path, json, onError);
