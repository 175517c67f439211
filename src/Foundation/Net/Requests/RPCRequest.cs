namespace Ironvale.Game;

/// <summary>A request with no result other than success or failure.</summary>
public sealed class RPCRequest(string path, string? json = null, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<BaseServerResponse>(path, json, onError);
