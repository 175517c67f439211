using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_PURCHASE_BASE_AREA"/>.</summary>
public class VerifyAreaUnlockRequest
{
    public required int baseAreaLevel;

    /// <summary>Missing Metal is paid for in Diamonds. Older clients leave this out and expect it.</summary>
    [JsonConverter(typeof(FlagConverter))]
    public bool topUp = true;
}
