using System.Text.Json;

namespace Ironvale.Messages;

/// <summary>
/// What the server sends through the real-time connection: the response to a request, which has its id, or a message to a channel. Each kind
/// has only the fields that it needs.
/// </summary>
public class RealTimeFrame
{
    public int? id;
    public bool? ok;

    public bool? error;
    public string? info;

    /// <summary>The channels whose subscription has changed.</summary>
    public string[]? affected;

    public int? n;
    public string[]? users;

    public StoredMessage[]? items;

    /// <summary>Where the next page of messages starts.</summary>
    public long? endToken;

    public string? ch;
    public long? token;
    public JsonElement? msg;
}
