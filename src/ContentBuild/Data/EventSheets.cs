/*
 * Expands each designed event into its event row, token, shop offers, reward tracks and
 * leaderboards. The tables of offers, steps and places are shared: each event gets all the offers,
 * and each track gets all the steps and two boards with all the places. Rows refer to each other
 * by derived names, from NameOf for the event down to track, board and place, so a change to one
 * name pattern must reach its references. Events are indexed by name first, because a track needs
 * its owner's length and token slot.
 */
using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>One cycle of events with their tokens, tracks, boards and shops.</summary>
internal sealed class EventSheets : ISheetMaker
{
    /// <summary>
    /// Periods in the event rows are in seconds, and the constants below build on this one.
    /// </summary>
    private const int HOUR = 3600;
    private const int DAY = 24 * HOUR;

    /// <summary>The preview period before each event.</summary>
    private const int BEFORE = 12 * HOUR;

    /// <summary>How long a finished event stays in the shop. Its uncollected rewards come by mail.</summary>
    private const int AFTER = 24 * HOUR;

    /// <summary>The leaderboards pay out between the end of the tracks and the end of the event.</summary>
    private const int TRACKS_END_EARLY = 12 * HOUR;

    /// <summary>
    /// Slots in the design table are values of FactionCurrency. Subtracting this one turns a slot
    /// into an index from 0.
    /// </summary>
    private const int FIRST_TOKEN_SLOT = (int)FactionCurrency.EventCurrency01;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        // Event names must be unique, since a duplicate makes ToDictionary throw.
        Dictionary<string, DesignRow> events = design["events"].ToDictionary(row => row["Name"]);
        foreach (DesignRow row in events.Values)
        {
            sheets.Add(MakeEvent(row));
            sheets.Add(MakeToken(row));
            foreach (DesignRow offer in design["event_offers"])
                sheets.Add(MakeOffer(row, offer));
        }

