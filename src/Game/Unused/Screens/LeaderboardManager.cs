namespace Ironvale.Game;

/// <summary>The records of the older, unpaged leaderboard response, which <see cref="UI.LeaderPanel"/> can show.</summary>
/// <remarks>Unused: retired in favour of TrophyLeaderboardManager.</remarks>
public static class LeaderboardManager
{
    public sealed class LeaderboardPlayers : BaseServerResponse
    {
        public LeaderboardPlayer[][]? list;
    }

    public sealed class LeaderboardPlayer
    {
        public string userid = "";
        public string name = "";
        public int level;

        /// <summary>One count for each faction.</summary>
        public int[] trophies = [];
        public LeaderboardPlayerAlliance? allianceinfo;
    }

    public sealed class LeaderboardPlayerAlliance
    {
        public string allianceID = "";
        public string name = "";
        public int rank;
    }

    public sealed class LeaderboardAlliance
    {
        public string allianceid = "";
        public string alliancename = "";
        public int trophies;
        public int worldranking;
        public int iconid;
    }
}
