namespace Ironvale.Server;

/// <summary>Mails the rewards that a player earned in an event and did not collect, once the event's post-phase is over.</summary>
internal sealed class EventMail(
    DesignTables tables, ServerSettings settings, EventScores scores, EventRivals rivals, EventBoards boards, Mailbox mailbox) : IWorldActivity
{
    public int Interval => 5 * Durations.MINUTE;

    public void LogIn(Request request, long lastSeen) => TickPlayer(request);

    public void TickPlayer(Request request)
    {
        string userId = request.Player.UserId;
        HashSet<string> running = [.. scores.GetRunning(request.Now).Select(run => run.InstanceID)];
        string[] played = [.. request.Data.All<string>(
            """
            select distinct instance from event_score where userid = @userId and settled = 0
            union select distinct instance from event_contribution where alliance_id = @AllianceId
                and instance not in (select instance from event_score where userid = @userId)
            """,
            new { userId, request.Player.AllianceId })];
        foreach (string instance in played.Except(running).Where(instance => IsRecent(instance, request.Now)))
        {
            ProgressionComponent[] tracks = tables.ProgressionComponents.ByEventID(EventCalendar.GetEventID(instance));
            EventReward[] rewards = [.. tracks.SelectMany(track => GetUncollected(request, instance, track))];
            Settle(request, instance);
            if (rewards.Length > 0)
                mailbox.Send(request.Data, userId, Write(rewards), request.Now, settings.MailDays);
        }
    }

    /// <summary>Adds a row as a mark that outlasts the player's points, because those of the alliance may expire later.</summary>
    private static void Settle(Request request, string instance) => request.Data.Change(
        """
        insert or replace into event_score (instance, track, userid, points, updated) values (@instance, '', @UserId, 0, @Now);
        update event_score set settled = 1 where userid = @UserId and instance = @instance
        """,
        new { instance, request.Player.UserId, request.Now });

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
        EventData? run = tables.Events.Get(EventCalendar.GetEventID(instance));
        return run != null && UnixTime.ToDate(now)
            < tables.Calendar.GetStart(instance) + (run.EndDateTime - run.StartDateTime) + TimeSpan.FromDays(settings.EventScoreDays);
    }

    private IEnumerable<EventReward> GetUncollected(Request request, string instance, ProgressionComponent track)
    {
        long points = EventScores.GetPoints(request.Data, instance, track.ID, request.Player.UserId);
        rivals.Finish(request.Data, instance, track, request.Now);
        HashSet<string> claimed = EventScores.GetClaimed(request.Data, instance, track.ID, request.Player.UserId);
        return
        [
            .. tables.ProgressionRewards.ByProgressionComponentID(track.ID)
                .Where(step => points > 0 && step.PointsRequired <= points && !claimed.Contains(step.ID)),
            .. tables.LeaderboardComponents.GetValues()
                .Where(board => board.ProgressionComponentID == track.ID && !claimed.Contains(board.ID))
                .Select(board => boards.FindReward(request, board, instance)).OfType<LeaderboardReward>(),
        ];
    }
}