        foreach (DesignRow row in design["tracks"])
        {
            // A track with an unknown event is reported and skipped, together with its steps and
            // boards.
            if (events.TryGetValue(row["Event"], out DesignRow? owner))
                AddTrack(row, owner, design, sheets);
            else
                row.Report("Event", "there is no such event");
        }
    }

    /// <summary>
    /// The key of an event. Its token, offers and tracks store the same string as EventID.
    /// </summary>
    private static string NameOf(DesignRow row) => "Event_" + row["Name"];

    private static EventData MakeEvent(DesignRow row)
    {
        string name = NameOf(row), text = "Text_" + name;
        // A start without an offset is read as UTC, and one with an offset is converted to UTC, so
        // the result does not depend on the time zone of the build machine. Text that is no date
        // throws.
        DateTime start = DateTime.Parse(row["Start"], CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal);
        var made = new EventData
        {
            ID = name,
            Enabled = true,
            PrePhasePeriod = BEFORE,
            PostPhasePeriod = AFTER,
            MainImageBrask = name + "_Brask",
            MainImageSkarn = name + "_Skarn",
            TitleLocBrask = text,
            TitleLocSkarn = text,
            DescLocBrask = text + "_Brask",
            DescLocSkarn = text + "_Skarn",
            InfoTooltipLoc = text + "_Info",
        };
        // The run lasts Days times 24 hours from the start; the preview and the shop period are
        // stored separately above.
        made.SetRun(name, start, start.AddDays(row.Whole("Days")));
        return made;
    }

    /// <summary>
    /// The Slot stored here is also what the offers charge and what picks the reward column in
    /// MakeStep, so the three must go on reading the same cell.
    /// </summary>
    private static EventCurrency MakeToken(DesignRow row)
    {
        string name = "Token_" + row["Token"];
        return new EventCurrency
        {
            ID = name,
            EventID = NameOf(row),
            CurrencyIndex = row.Whole("Slot"),
            CurrencyName = "Text_" + name,
            CurrencyDescription = $"Text_{name}_Desc",
            ProcurementDescription = $"Text_{name}_Source",
            CurrencySprite = name,
        };
    }

    private static StoreData MakeOffer(DesignRow owner, DesignRow row)
    {
        // Whether Tokens is filled decides both the shop tab and the currency: with tokens the
        // offer charges the event's own slot, without them the slot is 0 and the offer goes to the
        // second tab.
        bool tokens = row.Has("Tokens");
        // The ID joins event and crate, so a crate may appear only once in the offers table. The
        // priority falls as the price rises: an offer for 150 tokens and 0 pennants gets 850, one
        // for 400 tokens gets 600.
        return new StoreData
        {
            m_ID = $"{NameOf(owner)}_{row["Crate"]}",
            m_Category = tokens ? "EventTab01" : "EventTab02",
            m_ItemType = row.Choice<StoreItemType>("Kind"),
            m_Rarity = row["Rarity"],
            CostEventCurrencyIndex = tokens ? owner.Whole("Slot") : 0,
            CostEventCurrencyValue = row.Whole("Tokens"),
            CostPersistentEventCurrency = row.Whole("Pennants"),
            MaxBuy = row.Whole("Limit"),
            m_PVPTierMin = row.Whole("Tier", -1),
            EventID = NameOf(owner),
            AvailableInMain = true,
            AvailableInPost = true,
            m_Priority = 1000 - row.Whole("Tokens") - row.Whole("Pennants"),
            m_ItemImageSprite = row["Picture"],
            m_CargoContentID1 = row["Crate"],
            m_CargoContentValue1 = 1,
            m_TextName = row["Text"],
            m_TextDescription = row["Text"] + "_Desc",
        };
    }

    private static void AddTrack(DesignRow row, DesignRow owner, DesignFolder design, SheetSet sheets)
    {
        string name = "Track_" + row["Name"], text = "Text_" + name;
        // EndSeconds counts from a length in days, less the 12 hours left for the payout: 7 days
        // give 604800 - 43200 = 561600. A track that forwards to another gets display priority 5
        // instead of 10, and its target is named by the same "Track_" pattern as the ID.
        sheets.Add(new ProgressionComponent
        {
            ID = name,
            EventID = NameOf(owner),
            Faction = row.Choice<EventFaction>("Faction"),
            EndSeconds = owner.Whole("Days") * DAY - TRACKS_END_EARLY,
            DisplayPriority = row.Has("Forward") ? 5 : 10,
            TitleLoc = text,
            DescriptionLoc = text + "_Desc",
            FullDescriptionLoc = text + "_Full",
            InfoTooltipLoc = "Text_Track_Info",
            MainImage = name,
            PointsImage = "Points_" + row["Trigger"],
            FwdToProgressionID = row.Has("Forward") ? "Track_" + row["Forward"] : "",
            ProgressionTrigger = row.Choice<AchievableType>("Trigger"),
            TriggerVar01 = row["Argument 1"],
            TriggerVar02 = row["Argument 2"],
        });

        // Steps are numbered from 1 in the order of the table, and the number goes into the
        // reward's ID, so inserting a row renumbers the later ones.
        int step = 0;
        foreach (DesignRow reward in design["event_steps"])
            sheets.Add(MakeStep(name, ++step, row.Whole("Unit"), owner.Whole("Slot"), reward));
        // The track's Unit, which scales the points of its steps, is also the least contribution
        // for both boards.
        AddBoard(name, LeaderboardType.Solo, row.Whole("Unit"), design, sheets);
        AddBoard(name, LeaderboardType.Alliance, row.Whole("Unit"), design, sheets);
    }

    private static ProgressionReward MakeStep(string track, int step, int unit, int slot, DesignRow reward)
    {
        int[] tokens = new int[3];
        // Only the column of the event's own token is filled; the other two stay 0. The slot must
        // be one of the three that start at FIRST_TOKEN_SLOT, otherwise the index is out of range
        // and this throws.
        tokens[slot - FIRST_TOKEN_SLOT] = reward.Whole("Tokens");
        // The cast to long comes before the multiplication, so large point totals do not overflow
        // int. Four steps share a display group: steps 1 to 4 are in group 0, steps 5 to 8 in
        // group 1.
        return new ProgressionReward
        {
            ID = $"{track}_{step}",
            ProgressionComponentID = track,
            PointsRequired = (long)unit * reward.Whole("Units"),
            RewardEventCurrency01 = tokens[0],
            RewardEventCurrency02 = tokens[1],
            RewardEventCurrency03 = tokens[2],
            RewardCargoID = reward["Crate"],
            RewardItemID = reward["Item"],
            RewardItemQuantity = reward.Has("Item") ? 1 : 0,
            DisplayGroupIndex = (step - 1) / 4,
        };
    }

    private static void AddBoard(string track, LeaderboardType type, int leastPoints, DesignFolder design, SheetSet sheets)
    {
        // The type in the name keeps the solo and alliance boards of one track apart.
        string name = $"{track}_{type}";
        sheets.Add(new LeaderboardComponent { ID = name, ProgressionComponentID = track, LeaderboardType = type, MinContribution = leastPoints });
        foreach (DesignRow place in design["event_places"])
        {
            // Ranking and rank together make the ID unique within a board, so a pair may occur
            // only once in the places table.
            sheets.Add(new LeaderboardReward
            {
                ID = $"{name}_{place["Ranking"]}{place["Rank"]}",
                LeaderboardComponentID = name,
                RankingType = place.Choice<RankingType>("Ranking"),
                RequiredRank = place.Whole("Rank"),
                RewardCargoID = place["Crate"],
            });
        }
    }
}
