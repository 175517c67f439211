/*
 * Turns leaderboard calls into JSON requests and unpacks the replies for the callbacks. The paged
 * calls serve the collections as the player scrolls, the combined call fills all boards of a run
 * at once, and the claim call reports a reward that the client has already granted.
 */
namespace Ironvale.Game;

/// <summary>Paged requests for the leaderboards of timed events. Callbacks receive the total row count with each page.</summary>
public sealed partial class ServerInterface
{
    /// <summary>
    /// The callback may be null. It travels through Send as the kept argument, which lets the
    /// handler be static and capture nothing.
    /// </summary>
    public static void GetUserEventLeaderboard(
        int startIndex, string leaderboardID, Action<int, EventLeaderboardUser?, EventLeaderboardUser[]?>? callback) =>
        Send<Action<int, EventLeaderboardUser?, EventLeaderboardUser[]?>?, GetUserEventLeaderboardResponse<EventLeaderboardUser>>(
            Routes.LEADERBOARD_GET_EVENT_LEADERBOARD, EventPage(startIndex, leaderboardID), callback, static (kept, reply) =>
            {
                kept?.Invoke(reply.entriesCount, reply.localUserEntry, reply.eventLeaderboard);
                return true;
            });

    /// <summary>
    /// Uses the same route and request body as the player version. Only the type of the reply
    /// differs, so the caller must pass the ID of an alliance board.
    /// </summary>
    public static void GetAllianceEventLeaderboard(
        int startIndex, string leaderboardID, Action<int, EventLeaderboardAlliance?, EventLeaderboardAlliance[]?>? callback) =>
        Send<Action<int, EventLeaderboardAlliance?, EventLeaderboardAlliance[]?>?, GetAllianceEventLeaderboardResponse<EventLeaderboardAlliance>>(
            Routes.LEADERBOARD_GET_EVENT_LEADERBOARD, EventPage(startIndex, leaderboardID), callback, static (kept, reply) =>
            {
                kept?.Invoke(reply.entriesCount, reply.localAllianceEntry, reply.eventLeaderboard);
                return true;
            });

    /// <summary>
    /// The caller's result goes back to Send unchanged, unlike in the paged calls, which answer
    /// true themselves.
    /// </summary>
    public static void GetAllEventLeaderboards(
        string eventInstanceID, Func<GetAllLeaderboardsResponse<EventLeaderboardUser, EventLeaderboardAlliance>, bool> callback) =>
        Send(Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS, BuildJson(new GetAllEventLeaderboardsRequest { eventInstanceID = eventInstanceID }), callback);

    /// <summary>
    /// Names just the board; neither rank nor reward is sent along.
    /// </summary>
    public static void ClaimEventLeaderboardReward(string leaderboardID, Func<ClaimLeaderboardRewardResponse, bool> callback) =>
        Send<ClaimLeaderboardRewardResponse>(
            Routes.LEADERBOARD_CLAIM_EVENT_REWARD, BuildJson(new ClaimEventLeaderboardRewardRequest { leaderboardID = leaderboardID }), reply =>
            {
                // Confirmation comes before the callback, so the caller's code runs when the reply
                // has already been processed.
                ConfirmEventReward(reply);
                return callback(reply);
            });

    /// <summary>
    /// Shared by both paged calls, so a change to the request body affects players and alliances
    /// alike.
    /// </summary>
    private static string EventPage(int startIndex, string leaderboardID) =>
        BuildJson(new GetEventLeaderboardRequest { startIndex = startIndex, leaderboardID = leaderboardID });
}
