namespace Ironvale.Rules;

/// <summary>Ranks the players or alliances of a track by their points.</summary>
[Sheet(JSON_NAME)]
public sealed class LeaderboardComponent : IDataDictItem<string>
{
    public const string JSON_NAME = "EventData_LeaderboardComponent";

    public string ID = "";
    [LinksTo<ProgressionComponent>(Required = true)] public string ProgressionComponentID = "";
    public LeaderboardType LeaderboardType;
    public string FwdToLeaderboardID = "";

    /// <summary>The minimum points required to collect a reward.</summary>
    public int MinContribution;

    public string GetID() => ID;
}
