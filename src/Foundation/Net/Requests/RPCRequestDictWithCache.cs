using System.Text.Json;

namespace Ironvale.Game;

/// <summary>A request whose handler receives a value cached at send time, and the response as a dictionary.</summary>
public sealed class RPCRequestDictWithCache<TCacheData>(
    string path,
    string? json,
    TCacheData cachedData,
    Func<TCacheData, Dictionary<string, JsonElement>, bool>? action,
    Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestDictBase(path, json, onError)
{
    protected override bool HandleResponse(Dictionary<string, JsonElement> response) => action == null || action(cachedData, response);
}
