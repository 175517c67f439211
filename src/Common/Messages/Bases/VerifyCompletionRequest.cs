using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_COMPLETE_CONSTRUCTION"/>.</summary>
public class VerifyCompletionRequest
{
    public required int id;

    [JsonConverter(typeof(FlagConverter))]
    public bool instant_build;

    /// <summary>The price that the player agreed to.</summary>
    public int? gemCost;
}
