namespace Ironvale.Rules;

/// <summary>A reward at a number of points.</summary>
[Sheet(JSON_NAME)]
public sealed class ProgressionReward : EventReward
{
    public const string JSON_NAME = "EventData_ProgressionReward";

    [LinksTo<ProgressionComponent>(Required = true)] public string ProgressionComponentID = "";
    public long PointsRequired;
    public int DisplayGroupIndex;
}
