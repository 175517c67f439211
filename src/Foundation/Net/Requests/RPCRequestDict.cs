using System.Text.Json;

namespace Ironvale.Game;

/// <summary>A request whose handler receives the response as a dictionary.</summary>
public sealed class RPCRequestDict(
    string path, string? json, Func<Dictionary<string, JsonElement>, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestDictBase(path, json, onError)
{
    protected override bool HandleResponse(Dictionary<string, JsonElement> response) => action == null || action(response);
}
