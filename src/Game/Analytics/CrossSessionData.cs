/*
 * Holds plain values that are stored as JSON and has no logic of its own; the analytics code reads
 * and changes them directly. Nothing has an initializer, so a new installation starts with zeros,
 * false and null. The property names serve as the JSON names, so renaming one loses the value that
 * installations have already stored under the old name.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The totals and flags that analytics keeps for the life of an installation. Times are UTC ticks.</summary>
public sealed class CrossSessionData
{
    [JsonInclude] public float TotalUSDSpent { get; set; }
    [JsonInclude] public long LastSpentTicks { get; set; }
    [JsonInclude] public float TotalBraskOilspent { get; set; }
    [JsonInclude] public float TotalSkarnOilspent { get; set; }
    [JsonInclude] public float TotalBraskMineralsSpent { get; set; }
    [JsonInclude] public float TotalSkarnMineralsSpent { get; set; }
    [JsonInclude] public float TotalBraskIntelSpent { get; set; }
    [JsonInclude] public float TotalSkarnIntelSpent { get; set; }
    [JsonInclude] public float TotalBraskCreditsSpent { get; set; }
    [JsonInclude] public float TotalSkarnCreditsSpent { get; set; }
    [JsonInclude] public float TotalAllianceCurrencySpent { get; set; }
    [JsonInclude] public float TotalDiamondsSpent { get; set; }
    [JsonInclude] public float TotalSpentEventGeneric { get; set; }
    /// <summary>
    /// Raised for each opened crate whose data is found, then compared at once with the threshold
    /// for the cargo_hurry_day0 event.
    /// </summary>
    [JsonInclude] public long TotalCargoOpened { get; set; }
    [JsonInclude] public int TotalCardLevelUps { get; set; }
    [JsonInclude] public int TotalUniqueCards { get; set; }
    /// <summary>
    /// Null means that nothing has been recorded yet, so readers must allow for it.
    /// </summary>
    [JsonInclude] public string? HighestCampaignCompletedName { get; set; }
    [JsonInclude] public int HighestCampaignCompletedLevel { get; set; }
    [JsonInclude] public float TotalBattlesWon { get; set; }
    [JsonInclude] public string? AppsflyerMediaSource { get; set; }
    [JsonInclude] public string? AppsflyerCampaign { get; set; }
    [JsonInclude] public string? ABTest { get; set; }
    [JsonInclude] public int DaysSinceInstall { get; set; }
    [JsonInclude] public long InstallTime { get; set; }
    [JsonInclude] public long SessionEndTimestamp { get; set; }
    [JsonInclude] public long SessionStartTime { get; set; }
    [JsonInclude] public long SessionCount { get; set; }
    [JsonInclude] public long PlaySessionIncrement { get; set; }
    /// <summary>
    /// Set just before the event is sent and stored with the totals, so that a restart on the first
    /// day doesn't repeat it.
    /// </summary>
    [JsonInclude] public bool SentCargoHurryDayZeroEvent { get; set; }
    [JsonInclude] public bool SentCardGainedDayZeroEvent { get; set; }
    [JsonInclude] public bool SentCardLevelUpDayZeroEvent { get; set; }
}
