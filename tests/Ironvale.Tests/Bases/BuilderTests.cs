/*
 * Drives the running game through its managers and screens to check the rules of building work:
 * when the builder is free, what a job costs, and which page stays open afterwards. A test
 * typically enters the base, takes a building from Buildings or makes one with Place, acts, and
 * lets the game run on with Idle, RunUntil, Pass or WaitForServer before it asserts. Amounts, open
 * pages and the pending placement live in shared managers such as CurrencyManager and
 * ScreenManager, so every step builds on the state left by the one before. Where GameClientRPC is
 * switched off, the server knows nothing of the work until it is switched on again.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class BuilderTests : WholeGameTest
{
    [Fact]
    public void A_job_is_not_finished_for_diamonds_before_the_server_knows_it()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        turret.BeginConstruction();
        // Zero puts the turret in the state under test: at work here, but without a number from
        // the server.
        turret.SetBuildingID(0);
        // Read after the job has begun, so that only the instant completion lies between the two
        // readings.
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

        Assert.False(turret.DoInstantCompletion());
        Assert.Equal(diamonds, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
    }

    [Fact]
    public void A_job_keeps_the_builder_busy_until_the_server_has_counted_its_time()
    {
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        GameClientRPC.Instance!.Enabled = false;
        // This makes the upgrade the second request issued while the client is off, not the first.
        ServerInterface.GetAchievementList();
        headquarters.ConfirmUpgrade();
        // The build time is in minutes; one more takes the local clock past the end, so a job of
        // 10 is looked at after 11. The builder must still be refused below, as the server has not
        // begun to count.
        Pass(TimeSpan.FromMinutes(headquarters.GetData().m_BuildTime + 1));
        Idle(.2);
        Assert.False(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));

        GameClientRPC.Instance.Enabled = true;
        WaitForServer();
        // The server hears of the upgrade only now, so the time that passed before does not count
        // towards it.
        Assert.False(headquarters.IsCompleted());
        Finish(headquarters);
        // Placing a turret needs a free builder, so this last step checks that the finished
        // upgrade has released it.
        Finish(Place("BDef_MGTurret"));
    }

    /// <summary>A raid report or a crate arrives while the page is open.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_upgrade_begins_if_the_player_can_pay_at_the_click(bool canPay)
    {
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        int price = headquarters.GetData().GetNextLevelData()!.m_CostResourceOil;
        // The page opens with the opposite of what holds at the click. At a price of 500, the
        // paying case goes from 0 to 500 and the other from 500 to 499, so a page that kept its
        // first answer would fail both.
        SetOil(canPay ? 0 : price);
        BuildingUpgradeScreen.ShowFor(headquarters);
        Idle();
        SetOil(canPay ? price : price - 1);
        // Gives the open page time to colour its price anew before the colour is read.
        Idle(.2);
        ScreenManager screens = ScreenManager.Get();
        var page = screens.GetScreen<HQUpgradeScreen>(ScreenType.HQUpgrade)!;
        Assert.Equal(canPay, page.Offer!.Costs!.OilCostText!.Color == Skin.Inks.Text);
        page.ButtonUpgrade();
        Idle();
        // Exactly one of the two must have happened: the work has begun, or the page for a lack of
        // means is open.
        Assert.Equal((canPay, !canPay), (headquarters.IsUnderConstruction(), screens.IsScreenOpen(ScreenType.CantAffordBuildingPurchase)));
    }

    [Fact]
    public void A_refused_upgrade_leads_back_to_its_page_alone()
    {
        EnterBase();
        SetOil(0);
        PlayerBaseMoveManager.Instance!.SelectBuilding(Buildings.Single(static building => building.IsHQ()));
        Idle();
        ScreenManager screens = ScreenManager.Get();
        screens.GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!.ButtonUpgrade();
        Idle();
        screens.GetScreen<HQUpgradeScreen>(ScreenType.HQUpgrade)!.ButtonUpgrade();
        Idle();
        screens.GetScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)!.ButtonClose();
        Idle();
        // The context page was open before the upgrade page. Closing the refusal must uncover the
        // upgrade page without bringing the context page back as well.
        Assert.Equal((true, false), (screens.IsScreenOpen(ScreenType.HQUpgrade), screens.IsScreenOpen(ScreenType.BuildingContext)));
    }

    /// <summary>The close buttons of both pages are in the same place.</summary>
    [Fact]
    public void Two_quick_clicks_close_the_page_of_the_headquarters_and_the_upgrade_that_needs_it()
    {
        EnterBase();
        // The order matters: the headquarters page has to open last, so that it lies on top and
        // takes the first click.
        foreach (string name in (string[])["BBuild_OilStor", "BBuild_HQ"])
        {
            BuildingUpgradeScreen.ShowFor(Buildings.Find(building => building.GetData().m_Name == name)!);
            Idle();
        }

        // Taken once, while the page is open; the second click goes to the same point and must
        // reach the page that was beneath.
        Vector2 cross = CenterOf("HQUpgrade/Popup/Panel/Close");
        Input.Inject.Click(cross);
        Idle(.45);
        Input.Inject.Click(cross);
        Idle();
        Assert.Equal(0, ScreenManager.Get().GetStackCount());
    }

    [Fact]
    public void An_offer_to_finish_a_job_closes_when_the_job_has_ended()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        PlayerBaseMoveManager.Instance!.SelectBuilding(turret);
        Idle();
        ScreenManager screens = ScreenManager.Get();
        screens.GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!.ButtonInstant();
        Idle();
        // Without this check the last assertion would also pass if no question had ever been
        // shown.
        Assert.True(screens.IsQuestionOpen);
        Finish(turret);
        Idle(.2);
        Assert.False(screens.IsQuestionOpen);
    }

    [Fact]
    public void Work_that_can_no_longer_be_paid_does_not_begin()
    {
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        SetOil(0);
        // Called directly, without the click on the upgrade page, so the price has to be checked
        // here too. Level 1 and completed means that nothing has begun.
        headquarters.ConfirmUpgrade();
        Assert.Equal((true, 1), (headquarters.IsCompleted(), headquarters.GetData().m_Level));
    }

    [Fact]
    public void A_placement_is_cancelled_if_the_builder_has_begun_other_work()
    {
        EnterBase();
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        // The placement takes a while to appear; it can be confirmed only once the selected
        // building has its unit.
        RunUntil(static () => PlayerBaseMoveManager.Instance!.SelectedBuilding?.GetUnit() != null);
        // Takes the builder between the choice of the place and its confirmation.
        Buildings.Single(static building => building.IsHQ()).ConfirmUpgrade();
        Construction.ConfirmConstruction();
        // Ids in BuildingDB end in the level, as in BDef_MGTurret01, while m_Name is the name
        // without it.
        Assert.DoesNotContain(Buildings, static building => building.GetData().m_Name == "BDef_MGTurret");
    }

    [Fact]
    public void An_upgrade_finished_from_the_own_stock_costs_only_what_is_missing_and_the_time()
    {
        LogIn();
        BuildingData next = BuildingDB.Get(NameId.Of("BBuild_HQ02"))!;
        long stock = next.m_CostResourceOil / 2;
        // Diamonds for the missing oil plus the premium for the time. With an oil cost of 1001 the
        // stock is 500, so 501 are exchanged.
        int price = BraskUtil.ExchangeToHardCurrency(CurrencyType.Oil, (int)(next.m_CostResourceOil - stock)) + next.m_CostInstantPremium;
        ChangePlayer(player =>
        {
            // Change takes a difference, so target minus present amount leaves exactly the target
            // in the wallet.
            player.Wallet.Change(FactionCurrency.Oil, stock - player.Wallet[FactionCurrency.Oil], "test");
            player.Wallet.Change(FactionCurrency.HardCurrency, price - player.Wallet[FactionCurrency.HardCurrency], "test");
        });
        // The wallet was altered on the stored player, so the game starts anew to load it.
        RestartGame();
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());

        // More oil than the player really owns, which makes the question open with a price that
        // will not last.
        SetOil(stock + 1000);
        UpgradeOffer.Confirm(headquarters, static _ => { });
        Idle();
        var question = ScreenManager.Get().GetScreen<HardCurrencyConfirmScreen>(ScreenType.HardCurrencyConfirm)!;
        question.ButtonConfirm();
        Idle();
        Assert.True(ScreenManager.Get().IsScreenOpen(ScreenType.NeedCurrency), "The other way costs more than the player has");
        UpgradeOffer.Confirm(headquarters, static _ => { });
        Idle();
        // The oil falls while the question is open. The first click must therefore buy nothing and
        // show the new price; the second one accepts it.
        SetOil(stock);
        question.ButtonAlternative();
        Assert.Equal((true, $"{price}"), (question.IsOpen(), question.AlternativeCostText!.Value));
        question.ButtonAlternative();
        Assert.Equal((0, 0), Wallet());
        WaitForServer();
        // Checked again after the answer, since the server's amounts could differ from those
        // deducted locally.
        Assert.Equal((0, 0), Wallet());

        EnterBaseAgain();
        // Looked up again after the return to the base, so that level and state are not read from
        // the earlier object.
        headquarters = Buildings.Single(static building => building.IsHQ());
        Assert.Equal((2, true), (headquarters.GetData().m_Level, headquarters.IsCompleted()));

        static (long Oil, long Diamonds) Wallet() => (Oil, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
    }

    [Fact]
    public void Work_can_only_be_hurried_once_the_server_knows_the_building()
    {
        EnterBase();
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        var context = ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!;
        RunUntil(() => context.AcceptButton!.Active);
        // Switched off before the placement is accepted, so the job exists here while the server
        // cannot have heard of it.
        GameClientRPC.Instance!.Enabled = false;
        context.ButtonAccept();
        Idle();
        Assert.Equal((true, false), (context.Building!.IsUnderConstruction(), context.SpeedUpButton!.Active));
        GameClientRPC.Instance.Enabled = true;
        // Nothing but the server's answer is awaited here, so the button must appear by itself.
        RunUntil(() => context.SpeedUpButton.Active);
    }

    [Fact]
    public void The_missing_amount_is_that_of_the_price_beside_it()
    {
        EnterBase();
        Buildings.Single(static building => building.IsHQ()).ConfirmUpgrade();
        WaitForServer();
        SetOil(1);
        BuildingData turret = BuildingDB.Get(NameId.Of("BDef_MGTurret01"))!;
        BuilderBusyScreen.Prompt(turret, canAfford: false);
        Idle();
        // At a price of 300, the prompt opens with 299 missing and must now show 300. Finding the
        // full price in the text proves that the amount was refreshed.
        SetOil(0);
        Idle(.2);
        Assert.Contains($"{turret.m_CostResourceOil}", World.First<NoResourcesandBuilderScreen>()!.MissingOil!.Amount!.Value);
    }

    [Fact]
    public void A_new_job_keeps_its_scaffold_when_the_last_one_has_just_ended()
    {
        EnterBase();
        PlayerBuilding building = Buildings.First(static one => !one.IsHQ());
        building.BeginConstruction();
        building.DoInstantCompletion();
        bool removed = false;
        // Subscribed after the first job was completed, so what it catches is a late end of that
        // job striking the second.
        building.OnConstructionTimerFinished += () => removed = true;

        building.BeginConstruction();
        Idle(5);

        Assert.False(removed);
    }

    [Fact]
    public void A_selected_building_has_its_new_level_only_after_the_upgrade()
    {
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        PlayerBaseMoveManager.Instance!.SelectBuilding(headquarters);
        headquarters.ConfirmUpgrade();
        // While the work goes on the label names both levels; the new one stands alone only after
        // the end.
        RunUntil(static () => ShownLevel() == "HQ 1 → 2");
        WaitForServer();

        Finish(headquarters);
        RunUntil(static () => ShownLevel() == "HQ 2");

        static string ShownLevel() => ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!.LevelText!.Value;
    }

    [Fact]
    public void The_bar_over_a_job_is_hidden_while_a_crate_opens()
    {
        EnterBase();
        Buildings.Single(static building => building.IsHQ()).ConfirmUpgrade();
        // The bars must have been visible first, or their absence later would prove nothing.
        RunUntil(AreBarsShown);

        CargoManager.OpenTimedCargo(PlayerWallet.Get()!.GetFreeCrate(queued: false)!, null);
        Idle(1);
        Assert.False(AreBarsShown());
        // Opening a crate takes long, hence the limit of 90; the exit is clicked once the last
        // panel is there.
        RunUntil(static () => CargoManager.Instance!.RewardCanvas!.FinalPanel!.ActiveInTree, 90);
        CargoManager.Instance!.RewardCanvas!.OnExitClicked();
        RunUntil(AreBarsShown);

        // Both conditions are needed: bars may be active below a canvas that is switched off. The
        // var pattern only names the object and decides nothing.
        static bool AreBarsShown() => BuildingBars.Get()!.Object is var bars && bars.Get<Canvas>()!.Enabled
            && bars.GetAllBelow<BuildingProgressBar>().Any(static bar => bar.Object.ActiveInTree);
    }

    /// <summary>The page of the finished headquarters selects it when it closes, which would cancel the placement.</summary>
    [Fact]
    public void A_finished_headquarters_is_celebrated_after_the_building_that_waited_for_it()
    {
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        headquarters.SetInstantBuild();
        headquarters.ConfirmUpgrade();
        RunUntil(headquarters.IsCompleted);
        // Opened as soon as the upgrade has ended, so that this page is in the way when the
        // celebration falls due.
        var offer = ScreenManager.Get().OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)!;
        offer.InitializeBuild(BuildingDB.Get(NameId.Of("BDef_MGTurret01"))!);
        Idle(5);

        offer.ButtonInstant();
        Idle(2);

        PlayerBaseConstructionManager construction = PlayerBaseConstructionManager.Instance!;
        // Had the celebration come first, it would have selected the headquarters and the
        // placement would be gone. Cancelling it clears the way for the page.
        Assert.True(construction.ConstructionPending);
        construction.CancelConstruction();
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.HQUpgrade));
    }

    [Fact]
    public void Work_that_has_ended_on_the_other_side_is_announced_on_arrival()
    {
        EnterBase();
        SwitchSides();
        PlayerBuilding radar = Place("SBuild_Radar");
        SwitchSides();
        // The radar's time runs out while the player is on the first side; the third switch is the
        // arrival that must announce it.
        Pass(TimeSpan.FromMinutes(radar.GetData().m_BuildTime + 1));

        SwitchSides();
        // Without a toast the chain yields null, which the comparison turns into false, so the
        // wait goes on.
        RunUntil(() => World.First<ToastScreen>()?.Object.GetAllBelow<Text>().Any(toast => toast.Value.Contains(radar.GetData().GetTextName())) == true);

        void SwitchSides()
        {
            PlayerInfo.ButtonChangeFaction();
            RunUntil(static () => !GameFlowManager.IsChangingModes());
            WaitForServer();
        }
    }

    /// <summary>Who lacks the Metal to dry a card is led to the store from there.</summary>
    [Fact]
    public void A_building_bought_in_a_store_above_another_page_is_placed_in_full_view()
    {
        EnterBase();
        ScreenManager screens = ScreenManager.Get();
        screens.OpenScreen(ScreenType.UnitCollectionGrid);
        Idle();
        screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("Resupply", StorePage.Resources, CurrencyType.None);
        Idle();
        World.Find("Store")!.GetAllBelow<StoreItem3Building>(inactive: true).First(static item => item.IsPurchasable()).OnPurchaseButtonClicked();
        Idle();
        // A stack of 0 means that the collection page below the store has closed too, not just the
        // store.
        Assert.Equal((true, 0), (Construction.ConstructionPending, screens.GetStackCount()));
        Assert.True(screens.IsScreenOpen(ScreenType.BuildingContext));
    }

    /// <summary>When such a store closes, it returns to the card.</summary>
    [Fact]
    public void A_building_chosen_in_a_store_that_a_card_has_opened_is_placed_in_full_view()
    {
        EnterBase();
        ScreenManager screens = ScreenManager.Get();
        long[] poor = CurrencyManager.Instance.GetCurrencies();
        // With nothing of this currency the upgrade of the card is refused, which opens the page
        // with the way to the store.
        poor[(int)FactionCurrency.Unit] = 0;
        CurrencyManager.Instance.SetCurrencies(poor, CurrencySource.collect_credits);
        screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(PlayerWallet.Get()!.GetCurrentRosterUnits().First());
        Idle();
        screens.GetScreen(ScreenType.UnitInfoScreen)!.Object.GetBelow<UnitInfoPanel>()!.ClickUpgrade();
        screens.GetScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)!.ButtonStore();
        Idle();

        World.Find("Store")!.GetAllBelow<StoreItem3Building>(inactive: true).First(static item => item.IsPurchasable()).OnPurchaseButtonClicked();
        Idle();

        // The count must be 0 even though a closing store would normally bring back the card.
        Assert.Equal((true, 0), (Construction.ConstructionPending, screens.GetStackCount()));
    }

    /// <summary>Who lacks the Metal to dry a card is led to the store from there. Jobs only end while no page is open.</summary>
    [Fact]
    public void A_building_chosen_in_a_store_above_a_card_gets_its_turn()
    {
        EnterBase();
        // Keeps the builder at work, so the building chosen in the store has to wait for its turn.
        Place("BDef_MGTurret");
        ScreenManager screens = ScreenManager.Get();
        screens.OpenScreen(ScreenType.UnitCollectionGrid);
        Idle();
        screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(PlayerWallet.Get()!.GetCurrentRosterUnits().First());
        Idle();
        screens.OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("Resupply", StorePage.Support, CurrencyType.None);
        Idle();

        World.Find("Store")!.GetAllBelow<StoreItem3Building>(inactive: true).First(static item => item.IsPurchasable()).OnPurchaseButtonClicked();
        Idle();
        Pass(TimeSpan.FromMinutes(5));

        // The turret's job must end for this to come true, which in turn needs the three pages to
        // have closed.
        RunUntil(static () => Construction.ConstructionPending, seconds: 20);
        Idle();
        Assert.Equal(ScreenDepth.Background, ResourceCanvas.Get()!.Depth);
    }

    [Fact]
    public void A_destroyed_building_takes_its_rubble_along()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        Finish(turret);
        turret.DamageBuilding();
        // Fetched before the move, so the same model is followed to the new position.
        SceneObject rubble = turret.GetUnit()!.DamagedModel!;
        turret.SetPosition(turret.GetPosition() + Vector3.UnitX);
        Assert.Equal(turret.GetPosition().X, rubble.Transform.Position.X);
    }

    [Fact]
    public void Ruins_remain_until_the_player_has_read_the_report_of_each_raid()
    {
        EnterBase();
        PlayerBuilding building = Buildings[0];
        // The second round shows that the repair after the first raid does not carry over to the
        // next.
        for (int raid = 1; raid <= 2; raid++)
        {
            PlayerBase.DamageBuildings([building.GetBuildingID()]);
            // Long enough for a repair that comes too early to show itself.
            Idle(10);
            Assert.True(building.IsDamaged(), $"Repaired before the report of raid {raid}");
            PlayerBase.RepairDamagedBuildings();
            RunUntil(() => !building.IsDamaged());
        }
    }

    /// <summary>
    /// Replaces the oil in CurrencyManager and hands the other amounts back as read. The player
    /// stored by the server is not touched; a test that needs both to agree also uses ChangePlayer.
    /// </summary>
    private static void SetOil(long amount)
    {
        long[] amounts = CurrencyManager.Instance.GetCurrencies();
        amounts[(int)FactionCurrency.Oil] = amount;
        CurrencyManager.Instance.SetCurrencies(amounts, CurrencySource.collect_resources);
    }

    [Fact]
    public void Amounts_held_back_for_another_request_cannot_be_spent()
    {
        EnterBase();
        long[] costs = new long[(int)FactionCurrency.NumTypes];
        // The costs equal the whole stock, so holding back a single unit is enough: of 500, only
        // 499 could be spent.
        costs[(int)FactionCurrency.Oil] = Oil;

        // Reserve returns the action that ends the hold; until it is called, the unit stays out of
        // reach.
        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Oil, 1);
        Assert.False(CurrencyManager.Instance.CanAffordCosts(costs));
        release();
        Assert.True(CurrencyManager.Instance.CanAffordCosts(costs));
    }
}
