using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The fields common to all responses.</summary>
public class BaseServerResponse
{
    /// <summary>Set by the server's transport; responses inside other responses do not have it.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public bool success;
}
