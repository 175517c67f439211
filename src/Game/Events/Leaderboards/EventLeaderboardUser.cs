using System.Text.Json.Serialization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A player on an event leaderboard.</summary>
public sealed class EventLeaderboardUser : LeaderboardUser, ScrollBox2DataSource
{
    [JsonIgnore]
    public Type ListItemType => typeof(EventLeaderboardUserWidget);
}
