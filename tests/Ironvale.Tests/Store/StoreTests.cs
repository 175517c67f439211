/*
 * Plays the store through the whole game: its pages, widgets and popups on the client, and the
 * answers of the test server behind them. A test usually enters the base, gets currency through
 * Give, opens a store page and then compares wallet, screens or prices with what the page showed.
 * FindWidget opens a page and picks the card of an offer, and Buy builds on it to pay and to check
 * price and contents. Time matters throughout: Pass and PassOnline move the clock that offers
 * depend on, and Idle, RunUntil and WaitForServer let the game catch up before anything is
 * asserted.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class StoreTests : WholeGameTest
{
    private static ScreenManager Screens => ScreenManager.Get();

    /// <summary>
    /// Reads the schedule anew at each use, so two assertions in one test can see different lists.
    /// Event items are left out because they are not part of the regular offers.
    /// </summary>
    private static string[] OnSale =>
        [.. StoreScheduleManager.Instance!.GetScheduledStoreData().Where(static offer => !offer.IsEventItem()).Select(static offer => offer.m_ID)];

    [Fact]
    public void Every_offer_charges_its_shown_price_once_and_delivers_its_shown_contents_until_it_is_sold_out()
    {
        // The line has to exist before the restart, since the game is started again with its
        // address in place of the server's own.
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        PassToFirstMondayOfMonth();
        EnterBaseWithDiamonds();
        Assert.Contains("Pack_Hero_Grannik", OnSale);
        Assert.DoesNotContain("Res_Intel1", OnSale);

        // These come on top of the one purchase that each listed offer gets. If both are on sale,
        // Crate_Silver is bought three times in all and Pack_Builder twice, which is what should
        // use them up.
        string[] again = ["Crate_Silver", "Crate_Silver", "Pack_Builder"];
        // OnSale is evaluated once here and gives an array, so offers that sell out during the
        // loop do not disturb the enumeration.
        foreach (string id in OnSale.Concat(again))
        {
            // Set before each purchase, so that nothing left over from one offer reaches the next.
            // Only Res_Oil1 and Pack_Builder get a 1; Buy must still find a single charge and a
            // single delivery for them.
            line.Losing = (Routes.STORE_PURCHASE_ITEM, id is "Res_Oil1" or "Pack_Builder" ? 1 : 0);
            StoreData offer = StoreDataDB.Get(id)!;
            // The category of an offer has to be spelled like a member of StorePage, or Enum.Parse
            // throws.
            Buy(offer, Enum.Parse<StorePage>(offer.m_Category));
        }

        string[] soldOut = ["Pack_Welcome", "Pack_Builder", "Crate_Silver"];
        Assert.Empty(OnSale.Intersect(soldOut));

        // The next day's crates arrive while the player stays in the game.
        PassOnline(TimeSpan.FromHours(23.5));
        // The condition reads the schedule again at each check, so it ends when the new list has
        // reached the running game, without a restart.
        RunUntil(static () => OnSale.Contains("Crate_Silver"));
        Pass(TimeSpan.FromDays(7));
        Assert.DoesNotContain("Pack_Hero_Grannik", OnSale);
        RestartGame();
        EnterBase();
        // Intersect keeps the order of OnSale, so the pack also has to be listed before the crate.
        // Pack_Welcome is missing from the expected list because it must not return even after a
        // week.
        Assert.Equal(["Pack_Builder", "Crate_Silver"], OnSale.Intersect(soldOut));
        Assert.Single(OnSale, static id => id.StartsWith("Pack_Hero", StringComparison.Ordinal));
        Assert.DoesNotContain(Lines, static entry => entry.Kind == LogKind.Exception);
    }

    [Fact]
    public async Task Alliance_prices_rise_with_each_purchase_and_fall_back_with_the_next_offers()
    {
        // Goes to 23:55 UTC of tomorrow. From 10:00 today that is 37 hours and 55 minutes. The
        // five minutes that pass further down then cross midnight, when the next offers are due.
        Pass(Clock.Utc.Date.AddDays(2).AddMinutes(-5) - Clock.Utc);
        EnterBaseWithDiamonds();
        StoreData offer = FindAllianceOffer();
        // The two purchases cost one and two times the base price, three together. One base price
        // is left, which is too little for the third purchase, as its price has risen again.
        Give(CurrencyType.Alliance, 4 * offer.m_CostResourceArdel);

        // The elements are evaluated from left to right, so the first call pays the base price and
        // the second one the doubled price.
        Assert.Equal([offer.m_CostResourceArdel, 2 * offer.m_CostResourceArdel], [Buy(offer, StorePage.Alliance), Buy(offer, StorePage.Alliance)]);

        // The first tier has no epic cards, and a young base no room for Intel.
        string userId = PlayerWallet.Get()!.GetUserID();
        // Asks the server itself for thirty days of offers, with times in seconds from 0 to 29 *
        // 86400 = 2505600. The result therefore does not depend on the clock of the test.
        StoreData[] month = await Server.Ledger.Run(data => Enumerable.Range(0, 30)
            .SelectMany(day => Server.GetService<AllianceStore>().GetOffers(PlayerStore.Load(data, userId)!, day * 24 * 3600)).ToArray());
        Assert.DoesNotContain(month, static other => !other.IsValid());

        // What is left would cover the base price.
        FindWidget(offer, StorePage.Alliance).OnPurchaseButtonClicked();
        Assert.True(Screens.IsScreenOpen(ScreenType.NeedCurrency));
        // Midnight has passed after this, and the price has to be back at its base without any
        // further purchase.
        Pass(TimeSpan.FromMinutes(5));
        Idle();
        WaitForServer();
        Assert.Equal(offer.m_CostResourceArdel, StoreItem3.GetPriceForAllianceItem(offer));
    }

    [Theory]
    [InlineData(StorePage.Packs)]
    [InlineData(StorePage.Resources)]
    [InlineData(StorePage.Cargo)]
    [InlineData(StorePage.EventTab01)]
    public void Offers_can_be_read_to_the_last_day_of_an_event(StorePage page)
    {
        PassToEvent("Event_Derby");
        EnterBase();
        // Leaves 20 hours, 48 minutes and 50 seconds of the event, so that it is still running
        // while the languages are gone through.
        PassOnline(EventDataDB.Get("Event_Derby")!.EndDateTime - Clock.Utc - new TimeSpan(20, 48, 50));
        StoreScreen store = Screens.OpenScreen<StoreScreen>(ScreenType.Store)!;
        store.Initialize("test", page, CurrencyType.None);
        WaitForServer();
        Idle();
        // The widgets are collected once and then looked at in each language, so a change of
        // language has to rewrite the texts of cards that are already open.
        StoreItem3Standard[] offers = [.. World.All<StoreItem3Standard>().Where(static item => item.Object.ActiveInTree)];
        // Assert.All passes on an empty list, so without this a page that shows nothing would
        // count as readable.
        Assert.NotEmpty(offers);
        Display.Resize(2520, 1080);
        foreach (string language in LocUtil.GetLanguageCodes())
        {
            // The timers are written once a second.
            LocUtil.SetLanguage(language);
            Idle(1.1);
            Assert.All(offers, static offer => Assert.DoesNotContain(offer.Object.GetAllBelow<Text>(), static text => text.IsClipped()));
        }
    }

    [Fact]
    public void The_alliance_store_does_not_drop_a_crate_for_a_pack_of_one_currency()
    {
        EnterBaseWithDiamonds();
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1 });
        WaitForServer();
        Give(CurrencyType.Alliance, 500);
        StoreItem3Resource? pack = null;
        // The alliance offers change with the days, and a pack of a single currency is not always
        // among them. The store is opened again after each day until one is visible.
        while (pack == null)
        {
            PassOnline(TimeSpan.FromDays(1));
            Screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Alliance, CurrencyType.None);
            WaitForServer();
            pack = World.All<StoreItem3Resource>().FirstOrDefault(static item => item.Object.ActiveInTree);
        }

        int crates = 0;
        // Subscribed only now, so that just the screens opened by the purchase below are counted.
        ScreenManager.OnScreenOpened += screen => crates += screen.Type == ScreenType.GachaCanvas ? 1 : 0;
        Buy(pack.GetStoreData()!, StorePage.Alliance);
        Assert.Equal(0, crates);
    }

    [Fact]
    public void The_timed_offer_opens_by_itself_once_a_day_but_on_the_first_only_if_payable()
    {
        EnterBase();
        EntryPrompts.Enabled = true;
        int opened = 0;
        ScreenManager.OnScreenOpened += screen => opened += screen.Type == ScreenType.BundleInfo ? 1 : 0;

        // The last number is the total so far, not the count of one round. Nothing opens for a
        // poor player, 1000 diamonds bring the first offer, a new login on the same day adds none,
        // and the next day brings the second without a further gift.
        foreach ((GameMode mode, int days, int diamonds, int expected) in ((GameMode, int, int, int)[])
            [(GameMode.Base, 0, 0, 0), (GameMode.Base, 0, 1000, 1), (GameMode.Login, 0, 0, 1), (GameMode.Login, 1, 0, 2)])
        {
            Pass(TimeSpan.FromDays(days));
            if (diamonds > 0)
                Give(CurrencyType.HardCurrency, diamonds);
            GameFlowManager.SetGameMode(mode);
            // Waits for the change to begin before waiting for its end. The mode may be Base
            // already, so the second condition alone could hold before anything has happened.
            RunUntil(GameFlowManager.IsChangingModes);
            RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
            // Closing one prompt can let the next one out of the queue, so this repeats until none
            // is open or waiting. The timed offer may be among the later ones.
            while (Game.UI.Util.IsAnyMenuOpenOrQueued())
            {
                Idle(.2);
                // ToList takes a copy first, because closing a screen may change what World lists.
                World.All<Screen>().Where(static screen => screen.Depth == ScreenDepth.Stack).ToList().ForEach(static screen => screen.Close());
            }

            Assert.Equal(expected, opened);
        }
    }

    [Fact]
    public void The_page_that_follows_the_store_keeps_the_HUD_hidden_and_the_resource_bars_in_front()
    {
        EnterBase();
        (ScreenType Next, Action Leave)[] ways =
        [
            (ScreenType.BuyoutGacha, static () => World.First<StoreItem3Gacha>()!.OnPurchaseButtonClicked()),
            (ScreenType.BuyoutGacha, static () => World.First<StoreItem3Gacha>()!.OnPurchaseButtonClicked()),
            (ScreenType.LoginReward, static () =>
            {
                // Queued before the store closes, so that the next page is already waiting when
                // the store goes.
                Screens.EnqueueScreen(ScreenType.LoginReward);
                Screens.CloseScreen(ScreenType.Store);
            }),
        ];
        foreach ((ScreenType next, Action leave) in ways)
        {
            Screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Packs, CurrencyType.None);
            Idle();
            leave();
            RunUntil(() => Screens.GetTopScreen()?.Type == next);
            Idle();

            // Depth and HUD are compared as one pair, so a failure shows both. Below, after the
            // page has closed, both must have changed back.
            Assert.Equal((ScreenDepth.SubTop, false), (ResourceCanvas.Get()!.Depth, NonCombatHud.Get()!.IsOpen()));
            Screens.CloseScreen(next);
            Idle();
            Assert.Equal((ScreenDepth.Background, true), (ResourceCanvas.Get()!.Depth, NonCombatHud.Get()!.IsOpen()));
        }
    }

    [Fact]
    public void The_event_store_returns_to_the_locker_that_lacks_Pennants_also_after_a_crate()
    {
        EnterBase();
        StoreData cards = StoreDataDB.GetValues().Find(static offer => offer.IsValidForEvent() && offer.m_ItemType == StoreItemType.Bundle)!;
        // Gives the event currency for this one bundle, so that the purchase below can be paid.
        Give(cards.GetCurrencyType(), cards.CostEventCurrencyValue);
        Screens.OpenScreen(ScreenType.BuyoutGacha);
        RunUntil(static () => BuyoutGachaScreen.GetIfOpen() is { } locker && !locker.IsWaitingToOpen());
        Idle();
        // The draw can't be paid, so it leads to the NeedCurrency popup, whose store button opens
        // the event store on top of the locker.
        Do("BuyoutGacha/Page/Buttons/Draw");
        Do("NeedCurrency/Popup/Panel/Buttons/Store");
        Idle();
        World.All<StoreItem3Bundle>().Single(item => item.GetStoreData() == cards).OnPurchaseButtonClicked();
        World.First<BundleInfoPopup>()!.ButtonPurchase();
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle();
        Assert.Equal(ScreenType.Store, Screens.GetTopScreen()?.Type);
        // Takes only the store off the stack. The locker must have stayed beneath it through the
        // purchase and the reveal of the cards.
        Screens.PopStack();
        Idle();

        Assert.Equal(ScreenType.BuyoutGacha, Screens.GetTopScreen()?.Type);
        ResourceCanvas bars = ResourceCanvas.Get()!;
        Assert.Equal((ResourceCanvas.Layout.EventWithoutHardCurrency, ScreenDepth.SubTop), (bars.CurrentLayout, bars.Depth));
        Assert.False(NonCombatHud.Get()!.IsOpen());
        // The reveal may use a camera of its own, so the one of the room has to be in charge
        // again.
        Assert.Same(World.First<Unit3DRoom>()!.GetCamera(), TopDownCameraManager.GetCamera());
    }

    [Fact]
    public void The_bars_go_back_behind_the_popups_after_a_crate_of_the_event_store()
    {
        EnterBase();
        StoreData crate = StoreDataDB.GetValues().Find(static offer => offer.IsValidForEvent() && offer.m_ItemType == StoreItemType.Cargo)!;
        Give(crate.GetCurrencyType(), crate.CostEventCurrencyValue);
        // Taken before any page is open, as the depth that the bars must return to at the end.
        ScreenDepth depth = ResourceCanvas.Get()!.Depth;
        EventHubScreen.Show();
        Idle();
        StoreScreen.ShowEventStore("Event_Hub");
        Idle();
        World.All<StoreItem3Cargo>().Single(item => item.GetStoreData() == crate).OnPurchaseButtonClicked();
        Idle();
        World.First<CargoInfoScreen>()!.ButtonPurchase();
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle();
        // Goes back page by page, with time for each one to arrange the bars, since the wrong
        // depth could come from any step on the way.
        while (Screens.GetTopScreen() != null)
        {
            Screens.PopStack();
            Idle();
        }

        Assert.Equal(depth, ResourceCanvas.Get()!.Depth);
    }

    [Fact]
    public void A_crate_whose_event_ends_while_it_is_looked_at_can_not_be_bought()
    {
        EnterBase();
        StoreData crate = StoreDataDB.GetValues().Find(static offer => offer.IsValidForEvent() && offer.m_ItemType == StoreItemType.Cargo)!;
        Give(crate.GetCurrencyType(), crate.CostEventCurrencyValue);
        StoreScreen.ShowEventStore("Event_Hub");
        Idle();
        World.All<StoreItem3Cargo>().Single(item => item.GetStoreData() == crate).OnPurchaseButtonClicked();
        Idle();
        CargoInfoScreen popup = World.First<CargoInfoScreen>()!;
        Assert.True(popup.BuyButton!.Active);

        // One second more than the offer has left, so that the event is surely over while the
        // popup is still on the screen.
        Pass(TimeSpan.FromSeconds(crate.GetTimeRemaining()!.Value + 1));
        Idle(2);
        // Either outcome is fine: the popup may close, or stay open with its button gone.
        Assert.False(popup.BuyButton.Active && popup.IsOpen());
    }

    [Fact]
    public void An_offer_for_beginners_leaves_the_open_store_with_the_level_that_ends_it()
    {
        EnterBaseWithDiamonds();
        StoreData offer = StoreDataDB.Get("Pack_Welcome")!;
        FindWidget(offer, StorePage.Packs).OnPurchaseButtonClicked();
        Idle();
        SceneObject button = World.First<BundleInfoPopup>()!.PurchaseButton!;
        Assert.True(button.Active);

        PlayerWallet wallet = PlayerWallet.Get()!;
        // Awards just what is missing to the first level beyond the offer's last one. If that
        // level needs 900 XP in total and the player has 150, it is 750.
        wallet.AwardXP((int)PlayerProgressionDB.Get(offer.m_PlayerLevelMax + 1)!.m_TotalXP - wallet.GetXP());
        Idle(2);
        Assert.False(button.Active);
        // Not limited to visible widgets as in FindWidget, so a card that is merely hidden would
        // fail too.
        Assert.DoesNotContain(World.All<StoreItem3>(), item => item.GetStoreData() == offer);
    }

    [Fact]
    public void The_hero_of_last_week_leaves_the_open_store_even_if_another_page_is_shown()
    {
        EnterBase();
        Screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Packs, CurrencyType.None);
        Idle();
        // Hides the page of the packs while the week passes, so its cards have to be brought up to
        // date although they are not shown at that moment.
        Do("Store/Page/Tabs/Crates");
        PassOnline(TimeSpan.FromDays(7));
        Idle(3);
        Do("Store/Page/Tabs/Packs");
        Idle(2);

        // OfType drops widgets without an offer. Assert.Single then returns the only hero pack, so
        // the old and the new one side by side would fail here already.
        StoreData hero = Assert.Single(
            World.All<StoreItem3>().Where(static item => item.Object.ActiveInTree).Select(static item => item.GetStoreData()).OfType<StoreData>(),
            static offer => offer.m_ItemType == StoreItemType.HeroPromoBundle);
        Assert.Contains(hero, StoreScheduleManager.Instance!.GetScheduledStoreData());
    }

    [Fact]
    public async Task An_alliance_offer_that_is_replaced_while_it_is_looked_at_can_not_be_bought()
    {
        // Stops at 23:55 UTC of tomorrow, shortly before the offers are replaced.
        Pass(Clock.Utc.Date.AddDays(2).AddMinutes(-5) - Clock.Utc);
        EnterBaseWithDiamonds();
        // Only the founding of the alliance and the open store are needed here, so the offer
        // itself is ignored.
        FindAllianceOffer();
        StoreItem3Standard? replaced;
        // Moves on in whole days, which keeps the time shortly before midnight, until a visible
        // offer is missing from the list of the next day.
        while ((replaced = await FindReplaced()) == null)
        {
            Pass(TimeSpan.FromDays(1));
            Idle(2);
            WaitForServer();
            Idle(2);
        }

        replaced.OnInfoButtonClicked();
        Idle();
        // Which popup opens depends on the kind of offer that was found: a crate has its own
        // screen, other offers use an OfferPopup.
        SceneObject button = World.All<OfferPopup>().SingleOrDefault(static popup => popup.IsOpen())?.PurchaseButton
            ?? World.First<CargoInfoScreen>()!.BuyButton!;
        Assert.True(button.Active);

        // From 23:55 this leads to 00:01, past the change, while the popup stays open.
        Pass(TimeSpan.FromMinutes(6));
        Idle(2);
        WaitForServer();
        Idle(2);
        Assert.False(button.Active);

        // An offer may stay for two days.
        async Task<StoreItem3Standard?> FindReplaced()
        {
            string userId = PlayerWallet.Get()!.GetUserID();
            // The coming midnight in Unix seconds, the time from which the server is asked for its
            // next offers.
            long tomorrow = new DateTimeOffset(Clock.Utc.Date.AddDays(1)).ToUnixTimeSeconds();
            StoreData[] next = await Server.Ledger.Run(data => Server.GetService<AllianceStore>().GetOffers(PlayerStore.Load(data, userId)!, tomorrow));
            return World.All<StoreItem3Standard>().FirstOrDefault(item =>
                item.Object.ActiveInTree && !next.Any(offer => offer.m_ID == item.GetStoreData()?.m_ID));
        }
    }

    [Fact]
    public void A_crate_counts_once_when_the_schedule_arrives_during_its_reveal()
    {
        EnterBaseWithDiamonds();
        StoreData crate = StoreDataDB.Get("Crate_Silver")!;
        FindWidget(crate, StorePage.Cargo).OnPurchaseButtonClicked();
        Idle(.2);
        World.First<CargoInfoScreen>()!.ButtonPurchase();
        WaitForServer();
        // Asks for the schedule after the purchase has been answered but before the reveal is
        // over. The list that arrives may already include the purchase, which must not be added a
        // second time.
        StoreScheduleManager.Instance!.RefreshList();
        WaitForServer();
        // Makes sure that the schedule did arrive during the reveal; otherwise the count below
        // would prove nothing.
        Assert.True(CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);

        Assert.Equal(1, crate.GetPurchasedCount());
    }

    [Fact]
    public void An_offer_list_from_before_a_purchase_does_not_lower_the_price_again()
    {
        EnterBaseWithDiamonds();
        StoreData offer = FindAllianceOffer();
        Give(CurrencyType.Alliance, offer.m_CostResourceArdel);
        // With the client's RPCs off, the request for offers and the purchase after it are both
        // still open when they are switched on again. The list then belongs to the time before the
        // purchase.
        GameClientRPC.Instance!.Enabled = false;
        Screens.GetScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Alliance, CurrencyType.None);
        World.All<StoreItem3Standard>().Single(item => item.Object.ActiveInTree && item.GetStoreData() == offer).OnPurchaseButtonClicked();
        Idle();
        World.First<BundleInfoPopup>()!.ButtonPurchase();
        GameClientRPC.Instance.Enabled = true;
        WaitForServer();

        // One purchase doubles the price, and the older list must not set it back to the base
        // price.
        Assert.Equal(2 * offer.m_CostResourceArdel, StoreItem3.GetPriceForAllianceItem(offer));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pack_of_the_alliance_store_leads_back_there_unless_the_player_has_left(bool hasLeft)
    {
        EnterBaseWithDiamonds();
        StoreData offer = FindAllianceOffer();
        Give(CurrencyType.Alliance, offer.m_CostResourceArdel);
        GameClientRPC.Instance!.Enabled = false;
        // Buys past the popup, so that only the store itself is open while the answer is held
        // back.
        ServerInterface.PurchaseAllianceStoreItem(offer.m_ID);
        Idle();
        // Leaves all pages before the answer arrives. If the player stays, the loop does not run
        // at all.
        while (hasLeft && Screens.GetTopScreen() != null)
        {
            Screens.PopStack();
            Idle();
        }

        GameClientRPC.Instance.Enabled = true;
        // The reveal has to be seen running first, since the next condition would also hold before
        // it has begun.
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle();

        Assert.Equal(hasLeft ? null : ScreenType.Store, Screens.GetTopScreen()?.Type);
    }

    [Fact]
    public void A_price_that_the_server_has_yet_to_charge_can_not_be_spent_again()
    {
        EnterBase();
        StoreData offer = StoreDataDB.Get("Res_Oil3")!;
        // Fills the purse up to one and a half times the price. For a price of 100 and 30 diamonds
        // at hand it gives 120; with 150 or more it gives 0.
        Give(CurrencyType.HardCurrency, Math.Max(0, offer.m_CostResourcePremium * 3 / 2 - (int)AmountOf(CurrencyType.HardCurrency)));
        // The purse must cover one pack but not two. With a price of 100 that means 100 to 199
        // diamonds.
        Assert.InRange(AmountOf(CurrencyType.HardCurrency), offer.m_CostResourcePremium, 2 * offer.m_CostResourcePremium - 1);
        StoreItem3Standard pack = FindWidget(offer, StorePage.Resources);
        GameClientRPC.Instance!.Enabled = false;
        for (int purchase = 1; purchase <= 2; purchase++)
        {
            // Checked before each round, so the second round also proves that the first one did
            // not fail for lack of diamonds.
            Assert.False(Screens.IsScreenOpen(ScreenType.NeedCurrency));
            pack.OnPurchaseButtonClicked();
            Idle();
            // The info screen may not be there in the second round, when the missing diamonds can
            // stop the purchase before it.
            World.First<ResourceInfoScreen>()?.ButtonPurchase();
            Idle(6);
        }

        Assert.True(Screens.IsScreenOpen(ScreenType.NeedCurrency));
        GameClientRPC.Instance.Enabled = true;
        WaitForServer();
        // Once the server has charged the first pack, the whole remaining amount must be free to
        // spend, with nothing still held back for it.
        Assert.True(CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, AmountOf(CurrencyType.HardCurrency)));
    }

    [Fact]
    public void A_crate_of_the_alliance_store_that_comes_late_does_not_cover_a_battle()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBaseWithDiamonds();
        StoreData offer = FindAllianceOffer();
        Give(CurrencyType.Alliance, offer.m_CostResourceArdel);
        // Noted after the gift and before the purchase, so a lower amount later on shows that the
        // late answer has arrived.
        long tokens = AmountOf(CurrencyType.Alliance);
        // Stays in force until the battle has loaded; only then is the line restored and the
        // purchase can come through.
        line.Trouble = (Routes.ALLIANCE_STORE_BUY_ITEM, Mishap.Silence);
        ServerInterface.PurchaseAllianceStoreItem(offer.m_ID);
        BattleInitData.Get().CheatSetupBattle("Camp_B01");
        GameFlowManager.SetGameMode(GameMode.Battle);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle && !GameFlowManager.IsChangingModes());
        line.Trouble = default;
        RunUntil(() => AmountOf(CurrencyType.Alliance) < tokens);
        Idle(2);

        Assert.False(Screens.IsScreenOpen(ScreenType.Store));
    }

    /// <summary>
    /// Reads the numbers of a label, split at the hyphen and stripped of all but ASCII digits.
    /// "1,000 - 2,500" gives 1000 and 2500, "x50" gives just 50. A part without digits makes
    /// long.Parse throw.
    /// </summary>
    private static long[] Numbers(Text? text) => [.. text!.Value.Split('-').Select(static part => long.Parse([.. part.Where(char.IsAsciiDigit)]))];

    private static long AmountOf(CurrencyType type) => CurrencyManager.Instance.GetAmountOf(type);

    /// <summary>
    /// Begins with tomorrow, so on a first Monday it goes on to that of the next month. A Monday
    /// with a day of at most 7 is the first one. It ends at 01:00 UTC of that day.
    /// </summary>
    private void PassToFirstMondayOfMonth()
    {
        DateTime day = Clock.Utc.Date.AddDays(1);
        while (day is not { DayOfWeek: DayOfWeek.Monday, Day: <= 7 })
            day = day.AddDays(1);
        Pass(day.AddHours(1) - Clock.Utc);
    }

    private void EnterBaseWithDiamonds()
    {
        EnterBase();
        Give(CurrencyType.HardCurrency, 5000);
    }

    /// <summary>Founds an alliance and opens its store.</summary>
    /// <returns>The first offer there.</returns>
    private StoreData FindAllianceOffer()
    {
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1 });
        WaitForServer();
        Screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Alliance, CurrencyType.None);
        WaitForServer();
        // Takes bundles only, because some callers go on to buy through the BundleInfoPopup. First
        // throws if the page shows none.
        return World.All<StoreItem3Bundle>().First(static item => item.Object.ActiveInTree).GetStoreData()!;
    }

    /// <summary>
    /// Lets the server give the currency under its enum name and waits, so that callers can spend
    /// it or read the new amount at once.
    /// </summary>
    private void Give(CurrencyType currency, int amount)
    {
        ServerInterface.GiveCard(currency.ToString(), amount, 1);
        WaitForServer();
    }

    private StoreItem3Standard FindWidget(StoreData offer, StorePage page)
    {
        Screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", page, CurrencyType.None);
        WaitForServer();
        // Single fails for an offer that is missing from the page and also for one that is shown
        // twice.
        return World.All<StoreItem3Standard>().Single(item => item.Object.ActiveInTree && item.GetStoreData() == offer);
    }

    /// <summary>Buys with a double click, checks the wallet against the card, and returns the price.</summary>
    private long Buy(StoreData offer, StorePage page)
    {
        StoreItem3Standard widget = FindWidget(offer, page);
        // Takes the price from the label and not from the offer's data, so the wallet is checked
        // against what the player sees.
        long price = Numbers(widget.CostText)[0];
        CurrencyType money = offer.GetCurrencyType();
        long purse = AmountOf(money);
        (Func<long> Count, long[] Range)[] contents = [.. ReadContents(widget)];
        // Counted before the click, as the contents are checked by the difference.
        long[] before = [.. contents.Select(static entry => entry.Count())];

        widget.OnPurchaseButtonClicked();
        Idle(.2);
        // The store and one popup on top of it; the message names the offer and what is open
        // instead.
        Assert.True(Screens.GetStackCount() == 2, $"{offer.m_ID}: {Screens.GetDebugStackString()}");
        Action purchase = widget is StoreItem3Cargo ? World.First<CargoInfoScreen>()!.ButtonPurchase
            : World.All<OfferPopup>().Single(static popup => popup.IsOpen()).ButtonPurchase;
        purchase();
        // The second press must neither charge nor deliver again, which the ranges below would
        // reveal.
        purchase();
        RunPastLevelUpsUntil(static () => !GameClientRPC.Instance!.IsBusy && !CargoManager.IsCargoSequenceActive && Screens.GetStackCount() == 1);
        WaitForServer();

        CargoShipmentContents cargo = CargoShipmentContentsDB.Get(offer.m_CargoContentID1)!;
        // A crate may contain some of the currency it costs. With 5000 in the purse, a price of
        // 300 and 4720 afterwards, the difference of 20 must lie within this range.
        MinMax refund = cargo.CalculateCurrencyMinMax(money, Faction.Brask, 1);
        Assert.InRange(AmountOf(money) - (purse - price), refund.Min, refund.Max);
        Assert.NotEmpty(contents);
        foreach (((Func<long> count, long[] range), long had) in contents.Zip(before))
            Assert.InRange(count() - had, range[0], range[^1]);
        return price;
    }

    private static IEnumerable<(Func<long> Count, long[] Range)> ReadContents(StoreItem3Standard widget) => widget switch
    {
        StoreItem3Resource pack => [(() => AmountOf(pack.GetStoreData()!.ListCurrencies().Single().Type), Numbers(pack.ContentText))],
        StoreItem3Cargo crate => [(static () => AmountOf(CurrencyType.Unit), Numbers(crate.Contents!.CreditsText))],
        _ => ((StoreItem3Bundle)widget).Contents!.ShownItems.Select(static slot => (CounterOf(slot), Numbers(slot.Count))),
    };

    private static Func<long> CounterOf(BundleContentItem slot)
    {
        string name = slot.Text!.Value;
        CurrencyType currency = slot.CurrencyType;
        PlayerWallet wallet = PlayerWallet.Get()!;
        // Cards to count for this slot: all of level 1 if it promises any cards, else those whose
        // name or rarity has the text of the slot. ToList fixes the choice, so that it is not
        // searched again at each count.
        IEnumerable<SquadData> cards = CardDB.GetAllSquadData().Where(card => card.m_Level == 1
            && (slot.ContentType == BundleContents.Cards || card.GetTextName() == name || LocUtil.Localize($"Text_CardRarity_{card.m_Rarity}") == name))
                .ToList();
        // A currency decides first, then items, and cards are the rest. Cards that the player
        // doesn't own count as 0, so a first copy is seen as a gain of one.
        return currency != CurrencyType.None ? () => AmountOf(currency)
            : slot.ContentType == BundleContents.Items ? () => wallet.GetItems().Quanitity(ItemDB.GetValues().Single(item => item.GetLocalTextName() == name))
            : () => cards.Sum(card => wallet.GetRosterItemByName(card.m_Name)?.GetCount() ?? 0);
    }
}
