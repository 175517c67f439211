/*
 * Adds progress to an event track and resets claimed rewards, purchases or survival state for the
 * requesting developer. Each handler finds the event through FindRun, which refuses any that isn't
 * running at the time of the request, and returns null on success. Requests name an event by its
 * InstanceID, while tracks and store offers are tied to the event's ID, hence the two kinds of
 * comparison.
 */
namespace Ironvale.Server;

/// <summary>Lets developers change their own progress in running events.</summary>
internal sealed class EventControl(DesignTables tables, EventScores scores)
{
    [Handles(Routes.DEV_EVENT_ADD_PROGRESS_TO_USER, ForDevelopers = true)]
    public BaseServerResponse? AddProgress(Request request, AddProgressToEventRequest body)
    {
        EventData run = FindRun(request, body.eventInstanceID);
        // The track must belong to this very event; otherwise a valid track of another event could
        // gain progress through it.
        if (!tables.ProgressionComponents.TryGet(body.progressionComponentID, out ProgressionComponent? track)
            || track.EventID != run.ID)
            throw new Refusal("the event has no such track");

        // Negative progress counts as 0, so this can't lower a score.
        scores.Add(request, track, Math.Max(0, body.progressToAdd));
        return null;
    }

    /// <summary>Makes all reached rewards claimable again.</summary>
    [Handles(Routes.DEV_EVENT_RESET_REWARD_STATE_FOR_USER, ForDevelopers = true)]
    public BaseServerResponse? ResetRewards(Request request, ResetRewardStateRequest body)
    {
        // Empties the list of claimed rewards but leaves the progress, which is what makes them
        // claimable again. Without a matching row nothing happens.
        request.Data.Change(
            "update event_score set claimed = '[]' where instance = @InstanceID and userid = @UserId",
            new { FindRun(request, body.eventInstanceID).InstanceID, request.Player.UserId });
        return null;
    }

    [Handles(Routes.DEV_EVENT_RESET_PURCHASE_STATE_FOR_USER, ForDevelopers = true)]
    public BaseServerResponse? ResetPurchases(Request request, ResetPurchaseStateRequest body)
    {
        EventData run = FindRun(request, body.eventInstanceID);
        // Offers the player hasn't bought are passed over without an error.
        foreach (StoreData offer in tables.Store.GetValues().Where(offer => offer.EventID == run.ID))
            request.Player.Belongings.Purchases.Remove(offer.m_ID);
        return null;
    }

    /// <summary>No request spends attempts, so an existing track is already in its initial state.</summary>
    [Handles(Routes.DEV_EVENT_RESET_SURVIVAL_EVENT_STATE, ForDevelopers = true)]
    public BaseServerResponse? ResetSurvival(Request request, ResetSurvivalStateRequest body)
    {
        EventData run = FindRun(request, body.eventInstanceID);
        // Only checks that the track exists and belongs to the event; nothing is written.
        return tables.SurvivalComponents.TryGet(body.survivalComponentID, out SurvivalComponent? track) && track.EventID == run.ID
            ? null
            : throw new Refusal("the event has no such track");
    }

    private EventData FindRun(Request request, string instance) =>
        scores.GetRunning(request.Now).FirstOrDefault(run => run.InstanceID == instance) ?? throw new Refusal("no such event is running");
}
