using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.INVASION_GET_NEW_OPPONENT"/>.</summary>
public class NewOpponentRequest
{
    public required string node;
    public int radar_level;

    /// <summary>Missing Credits are paid for in Diamonds.</summary>
    [JsonConverter(typeof(FlagConverter))]
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public bool instantBuild;
}
