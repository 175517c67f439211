using System.Text.Json;

namespace Ironvale.Messages;

/// <summary>A message in a channel's history.</summary>
public class StoredMessage
{
    /// <summary>A time in units of 100 ns since 1970.</summary>
    public long token;

    public JsonElement msg;
}
