namespace Ironvale.Rules;

/// <summary>What a bracket of places earns.</summary>
[Sheet(JSON_NAME)]
public sealed class LeaderboardReward : EventReward
{
    public const string JSON_NAME = "EventData_LeaderboardReward";

    [LinksTo<LeaderboardComponent>(Required = true)] public string LeaderboardComponentID = "";
    public RankingType RankingType;

    /// <summary>The last place of the bracket, counted from 1, or its percentage of the field.</summary>
    public int RequiredRank;
}
