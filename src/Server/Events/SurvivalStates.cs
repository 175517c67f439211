namespace Ironvale.Server;

/// <summary>Reports a player's attempts in the survival tracks of running events. Attempts reset with each period of the day.</summary>
internal sealed class SurvivalStates(DesignTables tables, EventScores scores)
{
    [Handles(Routes.EVENT_GET_SURVIVAL_STATE)]
    public SurvivalEventUserStateResponse Get(Request request) => new()
    {
        survivalState = scores.GetRunning(request.Now).ToDictionary(
            run => run.InstanceID,
            run => tables.SurvivalComponents.ByEventID(run.ID).ToDictionary(track => track.ID, track => Describe(track, request.Now))),
    };

    private static EventSurvivalState Describe(SurvivalComponent track, long now) => new()
    {
        SurvivalComponentID = track.ID,
        AttemptState = new EventSurvivalAttemptState
        {
            SurvivalComponentID = track.ID,
            LastRefreshTimestamp = GetPeriodStart(track.AttemptResetPeriod, now),
        },
    };

    /// <summary>Periods restart at midnight.</summary>
    private static long GetPeriodStart(int period, long now) => period > 0 ? now - now % Durations.DAY % period : now - now % Durations.DAY;
}
