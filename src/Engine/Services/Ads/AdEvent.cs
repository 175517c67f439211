namespace Ironvale.Engine;

/// <summary>Something that happened to an ad. A failure carries a message, a rewarded video its reward.</summary>
public readonly record struct AdEvent(AdEventKind Kind, string Message = "", AdReward? Reward = null);
