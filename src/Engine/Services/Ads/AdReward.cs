namespace Ironvale.Engine;

/// <summary>What the ad service reports for a video that was watched to its end.</summary>
public sealed record AdReward(string Type, double Amount);
