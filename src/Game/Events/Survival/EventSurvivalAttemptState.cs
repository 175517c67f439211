/*
 * Holds the used attempts and lives as the server sends them and works out what remains from the
 * limits of the track, which is looked up by id. The computed properties are kept out of the JSON.
 * Reading the remaining attempts can change the state, because a reset that is due happens there.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Attempts and lives used in a survival track.</summary>
public sealed class EventSurvivalAttemptState
{
    [JsonPropertyName("survivalComponentID")]
    public string SurvivalComponentID { get; set; } = "";

    [JsonPropertyName("attemptsUsed")]
    public int AttemptsUsed { get; set; }

    [JsonPropertyName("livesUsed")]
    public int LivesUsed { get; set; }

    [JsonPropertyName("lastRefreshUnixTimestamp")]
    public long LastRefreshTimestamp { get; set; }

    [JsonIgnore]
    public SurvivalComponent? Component => SurvivalComponentDB.Get(SurvivalComponentID);

    [JsonIgnore]
    public DateTime LastRefreshTime => ServerTime.TimestampToDateTime(LastRefreshTimestamp);

    /// <summary>Gives the attempts back first if their period has passed.</summary>
    public int GetAttemptsRemaining()
    {
        if (Component is not { } track)
            return 0;
        var period = TimeSpan.FromSeconds(track.AttemptResetPeriod);
        // Strictly later: at the exact end of the period the old count still holds. With 3
        // attempts per period and 2 used, the result is 1 before the reset and 3 after it.
        if (ServerTime.UtcNow > LastRefreshTime + period)
            (AttemptsUsed, LastRefreshTimestamp) = (0, ServerTime.DateTimeToTimestamp(ServerTime.GetNextUtcAlignedTimeSlice(period)));
        return track.AttempsPerPeriod - AttemptsUsed;
    }

    /// <summary>
    /// The subtraction binds tighter than ??, so an unknown track makes it null and the result 0.
    /// </summary>
    public int GetLivesRemaining() => Component?.LivesPerAttempt - LivesUsed ?? 0;

    public void UpdateFromServer(EventSurvivalAttemptState fromServer) =>
        (AttemptsUsed, LivesUsed, LastRefreshTimestamp) = (fromServer.AttemptsUsed, fromServer.LivesUsed, fromServer.LastRefreshTimestamp);
}
