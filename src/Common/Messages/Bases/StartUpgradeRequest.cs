using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_START_UPGRADE"/>.</summary>
public class StartUpgradeRequest
{
    public required int id;
    public required string buildingType;
    public float x;
    public float z;

    [JsonConverter(typeof(FlagConverter))]
    public bool instantBuild;

    /// <summary>Missing resources are paid for in Diamonds.</summary>
    [JsonConverter(typeof(FlagConverter))]
    public bool topUp;
}
