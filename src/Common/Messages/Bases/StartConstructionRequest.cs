using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_START_CONSTRUCTION"/>.</summary>
public class StartConstructionRequest
{
    public required string buildingType;
    public required float x;
    public float y;
    public required float z;
    public ExtraData? json;

    [JsonConverter(typeof(FlagConverter))]
    public bool instantBuild;

    /// <summary>Missing resources are paid for in Diamonds.</summary>
    [JsonConverter(typeof(FlagConverter))]
    public bool topUp;
}
