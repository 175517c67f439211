using System.Text.Json.Serialization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>An alliance on an event leaderboard.</summary>
public sealed class EventLeaderboardAlliance : LeaderboardAlliance, ScrollBox2DataSource
{
    [JsonIgnore]
    public Type ListItemType => typeof(EventLeaderboardAllianceWidget);
}
