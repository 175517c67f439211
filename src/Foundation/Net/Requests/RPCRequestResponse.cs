namespace Ironvale.Game;

/// <summary>A request whose handler receives the parsed response.</summary>
public class RPCRequestResponse<T>(string path, string? json, Func<T, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponseBase<T>(path, json, onError)
    where T : BaseServerResponse
{
    protected override bool HandleResponse(T response) => action == null || action(response);
}
