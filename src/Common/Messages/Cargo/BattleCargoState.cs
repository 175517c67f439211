using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>How many battles still award cargo, and when the current period began.</summary>
public class BattleCargoState
{
    public BattleCargoState()
    {
    }

    public BattleCargoState(int remainingCharges, long resetTimestamp)
    {
        RemainingCharges = remainingCharges;
        ResetTimestamp = resetTimestamp;
    }

    [JsonPropertyName("bc_count")]
    public int RemainingCharges { get; init; }

    /// <summary>Seconds since 1970.</summary>
    [JsonPropertyName("ts")]
    public long ResetTimestamp { get; init; }
}
