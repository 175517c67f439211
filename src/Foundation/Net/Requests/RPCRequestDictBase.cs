/*
 * Parses the response text into a dictionary and requires its "success" entry to be true before it
 * calls the subclass's HandleResponse, whose result goes to FailUnlessHandled.
 */
using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Base class for requests whose response is read as a dictionary.</summary>
public abstract class RPCRequestDictBase(string path, string? json, Action<GameClientRPC.ErrorType>? onError)
    : RPCRequestBase(path, json, onError)
{
    protected sealed override bool OnComplete()
    {
        var response = ServerJson.Read<Dictionary<string, JsonElement>>(ResponseJson);
        if (response == null)
            return Fail("[RPCRequest] Failed to deserialize Dictionary");
        // Only the JSON literal true passes: a missing entry, the text "true" or the number 1
        // fails the request.
        if (!response.TryGetValue("success", out JsonElement success) || success.ValueKind != JsonValueKind.True)
            return Fail($"[RPCRequest] Request not successfull {RequestPath}, length {ResponseJson!.Length}");
        return FailUnlessHandled(Guarded(() => HandleResponse(response)));
    }

    protected abstract bool HandleResponse(Dictionary<string, JsonElement> response);
}
