namespace Ironvale.Game;

/// <summary>Base class for requests with a typed response.</summary>
public abstract class RPCRequestResponseBase<TResponse>(string path, string? json, Action<GameClientRPC.ErrorType>? onError)
    : RPCRequestBase(path, json, onError)
    where TResponse : BaseServerResponse
{
    protected sealed override bool OnComplete()
    {
        var response = ServerJson.Read<TResponse>(ResponseJson);
        if (response == null)
            return Fail($"[RPCRequest] Failed to deserialize {typeof(TResponse).Name}");
        // The response text may contain secrets, so it is not logged.
        if (!response.success)
            return Fail($"[RPCRequest] Request not successfull {RequestPath}, length {ResponseJson!.Length}");
        return FailUnlessHandled(Guarded(() => HandleResponse(response)));
    }

    protected virtual bool HandleResponse(TResponse response) => true;
}
