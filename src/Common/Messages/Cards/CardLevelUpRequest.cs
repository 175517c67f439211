using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.UNIT_LVL_UP"/>.</summary>
public class CardLevelUpRequest
{
    public required string coreid;

    /// <summary>Missing Credits are paid for in Diamonds.</summary>
    [JsonConverter(typeof(FlagConverter))]
    public bool instantBuild;
}
