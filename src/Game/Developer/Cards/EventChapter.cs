/*
 * Shows events as they stand on a simulated day, where the step is the number of days from now.
 * Read moves the calendar to that day, then lists the event's phase and dates, followed by the
 * reward tracks open to the side that Find stored.
 */
namespace Ironvale.Game.Developer;

/// <summary>The event calendar, as of today or a future day.</summary>
internal sealed class EventChapter : Chapter
{
    /// <summary>
    /// Steps 0 to 119, with 0 being today.
    /// </summary>
    private const int DAYS = 120;

    private Faction m_Side;

    public override string Title => "Text_Menu_Events";

    public override string StepName => "Text_Menu_Calendar";

    public override int FirstStep => 0;

    public override IEnumerable<Entry> Find(Faction side)
    {
        // Kept for Read, which picks the description and the tracks by side.
        m_Side = side;
        return Tables.Events.GetValues().Select(row => new Entry(
            row.ID, row.GetLocalizedTitle(side), side == Faction.Skarn ? row.MainImageSkarn : row.MainImageBrask, "Icon_Event"));
    }

    public override int CountSteps(Entry entry) => DAYS;

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        DateTime now = ServerTime.UtcNow.AddDays(step);
        // Done before the row is fetched, so that the row and its phase are read for the simulated
        // day.
        Tables.Calendar.MoveOn(now);
        EventData row = Tables.Events.Get(entry.ID)!;
        List<FigureGroup> groups = [new FigureGroup("", ReadPhase(row, now))];
        // The two faction enums are compared by number, so their values for a side must agree.
        // Tracks for both sides pass in either case.
        groups.AddRange(Tables.ProgressionComponents.ByEventID(row.ID)
            .Where(track => track.Faction == EventFaction.Both || (int)track.Faction == (int)m_Side).Select(ReadTrack));
        // The date stands beside the name as the kind, because the stepper shows just the number
        // of days.
        return new FactSheet($"{now:yyyy-MM-dd}", row.GetLocalizedDescription(m_Side), groups);
    }

    /// <summary>
    /// The first line names the current phase and counts down to its end from the simulated day. If
    /// an event starts five days from now, step 3 shows two days left. An expired event has no end
    /// and so no value.
    /// </summary>
    private static Figure[] ReadPhase(EventData row, DateTime now)
    {
        (string Name, DateTime? End) = row.GetState(now) switch
        {
            EventState.Future or EventState.PrePhase => ("Text_Event_Starts", row.StartDateTime),
            EventState.Active => ("Text_Event_Ends", row.EndDateTime),
            EventState.PostPhase => ("Text_Event_Rewards", row.PostPhaseEndTime),
            _ => ("Text_Common_Expired", (DateTime?)null),
        };
        // The dates follow whatever the phase, each labelled with what begins then: EndDateTime is
        // where the rewards phase starts.
        return
        [
            new Figure("Icon_Event", LocUtil.Localize(Name), End is { } end ? UI.Util.SecondsToDayHrMin((float)(end - now).TotalSeconds) : ""),
            Day("Icon_Info", "TXT_EventLeaderboard_Button_PrePhase_Title", row.PrePhaseStartTime),
            Day("Icon_Play", "Text_Event_Title", row.StartDateTime),
            Day("Icon_Collect", "Text_Event_Rewards", row.EndDateTime),
            Day("Icon_Close", "Text_Common_Expired", row.PostPhaseEndTime),
        ];
    }

    /// <summary>The start of a phase.</summary>
    private static Figure Day(string icon, string phase, DateTime start) => new(icon, LocUtil.Localize(phase), $"{start:MM-dd HH:mm}");

    /// <summary>
    /// One line per reward, with the points needed as its name and the reward as its value.
    /// </summary>
    private static FigureGroup ReadTrack(ProgressionComponent track) => new(LocUtil.Localize(track.TitleLoc),
    [
        .. Tables.ProgressionRewards.ByProgressionComponentID(track.ID).Select(static reward =>
            new Figure("Icon_Star", $"{LocUtil.Localize("Text_Event_Points")} · {Write(reward.PointsRequired)}", ReadReward(reward))),
    ]);

    /// <summary>
    /// The first match wins: crate, item, then event currency 01 or 02 if its amount is above 0.
    /// Currency 03 is what remains, even with an amount of 0. With 0 of the first and 50 of the
    /// second, the result is the second × 50.
    /// </summary>
    private static string ReadReward(EventReward reward)
    {
        if (Tables.Cargo.TryGet(reward.RewardCargoID, out CargoShipmentContents? crate))
            return LocUtil.Localize(crate.Title);
        if (Tables.Items.TryGet(reward.RewardItemID, out ItemData? item))
            return $"{item.GetLocalTextName()} × {reward.RewardItemQuantity}";
        (CurrencyType token, int amount) = reward.RewardEventCurrency01 > 0 ? (CurrencyType.EventCurrency01, reward.RewardEventCurrency01)
            : reward.RewardEventCurrency02 > 0 ? (CurrencyType.EventCurrency02, reward.RewardEventCurrency02)
            : (CurrencyType.EventCurrency03, reward.RewardEventCurrency03);
        return $"{NameOf(token)} × {amount}";
    }
}
