/*
 * Requests pages of the trophy leaderboards and hands the total and the page to a callback. The
 * three player boards differ only in their route and share RequestUserTrophies; the alliance board
 * has another reply type and sends its request itself. The page is passed on as received and may
 * be null, which TrophyLeaderboardCollection answers with an exception.
 */
namespace Ironvale.Game;

/// <summary>Paged requests for the trophy leaderboards. Callbacks receive the total row count with each page.</summary>
public sealed partial class ServerInterface
{
    public static void GetUserTrophyLeaderboard(int startIndex, Action<int, TrophyLeaderboardUser[]?>? callback) =>
        RequestUserTrophies(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD, startIndex, callback);

    public static void GetUserTrophyLeaderboardForPvpTier(int startIndex, Action<int, TrophyLeaderboardUser[]?>? callback) =>
        RequestUserTrophies(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_PVP_TIER, startIndex, callback);

    public static void GetUserTrophyLeaderboardForRegion(int startIndex, Action<int, TrophyLeaderboardUser[]?>? callback) =>
        RequestUserTrophies(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_REGION, startIndex, callback);

    public static void GetAllianceTrophyLeaderboard(int startIndex, Action<int, TrophyLeaderboardAlliance[]?>? callback) =>
        SendLatest<GetAllianceTrophyLeaderboardResponse<TrophyLeaderboardAlliance>>(
            Routes.LEADERBOARD_GET_ALLIANCE_TROPHY_LEADERBOARD, TrophyPage(startIndex), reply =>
            {
                callback?.Invoke(reply.entriesCount, reply.trophyLeaderboard);
                return true;
            });

    /// <summary>
    /// Sets only the start; LeaderboardEntryCollection judges a page by its length, and takes one
    /// shorter than RESPONSE_LENGTH as the last.
    /// </summary>
    private static string TrophyPage(int startIndex) => BuildJson(new GetTrophyLeaderboardRequest { startIndex = startIndex });

    private static void RequestUserTrophies(string path, int startIndex, Action<int, TrophyLeaderboardUser[]?>? callback) =>
        SendLatest<GetUserTrophyLeaderboardResponse<TrophyLeaderboardUser>>(
            path, TrophyPage(startIndex), reply =>
            {
                // The callback is optional; without one the reply is dropped.
                callback?.Invoke(reply.entriesCount, reply.trophyLeaderboard);
                return true;
            });
}
