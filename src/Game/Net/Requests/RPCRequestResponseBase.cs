/*
 * Turns the response text into a TResponse and settles the outcome: text that yields no object, or
 * a false success flag, ends in Fail, so HandleResponse only sees a successful response.
 */
namespace Ironvale.Game;

/// <summary>A request whose answer is a typed record.</summary>
public abstract class RPCRequestResponseBase<TResponse>(string path, string? json, Action<GameClientRPC.ErrorType>? onError)
    : RPCRequestBase(path, json, onError)
    where TResponse : ServerInterface.BaseServerResponse
{
    protected sealed override bool OnComplete()
    {
        var response = ServerInterface.SafeDeserialize<TResponse>(ResponseJson);
        if (response == null)
            return Fail($"[RPCRequest] Failed to deserialize {typeof(TResponse).Name}");
        // The text itself may hold secrets.
        if (!response.success)
            return Fail($"[RPCRequest] Request not successfull {RequestPath}, length {ResponseJson!.Length}");
        return FailUnlessHandled(Guarded(() => HandleResponse(response)));
    }

    /// <summary>
    /// Accepts by default, so RPCRequest needs no override; a false result goes to
    /// FailUnlessHandled.
    /// </summary>
    protected virtual bool HandleResponse(TResponse response) => true;
}
