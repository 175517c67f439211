/*
 * Adds the track lookup, the remaining attempts and lives, and the copying of server values to
 * EventSurvivalAttemptState as extension members. They store nothing themselves: the reset and the
 * update write to the state they are called on.
 */
namespace Ironvale.Game;

/// <summary>Compares attempts and lives with what the survival track allows.</summary>
public static class EventSurvivalAttemptStateExtensions
{
    extension(EventSurvivalAttemptState attempts)
    {
        public SurvivalComponent? Component => SurvivalComponentDB.Get(attempts.SurvivalComponentID);

        public DateTime LastRefreshTime => ServerTime.TimestampToDateTime(attempts.LastRefreshTimestamp);

        /// <summary>Gives the attempts back first if their period has passed.</summary>
        public int GetAttemptsRemaining()
        {
            if (attempts.Component is not { } track)
                return 0;
            var period = TimeSpan.FromSeconds(track.AttemptResetPeriod);
            // The count and the timestamp change together; with the old timestamp left in place,
            // every later call would clear the count again.
            if (ServerTime.UtcNow > attempts.LastRefreshTime + period)
            {
                attempts.AttemptsUsed = 0;
                attempts.LastRefreshTimestamp = ServerTime.DateTimeToTimestamp(ServerTime.GetNextUtcAlignedTimeSlice(period));
            }

            return track.AttempsPerPeriod - attempts.AttemptsUsed;
        }

        // Without a track the difference is null and becomes 0; with 3 lives per attempt and 1
        // used it is 2.
        public int GetLivesRemaining() => attempts.Component?.LivesPerAttempt - attempts.LivesUsed ?? 0;

        public void UpdateFromServer(EventSurvivalAttemptState fromServer)
        {
            // Copies values into the present object, so whoever holds it sees the update. The
            // track's id stays as it is.
            attempts.AttemptsUsed = fromServer.AttemptsUsed;
            attempts.LivesUsed = fromServer.LivesUsed;
            attempts.LastRefreshTimestamp = fromServer.LastRefreshTimestamp;
        }
    }
}
