/*
 * Checks what happens when a server's answer or a reward crate reaches a player who has meanwhile
 * moved to another page, left an alliance or bought something. Delay creates the gap: it switches
 * the client off, makes the request, lets the player act, then switches the client on and waits
 * for the answer. The crate tests compare Surroundings before and after, with SitThroughCrate
 * running the crate from start to end. Some tests hand an outdated record straight to its handler
 * instead. EnterBase has to come before screens and wallet are used.
 */
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Tests;

/// <summary>Responses that find the player somewhere else than where they were asked for.</summary>
public sealed class LateResponseTests : WholeGameTest
{
    private const int ALLIANCE = 3;

    private static ScreenManager Screens => ScreenManager.Get();

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>
    /// A snapshot of what a crate could disturb: the top screen, the HUD, and the resource bar with
    /// its layout and depth. Tuples compare by value, so two snapshots can be asserted equal. With
    /// no page open at the base it reads null, true, true, Main, Background.
    /// </summary>
    private static (ScreenType?, bool, bool, ResourceCanvas.Layout, ScreenDepth) Surroundings => (
        Screens.GetTopScreen()?.Type, Screens.IsScreenOpen(ScreenType.NonCombatHUD),
        ResourceCanvas.Get()!.IsOpen(), ResourceCanvas.Get()!.CurrentLayout, ResourceCanvas.Get()!.Depth);

    [Fact]
    public void A_crate_opens_in_front_of_the_page_that_the_player_is_on_and_leaves_it_as_it_was()
    {
        PassToEvent("Event_Derby");
        EnterBase();
        foreach (Action open in (Action[])
        [
            EventHubScreen.Show, AllianceUIManager.OpenAllianceScreen, NonCombatHud.ButtonMail, NonCombatHud.ButtonLeaderboards,
            NonCombatHud.ButtonAchievements, static () => Screens.OpenScreen(ScreenType.PlayerProfileWithSettings),
            static () => Screens.OpenScreen(ScreenType.BuyoutGacha), static () => BuildingInfoScreen.Show(Buildings[0]),
        ])
        {
            open();
            Idle(1.5);
            var before = Surroundings;
            Screen page = Screens.GetTopScreen()!;
            CargoManager.StartCargoSequence("mission", Crate());
            // Checked without a frame in between: the page's canvas has to be off as soon as the
            // sequence starts, or it would cover the crate.
            Assert.False(page.GetCanvas().Enabled, $"{page.Type} covers the crate");
            SitThroughCrate();

            Assert.Equal(before, Surroundings);
            Assert.True(page.GetCanvas().Enabled, $"{page.Type} has vanished");
            page.Close();
            Idle(1.5);
            Assert.Equal((null, true, true, ResourceCanvas.Layout.Main, ScreenDepth.Background), Surroundings);
        }
    }

    [Fact]
    public void A_crate_also_leaves_the_popups_of_the_store_and_the_crates_as_they_were()
    {
        EnterBase();
        foreach ((Action page, ScreenType popup) in ((Action, ScreenType)[])
        [
            (NonCombatHud.ShowCargoMenu, ScreenType.CargoMenuInfo),
            (NonCombatHud.ButtonStore, ScreenType.CargoInfo),
            (NonCombatHud.ButtonStore, ScreenType.BuildingPurchase),
        ])
        {
            page();
            Idle();
            Screens.OpenScreen(popup);
            Idle();
            var before = Surroundings;
            CargoManager.StartCargoSequence("mission", Crate());
            SitThroughCrate();
            Assert.Equal(before, Surroundings);
            Screens.UnwindStack();
            Idle();
            Assert.Equal((null, true, true, ResourceCanvas.Layout.Main, ScreenDepth.Background), Surroundings);
        }
    }

