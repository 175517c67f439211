/*
 * Plays the event feature through the running client and its server, from gaining points to
 * collecting and spending the rewards. A test first moves the clock to an event and enters the
 * base, then hands out points or items, presses buttons by name, and compares balances, progress
 * or screen contents. Client state sits in singletons, so steps build on one another: after
 * opening the hub, tests wait for the server and then for the screen to settle before they press
 * anything. A new login near the end of a test checks that the result did not exist in the client
 * alone.
 */
using System.Text.Json;
using Ironvale.Game.UI;
using Ironvale.ServerBench;

namespace Ironvale.Tests;

public sealed class EventTests : WholeGameTest
{
    private static ScreenManager Screens => ScreenManager.Get();

    /// <summary>
    /// Looked up on each use, because the progress belongs to whichever event is active at that
    /// moment. After time has passed, the same expression can yield another event or another run.
    /// </summary>
    private static EventProgress Progress => EventProgressionManager.Instance!.GetCachedProgressForActiveEvent()!;

    private static NonCombatHud Hud => NonCombatHud.Get()!;

    [Fact]
    public void Events_follow_each_other_through_two_cycles_with_and_without_a_login()
    {
        EnterBaseDuring("Event_Regatta");
        // Ends with the regatta active again, which is what lets the second call start without
        // moving the clock to it. Only the second cycle starts from a fresh login.
        PassCycle();
        EnterBaseAgain();
        PassCycle();
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void A_run_that_ends_during_its_reward_sequence_blocks_nothing_and_mails_the_rest()
    {
        EventData derby = EnterBaseDuring("Event_Derby");
        // Kept as a string because the row itself gets a new instance ID when the next run begins;
        // the loop below ends on that difference.
        string run = derby.InstanceID;
        Give("Track_Derby_Works", 6);
        EventHubScreen.Show();
        WaitForServer();
        Idle();
        Do("Track_Derby_Works/Collect");
        // Stops as soon as the first tokens are booked, so that the run ends while the sequence
        // still has rewards to hand out.
        RunUntil(static () => Winnings().Tokens > 0, 60);

        while (derby.InstanceID == run)
            PassOnline(TimeSpan.FromHours(23));
        // An open HUD shows that neither the abandoned sequence nor a level-up screen holds the
        // player up.
        RunPastLevelUpsUntil(static () => Hud.IsOpen());
        Assert.False(LoadingScreenManager.Instance!.IsOverlayActive);

        // The mail is read after a login, and exactly one with this title may exist. The second
        // login makes the totals come from the server: 120 tokens and 15 pennants, whether paid by
        // the sequence or by the mail.
        EnterBaseAgain();
        MailManager.Instance.ConsumeMail(
            MailManager.Instance.GetSortedCachedMessages().Single(static mail => mail.Title == LocUtil.Localize("Text_Mail_Missed")));
        EnterBaseAgain();
        Assert.Equal((120, 15), (Winnings().Tokens, Winnings().Pennants));
    }

    /// <summary>Crates wait while a building is being placed, and the page for the crate.</summary>
    [Fact]
    public void Crates_can_be_collected_although_a_building_was_still_to_be_placed()
    {
        EnterBaseDuring("Event_Derby");
        Give("Track_Derby_Works", 16);
        Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01"));
        // The comparison is false both while nothing is selected and while the selected building
        // has no unit yet, so the hub opens only once the placement is really under way.
        RunUntil(static () => PlayerBaseMoveManager.Instance!.SelectedBuilding?.GetUnit() != null);
        EventHubScreen.Show();
        WaitForServer();
        Idle();
        Do("Track_Derby_Works/Collect");
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        // The condition acts as well as tests: each poll skips what the crate is showing, until
        // the hub may be closed again.
        RunUntil(static () =>
        {
            SkipCrate();
            return EventHubScreen.Get()!.CanClose();
        });
    }

    [Fact]
    public void Tooltips_list_the_rewards_of_a_track_and_the_contents_of_a_crate()
    {
        EnterBaseDuring("Event_Derby");
        TooltipScreen tips = TooltipScreen.Get()!;
        CargoShipmentContents crate = CargoShipmentContentsDB.GetValues()[0];
        tips.CargoTip!.OpenTooltip(new CargoTipData("TEST", crate, 1));
        // Compares the localized title with the text in the view, so a tooltip that opens without
        // being filled fails too.
        Assert.Equal(LocUtil.Localize(crate.Title), tips.CargoTip.Object.GetBelow<CargoContentsView>()!.NameText!.Value);

        EventHubScreen.Show();
        WaitForServer();
        Idle();
        Do("Track_Derby_Works/Prizes");
        Assert.NotEmpty(tips.EventRewardTooltip!.Object.GetAllBelow<EventRewardTooltipItem>());
    }

    [Fact]
    public void A_click_on_a_track_in_the_background_opens_it_up()
    {
        EnterBaseDuring("Event_Regatta");
        EventHubScreen.Show();
        WaitForServer();
        Idle();
        // One track at a time carries the large tracker widget. Pressing a background track must
        // move the widget there, after which that track's own prizes button can be pressed.
        Assert.Equal(["Track_Regatta_Tugs"], FindLeaders());
        Do("Track_Regatta_Wins");
        Assert.Equal(["Track_Regatta_Wins"], FindLeaders());
        Do("Track_Regatta_Wins/Prizes");
        Assert.NotEmpty(TooltipScreen.Get()!.EventRewardTooltip!.Object.GetAllBelow<EventRewardTooltipItem>());

        // Starts from the tracker widgets and climbs to the component that holds each one, which
        // gives the track IDs without relying on the page's layout.
        static IEnumerable<string> FindLeaders() => EventHubScreen.Get()!.Object.GetAllBelow<EventProgressionTrackerWidget2>()
            .Select(static tracker => tracker.Object.GetAbove<EventHubProgressionComponentWidget>()!.Component.ID);
    }

    [Fact]
    public void Points_for_buildings_and_cards_equal_those_of_the_server()
    {
        EnterBaseDuring("Event_Derby");
        Give(nameof(CurrencyType.HardCurrency), 500);
        Give(nameof(CurrencyType.Oil), 5000);
        Finish(Place("BDef_MGTurret"));
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        // Has to come before the confirmation, so that the upgrade finishes without its building
        // time being passed.
        headquarters.SetInstantBuild();
        headquarters.ConfirmUpgrade();
        // Level and completion alone are not enough: menus opened or queued by the upgrade must be
        // gone before the next building is placed.
        RunPastLevelUpsUntil(() => headquarters.GetData().m_Level == 2 && headquarters.IsCompleted() && !Game.UI.Util.IsAnyMenuOpenOrQueued());
        Finish(Place("BDef_TankTrap"));
        // Three finished constructions score one point each: the turret, the headquarters upgrade
        // and the tank trap.
        Assert.Equal(3, AssertServerAgrees("Track_Derby_Works"));

        // Goes forward in steps of 20 hours while online, so the client has to notice the change
        // of event without a login.
        while (EventManager.GetActiveEvent()!.ID != "Event_Market")
            PassOnline(TimeSpan.FromHours(20));
        CargoManager.OpenTimedCargo(PlayerWallet.Get()!.GetFreeCrate(queued: false)!, null);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        long fromCrate = AssertServerAgrees("Track_Market_Cards");

        Give(nameof(CurrencyType.PersistentEventCurrency), 600);
        ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);
        WaitForServer();
        BuyoutGachaManager.Instance!.TryBuyoutGacha(BuyoutGachaManager.Instance.GetActiveBuyoutGachaData()!.ID, 41);
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => BuyoutGachaScreen.GetIfOpen() != null);
        long withLocker = AssertServerAgrees("Track_Market_Cards");
        // Both sources must have scored. If the crate gave 4 points, the total after the locker
        // has to be at least 5; a crate worth 0 fails as well.
        Assert.InRange(fromCrate, 1, withLocker - 1);
        EnterBaseAgain();
        Assert.Equal(withLocker, AssertServerAgrees("Track_Market_Cards"));
    }

    [Fact]
    public async Task Points_for_a_donation_are_forwarded_as_on_the_server_and_survive_a_login()
    {
        const string CARD = "Troop_Deckhand";
        EnterBaseDuring("Event_Market");
        using var mate = new ScriptedPlayer(Server.Address, KEY);
        await mate.Login();
        await mate.Send(Routes.DEV_ADD_UNITS_BY_LEVEL, new { units = new[] { new { coreid = "HardCurrency", amount = 500, level = 1 } } });
        JsonElement alliance = await mate.Send("/alliance/create", new { name = "Givers", visibility = 0, faction = 0, pvpTier = 0, banner = 0 });
        // Puts the player into the alliance directly in the server's data, with no request from
        // the client, which learns of it at the login below.
        ChangePlayer(player => player.AllianceId = alliance.GetProperty("id").GetInt32());
        Pass(TimeSpan.FromHours(9));
        await mate.Login();
        await mate.Send(Routes.ALLIANCE_START_DONATION, new { coreid = CARD });
        // Finds the request by its owner, and demands that there is exactly one.
        int request = (await mate.Send(Routes.ALLIANCE_GET_DONATIONS)).GetProperty("donations").EnumerateArray()
            .Single(row => row.GetProperty("userid").GetString() == mate.UserId).GetProperty("id").GetInt32();
        EnterBaseAgain();
        Give(CARD, 3);

        var gift = new CardDonation(request, mate.UserId, PlayerWallet.Get()!.GetRosterItemByName(CARD)!, 1, 10);
        // Booked in the client before it is sent. The count of 1 after the response shows that the
        // two steps together count the donation once.
        gift.Book();
        ServerInterface.Donate(gift);
        WaitForServer();
        Assert.Equal(1, PlayerWallet.Get()!.GetDonationsForRequest(request));

        // One donated card is worth a point on two tracks, and both must agree with the server
        // before and after a login.
        Assert.Equal((1, 1), (AssertServerAgrees("Track_Market_Gifts"), AssertServerAgrees("Track_Market_Cards")));
        EnterBaseAgain();
        Assert.Equal((1, 1), (AssertServerAgrees("Track_Market_Gifts"), AssertServerAgrees("Track_Market_Cards")));
    }

    [Fact]
    public void Track_rewards_pay_once_and_buy_event_offers_up_to_their_limit()
    {
        using var line = new LossyLine(Server.Address);
        // The game must be restarted with the line's address, or its requests would bypass the
        // line and nothing could be lost.
        RestartGame(line.Address);
        EnterBaseDuring("Event_Derby");
        Give("Track_Derby_Works", 16);
        EventHubScreen.Show();
        WaitForServer();
        Idle();
        // With 16 points, five rewards wait to be collected. No track counts as unseen any more,
        // because the hub has been shown.
        Assert.Equal((5, 0), (Progress.GetUncollectedRewardCount(), EventManager.GetUnseenActiveProgressionComponentCount()));

        line.Losing = (Routes.EVENT_CLAIM_PROGRESSION_REWARD, 1);
        // The button is looked up once and pressed twice without a step in between, so the second
        // press arrives before the game can react to the first.
        Button collect = World.All<Button>().Single(static button => button.Object is { Name: "Collect", ActiveInTree: true });
        collect.Press();
        collect.Press();
        RunPastLevelUpsUntil(static () =>
        {
            // The back key must not end the sequence.
            if (!EventHubScreen.Get()!.CanClose())
                Screens.PopStack();
            return EventHubScreen.Get()!.CanClose();
        });
        WaitForServer();
        // Exact amounts catch both mistakes: a reward paid twice by the second press or the
        // repeated claim, and one missing after the loss.
        Assert.Equal((120, 30, 1, 0), Winnings());
        Assert.False(LoadingScreenManager.Instance!.IsOverlayActive);

        StoreData kit = StoreDataDB.Get("Event_Derby_Event_Kit")!;
        Idle();
        Do("Pennants/Shop");
        Idle();
        Assert.False(ResourceCanvas.Get()!.EventStoreButton!.Active);
        World.All<StoreItem3>().Single(item => item.GetStoreData() == kit).OnPurchaseButtonClicked();
        World.First<BundleInfoPopup>()!.ButtonPurchase();
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle();
        // The single purchase uses up the offer's limit, so it must vanish from the open shop.
        Assert.DoesNotContain(World.All<StoreItem3>(), item => item.GetStoreData() == kit);
        Screens.PopStack();
        Idle();
        // Closing the shop has to lead back to the hub it was opened from, not to the HUD.
        Assert.True(EventHubScreen.Get()!.GetCanvas().Enabled && !NonCombatHud.Get()!.IsOpen());
        Assert.Equal(ResourceCanvas.Layout.EventWithoutHardCurrency, ResourceCanvas.Get()!.CurrentLayout);

        EnterBaseAgain();
        // The purchase took all 120 tokens and left the 30 pennants and the manual alone.
        Assert.Equal((0, 30, 1, 0), Winnings());
        Assert.False(kit.IsValidForEvent());
    }

    /// <summary>Its balances don't include the tokens yet, which the client has already added.</summary>
    [Fact]
    public void Tokens_survive_the_response_to_an_earlier_request()
    {
        EnterBaseDuring("Event_Derby");
        Give("Track_Derby_Works", 6);
        EventProgressionManager.Instance!.GetEventProgress(null);
        WaitForServer();
        // Some rewards pay no currency, and the check at the end sees only tokens and pennants.
        string reward = Progress.GetSortedUncollectedProgressionRewardIDs("Track_Derby_Works")
            .First(static id => ProgressionRewardDB.Get(id)!.GetRewardCurrencies().Any());

        // The order matters, and there must be no wait before the claim: this request's response
        // has to arrive after the client has added the reward.
        PlayerBase.DoResourceCollection(Buildings[0]);
        EventProgressionManager.Instance!.ClaimReward(Progress.EventInstanceID, "Track_Derby_Works", reward, static _ => true);
        WaitForServer();

        Assert.True(Winnings().Tokens + Winnings().Pennants > 0);
    }

    [Fact]
    public async Task Points_from_a_crate_appear_once_on_the_event_pages_below_it()
    {
        EnterBaseDuring("Event_Market");
        EventHubScreen.Show();
        WaitForServer();
        Idle();
        // Makes sure that the button found at the end is due to the new points.
        Assert.Null(World.Find("Track_Market_Cards/Collect"));
        // Opened on top of the hub, so that two pages have to take up the same points.
        Screens.OpenScreen<EventProgressionScreen>(ScreenType.EventProgression)!.Setup(ProgressionComponentDB.Get("Track_Market_Cards")!);
        Idle();

        // The server counts them when the crate is opened, and its points may arrive before the player has seen the cards.
        await Server.Ledger.Run(static data => data.Change(
            "insert into event_score (instance, track, userid, points, updated) values (@EventInstanceID, 'Track_Market_Cards', @UserID, 60, 0)",
            new { Progress.EventInstanceID, Progress.UserID }));
        // Fetches the 60 points from the server; the next call then reports the same 60 from the
        // cards. The page must show 60, not 120.
        EventProgressionManager.Instance!.GetEventProgress(null);
        WaitForServer();
        EventProgressionHandler.HandleCardCollect(60);
        Idle(2);

        Assert.Contains(Screens.GetScreen(ScreenType.EventProgression)!.Object.GetAllBelow<Text>(), static text => text.Value == "60");
        Assert.NotNull(World.Find("Track_Market_Cards/Collect"));
        AssertTextsFit(EventHubScreen.Get()!);
    }

    /// <summary>
    /// Gathers the results into one tuple, so that a test compares them together. The first three
    /// are the client's balances, while the last covers only the active event.
    /// </summary>
    private static (long Tokens, long Pennants, int Manuals, int Uncollected) Winnings() => (
        CurrencyManager.Instance.GetAmountOf(CurrencyType.EventCurrency02),
        CurrencyManager.Instance.GetAmountOf(CurrencyType.PersistentEventCurrency),
        PlayerWallet.Get()!.GetItems().Quanitity(ItemDB.Get("Item_Manual_Rare")),
        Progress.GetUncollectedRewardCount());

    /// <summary>Scores in the regatta, and stays online until its next run has begun.</summary>
    private void PassCycle()
    {
        EventData regatta = EventDataDB.Get("Event_Regatta")!;
        string run = regatta.InstanceID;
        // Scores one win in a run without any, hence the 1 below. Its uncollected reward lights
        // the red badge.
        EventProgressionHandler.HandlePveBattle();
        Assert.Equal(1, Progress.GetProgress("Track_Regatta_Wins"));
        RunUntil(static () => Hud.EventBadgeRed!.Badge!.Object.ActiveInTree);
        List<string> heard = [];
        List<EventState> states = [];
        // The lists belong to this call, so handlers left from an earlier call add nothing to
        // them.
        EventManager.OnEventStarted += row => heard.Add("start " + row.ID);
        EventManager.OnEventFinished += row => heard.Add("end " + row.ID);
        // Changes of other events add an empty list, which leaves only the regatta's own states.
        EventManager.OnEventStateChanged += (row, _, state) => states.AddRange(row == regatta ? [state] : []);

        // The hub closes by itself when its event has nothing left to show.
        EventHubScreen.Show();
        // 28 steps of 12 hours make 14 days, enough for the regatta to end and begin again.
        for (int step = 0; step < 14 * 2; step++)
            PassOnline(TimeSpan.FromHours(12));

        // Each event is announced as started before the one it follows is announced as finished,
        // and the comparison fixes that order.
        Assert.Equal(
            ["start Event_Derby", "end Event_Regatta", "start Event_Market", "end Event_Derby", "start Event_Regatta", "end Event_Market"], heard);
        Assert.Equal([EventState.PostPhase, EventState.Future, EventState.PrePhase, EventState.Active], states);
        Assert.NotEqual(run, Progress.EventInstanceID);
        Assert.Equal(0, Progress.GetProgress("Track_Regatta_Wins"));

        // The button announces unseen tracks, and no longer the last run's reward.
        RunUntil(static () => Hud.EventBadgeTurquoise!.Badge!.Object.ActiveInTree && !Hud.EventBadgeRed!.Badge!.Object.ActiveInTree);
    }

    private EventData EnterBaseDuring(string eventID)
    {
        // The clock moves first, so that the login already finds the event active.
        PassToEvent(eventID);
        EnterBase();
        return EventDataDB.Get(eventID)!;
    }
}
