using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.INVASION_UNLOCK_AREA"/>.</summary>
public class UnlockMapAreaRequest
{
    public required int areaID;

    /// <summary>Missing Metal is paid for in Diamonds.</summary>
    [JsonConverter(typeof(FlagConverter))]
    public bool instantBuild;
}