    /// <summary>The room isn't on the screen stack, has a camera of its own, and keeps taps from the base.</summary>
    [Fact]
    public void A_crate_leaves_the_unit_room_as_it_was()
    {
        EnterBase();
        var room = Screens.OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)!;
        Idle();
        // Surroundings alone would miss the room, because it is not on the screen stack. The
        // camera, the blocked input and the room's own canvas are therefore compared as well.
        var before = (Surroundings, TopDownCameraManager.GetCamera(), InterceptInputBehaviour.IgnoreInput(), room.GetCanvas().Enabled);
        CargoManager.StartCargoSequence("mission", Crate());
        Assert.False(room.GetCanvas().Enabled);
        SitThroughCrate();
        Assert.Equal(before, (Surroundings, TopDownCameraManager.GetCamera(), InterceptInputBehaviour.IgnoreInput(), room.GetCanvas().Enabled));
        room.Leave();
        Idle();
        Assert.Equal((null, true, true, ResourceCanvas.Layout.Main, ScreenDepth.Background), Surroundings);
    }

    /// <summary>The crate may have been bought in the store above them.</summary>
    [Fact]
    public void The_pages_that_waited_for_a_crate_list_the_cards_that_were_in_it()
    {
        const string CARD = "Troop_Lobber", SPELL = "Sp_B_Beacon", HERO = "Hero_Ottoline";
        EnterBase();
        // The building is added on the server, so the base is entered again for the game to learn
        // of it. The garrison screen further down is initialized with a garrison found among the
        // buildings.
        ChangePlayer(static player => player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_HeroPost01"))!, 3, -3, 0));
        EnterBaseAgain();
        // If the player already owned a card, finding it in a list later would prove nothing.
        Assert.All([CARD, SPELL, HERO], static name => Assert.Null(Wallet.GetRosterItemByName(name)));

        NonCombatHud.ButtonUnitCollection();
        Idle();
        var grid = Screens.GetScreen<UnitCollectionSelector>(ScreenType.UnitCollectionGrid)!;
        grid.Scroll!.Position = Vector2.Zero;
        Idle();
        float place = grid.Scroll.Content!.LocalPosition.Y;
        Find(CARD);
        Assert.Contains(World.All<UnitCollectionPanel>(), static panel => panel.Object.ActiveInTree && panel.GetUnit()?.GetSquadData().m_Name == CARD);
        Assert.Equal(place, grid.Scroll.Content.LocalPosition.Y, tolerance: 1f);
        grid.Close();

        var room = Screens.OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)!;
        Idle();
        room.SelectUnit(Wallet.GetRosterItemByName(CARD)!);
        Find(SPELL);
        // The new card joins the room's row without taking the place of the card on show. The
        // arrow is then pressed once per check until the new one comes up, since its position in
        // the row is not known here.
        Assert.True(room.IsShowing(CARD));
        RunUntil(() =>
        {
            room.OnArrowForwardClicked();
            return room.IsShowing(SPELL);
        });
        room.Leave();

        var post = Screens.OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)!;
        post.Initialize(Buildings.Find(static building => building.IsGarrison())!);
        Idle();
        Find(HERO);
        Assert.Contains(World.All<UnitGarrisonPanel>(), static panel => panel.Object.ActiveInTree && panel.GetUnit().GetData().m_Name == HERO);

        void Find(string card)
        {
            // Crate returns a new object on each call, so setting the cards of this one leaves the
            // next crate untouched.
            CargoOpenedResult crate = Crate();
            crate.dropTableResult!.cards = [new CardInfo { coreid = card, quantity = 1 }];
            CargoManager.StartCargoSequence("mission", crate);
            SitThroughCrate();
        }
    }

    [Fact]
    public void A_crate_that_waited_for_a_question_also_waits_for_the_page_that_the_answer_opens()
    {
        EnterBase();
        NeedCurrencyScreen.Prompt(CurrencyType.Oil, 9_999_999);
        Idle();
        // The question is still open, so this crate has to wait. Pressing Store leads on to the
        // store, and the crate must not get in the way of that; afterwards the store is on top,
        // with the HUD closed and its own resource layout.
        CargoManager.StartCargoSequence("mission", Crate());
        Do("NeedCurrency/Popup/Panel/Buttons/Store");
        SitThroughCrate();
        Assert.Equal((ScreenType.Store, false, true, ResourceCanvas.Layout.Store, ScreenDepth.SubTop), Surroundings);
    }

    [Fact]
    public void The_buttons_beside_the_battle_log_return_after_a_crate()
    {
        EnterBase();
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        Idle();
        NonCombatHud.ButtonLogs();
        Idle();
        CargoManager.StartCargoSequence("mission", Crate());
        SitThroughCrate();
        Assert.Equal((ScreenType.ActivityLog, true, true, ResourceCanvas.Layout.Main, ScreenDepth.Background), Surroundings);
        Assert.False(Screens.IsScreenOpen(ScreenType.PlayerInfo) || Screens.IsScreenOpen(ScreenType.ChatWidget), "The log lies there");
    }

    [Fact]
    public void A_crate_waits_until_the_player_has_finished_what_it_would_disturb()
    {
        EnterBase();
        ChangePlayer(static player => player.Played.Buildings.Values.Single(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ02");
        EnterBaseAgain();
        Interrupt(static () => Construction.ConstructBuilding(NameId.Of("BDef_TankTrap01")), static () => Construction.ConstructionPending,
            Construction.CancelConstruction);
        Interrupt(
            static () => NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, 99999),
            static () => Screens.IsScreenOpen(ScreenType.NeedCurrency),
            static () => Screens.CloseScreen(ScreenType.NeedCurrency));
        Interrupt(
            static () => GoToManager.Instance.GoTo("GoTo_HQ", ""),
            static () => TutorialChunkPlayer.IsGuiding(),
            static () => PlayerBaseMoveManager.Instance!.SelectBuilding(Buildings.Find(static building => building.IsHQ())));

        void Interrupt(Action begin, Func<bool> isBusy, Action end)
        {
            begin();
            Idle();
            CargoManager.StartCargoSequence("mission", Crate());
            Idle();
            // Both halves are needed: the first shows that the player is really still busy, so
            // that the second cannot hold merely because the begin action did nothing.
            Assert.Equal((true, false), (isBusy(), CargoManager.IsCargoSequenceActive));

            end();
            SitThroughCrate();
        }
    }

    [Fact]
    public async Task A_mailbox_or_locker_that_was_left_before_its_crate_came_stays_closed()
    {
        EnterBase();
        Give(nameof(CurrencyType.PersistentEventCurrency), 10);
        var letter = new Letter("Crate", "For you") { Crates = ["Silver"] };
        await Server.Ledger.Run(data => Mailbox.Put(data, Wallet.GetUserID(), letter, ServerTime.UtcNowTimestamp + 2, days: 1));
        ServerInterface.GetMailAfterLogin();
        WaitForServer();

        BuyoutGachaManager locker = BuyoutGachaManager.Instance!;
        Leave(ScreenType.LoginReward, static () => MailManager.Instance.ConsumeMail(MailManager.Instance.GetSortedCachedMessages()[0]));
        Leave(ScreenType.BuyoutGacha, () => locker.TryBuyoutGacha(locker.GetActiveBuyoutGachaData()!.ID, 1));

        void Leave(ScreenType page, Action request)
        {
            Screens.OpenScreen(page);
            Idle();
            // The page is closed while its request is under way. The crate must still open, but
            // the snapshot after it must be the bare base and not the page again.
            Delay(request, () => Screens.CloseScreen(page));
            SitThroughCrate();
            Assert.Equal((null, true, true, ResourceCanvas.Layout.Main, ScreenDepth.Background), Surroundings);
        }
    }

    [Fact]
    public void A_player_who_has_left_an_alliance_can_look_for_the_next_before_the_server_has_answered()
    {
        EnterBase();
        JoinAlliance();
        AllianceUIManager.OpenAllianceScreen();
        Idle();
        Delay(
            static () =>
            {
                // The record is requested before the player leaves, so its answer still describes
                // the alliance. It must not bring the membership back: the id has to stay 0 and
                // the record null.
                ServerInterface.Get()!.GetAllianceInfo(ALLIANCE);
                AllianceUIManager.Get()!.LeaveAlliance();
            },
            AllianceUIManager.OpenAllianceScreen);

        Assert.Equal((0, null, true), (Wallet.GetPlayerAlliance(), Wallet.GetAllianceInfo(), Screens.IsScreenOpen(ScreenType.AllianceUI)));
    }

    [Fact]
    public void An_alliance_that_is_being_founded_is_not_exchanged_for_another_and_is_shown_in_the_next_mode()
    {
        const string NAME = "The Galley";
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 500);
        AllianceUIManager.OpenAllianceScreen();
        AllianceUIManager hub = AllianceUIManager.Get()!;
        hub.OnCreateButtonClicked();
        Idle();
        AllianceCreatePanel panel = World.First<AllianceCreatePanel>()!;
        panel.Form.Populate(new AllianceInfo { name = NAME, description = "Soup first" });
        // While the founding is unanswered, the player searches, tries to join alliance 3 and
        // leaves the page. The attempt to join must have no effect, so the wallet ends up with the
        // founded alliance.
        Delay(panel.OnCreateClicked, () =>
        {
            hub.OnSearchButtonClicked();
            hub.JoinAlliance(ALLIANCE);
            hub.OnExitButtonClicked();
        });
        Assert.Equal(NAME, Wallet.GetAllianceInfo()?.name);

        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        AllianceUIManager.OpenAllianceScreen();
        Idle();
        WaitForServer();
        Idle();
        Assert.Equal((NAME, true), (World.Find("Home/Summary/Name")?.Get<Text>()?.Value, World.Find("Home/Summary/Edit") != null));

        // The form would still show the old record.
        Delay(static () => ServerInterface.AllianceUpdate(Wallet.GetAllianceInfo()!, newName: ""), static () => Assert.Null(World.Find("Home/Summary/Edit")));
        Assert.NotNull(World.Find("Home/Summary/Edit"));
    }

    [Fact]
    public void The_alliance_page_polls_no_faster_than_the_server_answers()
    {
        EnterBase();
        JoinAlliance();
        AllianceUIManager.OpenAllianceScreen();
        Idle();
        WaitForServer();
        // The count needs a known start, so the donations request must be pending before the
        // client is switched off. With no answer for 45 seconds, donations are not queued again,
        // giving 0, while the log may be queued once and is then pending too, giving 1.
        RunUntil(static () => GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_GET_DONATIONS));
        GameClientRPC.Instance!.Enabled = false;
        Lines.Clear();
        double end = Time.RealNow + 45;
        RunUntil(() => Time.RealNow > end, frame: .1);

        Assert.Equal((0, 1), (CountQueued(Routes.ALLIANCE_GET_DONATIONS), CountQueued(Routes.ALLIANCE_GET_LOG)));

        int CountQueued(string poll) => Lines.Count(line => line.Text.StartsWith("[GameClientRPC] Queueing request : " + poll, StringComparison.Ordinal));
    }

    [Fact]
    public void A_page_that_is_opened_again_and_again_asks_the_server_once()
    {
        EnterBase();
        JoinAlliance();
        Lines.Clear();
        Delay(ServerInterface.GetMissionList, () =>
        {
            for (int visit = 0; visit < 3; visit++)
            {
                Visit(AllianceUIManager.OpenAllianceScreen, ScreenType.AllianceUI);
                Visit(NonCombatHud.ButtonLeaderboards, ScreenType.Leaderboard);
            }
        });
        // Each page was visited three times, so its records would be asked for three times over if
        // nothing held the repeats back. Comparing the whole line keeps a longer route with the
        // same beginning from being counted.
        Assert.All(
            [Routes.ALLIANCE_GET_LOG, Routes.ALLIANCE_GET_ALLIANCE_INFO, Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD],
            path => Assert.Single(Lines, line => line.Text == "[GameClientRPC] Sending " + path));

        void Visit(Action open, ScreenType page)
        {
            open();
            Idle();
            Screens.CloseScreen(page);
            Idle();
        }
    }

    [Fact]
    public void An_older_log_of_the_alliance_undoes_neither_a_request_for_cards_nor_a_gift()
    {
        EnterBase();
        JoinAlliance();
        IRosterItem card = Wallet.GetCurrentRosterUnits().First();
        card.AddCards(1, "test");
        GameClientRPC.Instance!.Enabled = false;
        ServerInterface.StartDonationRequest(card.GetID());
        AllianceManager.NoteDonationRequest(age: 0);
        var gift = new CardDonation(RequestID: 1, RequesterID: "", card, AmountDonated: 1, DonateTarget: 1);
        // Book enters the gift on the game's side, and the client is off, so the server has
        // confirmed nothing. The empty log handed over next plays the part of one drawn up before
        // both; it must neither clear the request nor set the total of 1 back to 0.
        gift.Book();
        ServerInterface.Donate(gift);
        AllianceManager.HandleAllianceDonationLogs(new AllianceDonationLogs());
        Assert.Equal((true, 1), (Wallet.PlayerHasDonationRequest(), Wallet.GetDonationTotal()));

        // An age of exactly the cooldown already ends the request. With a cooldown of 8 hours that
        // would be 8 * 3600 = 28800 seconds.
        AllianceManager.NoteDonationRequest(age: Wallet.DonationLimits!.m_RequestCooldownHrs * ServerTime.SECONDS_PER_HOUR);
        Assert.False(Wallet.PlayerHasDonationRequest());
    }

    [Fact]
    public void An_older_log_of_the_alliance_does_not_offer_a_filled_request_again()
    {
        EnterBase();
        JoinAlliance();
        AllianceUIManager.OpenAllianceScreen();
        Idle();
        WaitForServer();
        GameClientRPC.Instance!.Enabled = false;
        IRosterItem card = Wallet.GetCurrentRosterUnits().First();
        card.AddCards(2, "test");
        var request = new AllianceDonationRequest { id = 1, coreid = card.GetSquadData().m_Name, maxRequests = 1 };
        var log = new AllianceLogResponse { donations = new AllianceDonationLogs { donations = [request] } };
        // The same log object is delivered twice, and it says both times that the request is open.
        // maxRequests is 1, so OnDonate fills it, and the second delivery must not bring the row
        // back.
        AllianceUIManager.Get()!.OnGetAllianceLogs(log);
        AllianceLogDonationRequest row = World.All<AllianceLogDonationRequest>().Single(static row => row.IsRunning);
        row.OnDonate();
        AllianceUIManager.Get()!.OnGetAllianceLogs(log);
        Idle(3);
        Assert.False(row.IsRunning);
        Assert.DoesNotContain(World.All<AllianceLogDonationRequest>(), static row => row.IsRunning);
    }

    [Fact]
    public void The_details_of_an_alliance_ignore_the_members_of_the_one_before()
    {
        EnterBase();
        AllianceUIManager.OpenAllianceScreen();
        AllianceUIManager.Get()!.ShowJoinPanel();
        // The answer about alliance 3 arrives when the page already shows -1, so its member rows
        // must not appear.
        Delay(static () => Show(ALLIANCE), static () => Show(-1));
        Assert.DoesNotContain(World.All<AllianceMemberListItem>(), static row => row.IsRunning);

        static void Show(int id) => AllianceUIManager.Get()!.ShowOtherAllianceDetails(new AllianceSearchInfo2 { id = id });
    }

    [Fact]
    public void An_alliance_keeps_its_name_while_its_record_is_fetched_again()
    {
        EnterBase();
        JoinAlliance();
        string name = Wallet.GetAllianceInfo()!.name;
        // The name is checked inside the delay: after the answer it would be there anyway, and the
        // test could no longer tell whether it had vanished in between.
        Delay(static () => ServerInterface.Get()!.GetAllianceInfo(ALLIANCE), () =>
        {
            PlayerInfo.ButtonOpenProfileCanvas();
            Idle();
            Assert.Equal(name, Screens.GetScreen<PlayerProfileBase>(ScreenType.PlayerProfileWithSettings)!.PlayerInfo!.AllianceName!.Value);
        });
    }

    [Fact]
    public async Task The_way_back_from_a_profile_to_an_alliance_does_not_wait_for_the_server()
    {
        EnterBase();
        string member =
            (await Server.Ledger.Run(static data => data.First<string>("select userid from player where alliance_id = @ALLIANCE", new { ALLIANCE })))!;
        SimpleContextMenu.OpenProfile(member, faction: 0);
        Idle();
        WaitForServer();
        // The client is off while Escape is pressed, so the alliance page has to come up from what
        // the game already holds. A second Escape then leaves no page open.
        Delay(static () => Input.Inject.Press(Key.Escape), static () => Assert.Equal(ScreenType.AllianceInfo, Screens.GetTopScreen()?.Type));
        Assert.Contains(World.All<AllianceMemberListItem>(), row => row.IsRunning && row.Member.userid == member);

        Input.Inject.Press(Key.Escape);
        Idle();
        Assert.Null(Screens.GetTopScreen());
    }

    [Fact]
    public void A_purchase_is_still_counted_when_an_older_list_of_offers_arrives()
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 5000);
        StoreScheduleManager offers = StoreScheduleManager.Instance!;
        StoreData pack = offers.GetScheduledStoreData().First(static offer => offer.MaxBuy > 0 && offer.CanAfford());
        int before = offers.GetPurchaseCount(pack.m_ID) ?? 0;
        // The list is requested before the purchase, so it does not include it. Starting from 0,
        // the count must read 1 after that answer, and still 1 after the fresh list below, which
        // knows of the purchase: neither lost nor doubled.
        Delay(offers.RefreshList, () =>
        {
            ServerInterface.PurchaseStoreItem(pack);
            StoreScreen.CountPurchase(pack.m_ID);
        });
        Assert.Equal(before + 1, offers.GetPurchaseCount(pack.m_ID));

        offers.RefreshList();
        WaitForServer();
        Assert.Equal(before + 1, offers.GetPurchaseCount(pack.m_ID));
    }

    [Theory]
    [InlineData("Crate_Silver")]
    [InlineData("Res_Oil1")]
    [InlineData("Event_Derby_Event_Speed")]
    public void A_purchase_that_the_server_refuses_is_not_counted(string id)
    {
        PassToEvent("Event_Derby");
        EnterBase();
        // Takes away exactly the balance, so 500 changes by -500 to 0 and the server has to refuse
        // the purchase.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, -player.Wallet[FactionCurrency.HardCurrency], "test"));
        StoreData offer = StoreDataDB.Get(id)!;
        int? before = Count();
        // PurchaseCargo does its own counting, whereas for other offers CountPurchase is called
        // here. Either way the count rises before the server answers and falls back after the
        // refusal.
        if (offer.m_ItemType == StoreItemType.Cargo)
        {
            CargoManager.PurchaseCargo(offer, id, offer.m_CargoContentID1);
        }
        else
        {
            ServerInterface.PurchaseStoreItem(offer);
            StoreScreen.CountPurchase(id);
        }

        Assert.Equal(before + 1, Count());
        WaitForServer();
        Assert.Equal(before, Count());

        int? Count() => offer.IsEventItem() ? offer.GetEventPurchasedCount() : offer.GetPurchasedCount();
    }

    [Fact]
    public void A_list_of_missions_may_arrive_when_their_day_is_over()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            foreach (TaskProgress mission in player.Belongings.Missions.Missions.Values)
                mission.Rewarded = true;
        });
        ServerInterface.GetMissionList();
        WaitForServer();
        MissionManager missions = MissionManager.Get()!;
        // Leaves 7 seconds of the day. The transfer is finished before Pass adds 8 seconds, so the
        // game handles the answer 1 second after the day's end.
        PassOnline(TimeSpan.FromSeconds(missions.GetDailyTimeRemaining() - 7));
        Delay(ServerInterface.GetMissionList, () =>
        {
            WebTransfer.WaitForAll();
            Pass(TimeSpan.FromSeconds(8));
        });

        Assert.False(ServerScreen.IsOpen());
        missions.UpdateFromServer();
        WaitForServer();
        Assert.True(missions.GetDailyTimeRemaining() > 0);
    }

    [Fact]
    public async Task A_profile_ignores_the_figures_of_the_player_who_was_shown_before()
    {
        EnterBase();
        string[] others = await Server.Ledger.Run(static data => data.All<string>("select userid from account where simulated = 1 limit 1").ToArray());
        OtherPlayerProfileScreen profile = OtherPlayerProfileScreen.Get()!;
        Idle();
        Delay(() => Show(others[0]), () =>
        {
            profile.Close();
            Idle();
            Show("nobody");
        });

        // No figures are expected for the second id, so its panel must still be loading; if it is
        // not, the answer about the first player has been taken for this one.
        Assert.True(profile.PlayerInfo!.LoadingPanel!.Active);

        static void Show(string id) => new PlayerSummary(id, "Rook", "", 3, 1, Faction.Brask).OpenProfile();
    }

    private void JoinAlliance()
    {
        ServerInterface.Get()!.JoinAlliance(ALLIANCE, null);
        WaitForServer();
    }

    private static CargoOpenedResult Crate() => new()
    {
        cargoCoreID = "Silver",
        dropTableResult = new DropTableResult { items = [new ItemInfo { id = "Item_Speed30", quantity = 1 }] },
    };

    /// <summary>The player does something else before the response arrives.</summary>
    private void Delay(Action request, Action meanwhile)
    {
        // Off before the request, on after the player has acted, so that no answer is handled in
        // between. WaitForServer comes after switching on, as nothing would arrive otherwise, and
        // the last Idle gives the screens time to react.
        GameClientRPC.Instance!.Enabled = false;
        request();
        Idle();
        meanwhile();
        Idle();
        GameClientRPC.Instance.Enabled = true;
        WaitForServer();
        Idle();
    }

    private void SitThroughCrate()
    {
        // A crate may still be waiting for a question or a page, so its start is awaited first.
        // Without that, the second wait would end at once, before the crate had opened. The pause
        // at the end lets the pages return before they are compared.
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle(1.5);
    }
}
