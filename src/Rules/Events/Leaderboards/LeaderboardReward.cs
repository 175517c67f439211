namespace Ironvale.Rules;

/// <summary>The reward of a bracket of ranks.</summary>
[Sheet(JSON_NAME)]
public sealed class LeaderboardReward : EventReward
{
    public const string JSON_NAME = "EventData_LeaderboardReward";

    [LinksTo<LeaderboardComponent>(Required = true)] public string LeaderboardComponentID = "";
    public RankingType RankingType;

    /// <summary>The last rank of the bracket, one-based, or its percentile.</summary>
    public int RequiredRank;
}
