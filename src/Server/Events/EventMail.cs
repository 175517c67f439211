/*
 * Finds past event runs in which a player or their alliance scored, and sends what is still owed
 * as one letter per run. SendPast does this at login and at each tick: it lists the runs that are
 * not settled, gathers the rewards, settles the run and mails the letter. SendAllianceRewards adds
 * the alliance boards of tracks that have ended in a run that GetRunning still lists. What
 * prevents a second letter for a past run lies in the database: the claimed IDs and the settled
 * rows of event_score.
 */
namespace Ironvale.Server;

/// <summary>Mails the rewards that a player earned in an event and did not collect, once the event has ended.</summary>
internal sealed class EventMail(
    DesignTables tables, ServerSettings settings, EventScores scores, EventRivals rivals, EventBoards boards, Mailbox mailbox) : IWorldActivity
{
    public int Interval => 5 * Durations.MINUTE;

    /// <summary>
    /// The time of the last visit isn't needed, because the marks in the database show which runs
    /// are still open.
    /// </summary>
    public void LogIn(Request request, long lastSeen) => TickPlayer(request);

    public void TickPlayer(Request request) => SendPast(request.Data, request.Player, request.Now);

    /// <summary>For a member who is about to leave the alliance, and can't collect its rewards afterwards.</summary>
    public void SendAllianceRewards(Transaction data, Player member, long now)
    {
        if (SimulatedPlayer.Has(member.UserId))
            return;
        SendPast(data, member, now);
        Send(data, member, now,
        [
            .. from run in scores.GetRunning(now)
               from board in tables.LeaderboardComponents.ByEventInstanceID(run.InstanceID)
               where board.LeaderboardType == LeaderboardType.Alliance
                   && tables.ProgressionComponents.Get(board.ProgressionComponentID) is { } track
                   && EventPoints.GetState(tables, track, UnixTime.ToDate(now)) == EventState.PostPhase
                   && !EventScores.GetClaimed(data, run.InstanceID, track.ID, member.UserId).Contains(board.ID)
               let reward = boards.FindReward(data, member, board, run.InstanceID)
               where reward != null
               select reward,
        ]);
    }

    private void SendPast(Transaction data, Player player, long now)
    {
        string userId = player.UserId;
        // A run that GetRunning lists but that is in its post phase is not in this set, so it is
        // mailed like a past one.
        HashSet<string> running = [.. scores.GetRunning(now).Where(run => !run.IsInPostPhase(UnixTime.ToDate(now))).Select(run => run.InstanceID)];
        // The first half finds the player's own unsettled scores, the second the runs where the
        // alliance contributed and the player has no row. Settling closes both, as it leaves a row
        // that is marked settled.
        string[] played = [.. data.All<string>(
            """
            select distinct instance from event_score where userid = @userId and settled = 0
            union select distinct instance from event_contribution where alliance_id = @AllianceId
                and instance not in (select instance from event_score where userid = @userId)
            """,
            new { userId, player.AllianceId })];
        foreach (string instance in played.Except(running).Where(instance => IsRecent(instance, now)))
        {
            ProgressionComponent[] tracks = tables.ProgressionComponents.ByEventID(EventCalendar.GetEventID(instance));
            // Must be read before Settle, which marks the steps and boards of the run as claimed
            // and would leave nothing to find. A run without rewards is settled too, so it isn't
            // examined again.
            EventReward[] rewards = [.. tracks.SelectMany(track => GetUncollected(data, player, instance, track, now))];
            Settle(data, userId, instance, tracks, now);
            Send(data, player, now, rewards);
        }
    }

    /// <summary>
    /// What was mailed can't be claimed as well. The row without a track is a mark that outlasts the player's points, because those of the
    /// alliance may expire later.
    /// </summary>
    private void Settle(Transaction data, string userId, string instance, ProgressionComponent[] tracks, long now)
    {
        foreach (ProgressionComponent track in tracks)
        {
            EventScores.AddClaimed(data, userId, now, instance, track.ID,
            [
                .. tables.ProgressionRewards.ByProgressionComponentID(track.ID).Select(step => step.ID),
                .. tables.LeaderboardComponents.ByProgressionComponentID(track.ID).Select(board => board.ID),
            ]);
        }

        // The insert comes first so that the update settles the new row along with the player's
        // other rows of the run.
        data.Change(
            """
            insert or replace into event_score (instance, track, userid, points, updated) values (@instance, '', @userId, 0, @now);
            update event_score set settled = 1 where userid = @userId and instance = @instance
            """,
            new { instance, userId, now });
    }

    /// <summary>
    /// Sums tokens of one kind, so rewards of 50 and 30 become a single 80, while each crate stays
    /// an entry of its own. The order of the checks, token, crate, item, is that of
    /// EventRewards.Pay, so a row yields the same reward by mail as by a claim.
    /// </summary>
    private static Letter Write(EventReward[] rewards)
    {
        var letter = new Letter("Text_Mail_Missed", "Text_Mail_Missed_Body");
        List<string> crates = [];
        foreach (EventReward reward in rewards)
        {
            if (EventRewards.GetTokens(reward) is var (slot, amount))
            {
                CurrencyType token = Currencies.ConvertCurrency(slot);
                letter.Currencies[token] = letter.Currencies.GetValueOrDefault(token) + amount;
            }
            else if (reward.RewardCargoID.Length > 0)
            {
                crates.Add(reward.RewardCargoID);
            }
            else if (reward.RewardItemID.Length > 0)
            {
                DropResult.Add(letter.CardsAndItems, reward.RewardItemID, reward.RewardItemQuantity);
            }
        }

        return letter with { Crates = [.. crates] };
    }

    /// <summary>False once the marks of players who have had their mail may be gone.</summary>
    private bool IsRecent(string instance, long now)
    {
        // A run of 7 days with EventScoreDays at 30 is recent until 37 days after its start. If
        // the event is not in the tables, nothing is mailed for it.
        EventData? run = tables.Events.Get(EventCalendar.GetEventID(instance));
        return run != null && UnixTime.ToDate(now)
            < tables.Calendar.GetStart(instance) + (run.EndDateTime - run.StartDateTime) + TimeSpan.FromDays(settings.EventScoreDays);
    }

    private void Send(Transaction data, Player player, long now, EventReward[] rewards)
    {
        if (rewards.Length > 0)
            mailbox.Send(data, player.UserId, Write(rewards), now, settings.MailDays);
    }

    private IEnumerable<EventReward> GetUncollected(Transaction data, Player player, string instance, ProgressionComponent track, long now)
    {
        long points = EventScores.GetPoints(data, instance, track.ID, player.UserId);
        rivals.Finish(data, instance, track, now);
        HashSet<string> claimed = EventScores.GetClaimed(data, instance, track.ID, player.UserId);
        // Points must be above 0 as well as sufficient, or a step that requires 0 would go to a
        // member whose alliance scored without them.
        return
        [
            .. tables.ProgressionRewards.ByProgressionComponentID(track.ID)
                .Where(step => points > 0 && step.PointsRequired <= points && !claimed.Contains(step.ID)),
            .. tables.LeaderboardComponents.ByProgressionComponentID(track.ID)
                .Where(board => !claimed.Contains(board.ID))
                .Select(board => boards.FindReward(data, player, board, instance)).OfType<LeaderboardReward>(),
        ];
    }
}
