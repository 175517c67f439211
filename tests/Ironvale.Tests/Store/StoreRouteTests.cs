/*
 * Walks the ways into the store and out again, and checks which page is on top afterwards, whether
 * the resource bars lie at the right depth and whether the base can be used again. The tests call
 * the handlers of buttons or press them by path, with short idles in between so that pages can
 * open and close. OpenStoreFromRoom, EnterBaseWithLittleOil and GoToStoreFrom set up the shortages
 * that send a player to the store. IsBaseBack is the common check for a clean return.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class StoreRouteTests : WholeGameTest
{
    /// <summary>
    /// Looked for by name besides counting the stack, so that one left open next to the store is
    /// noticed.
    /// </summary>
    private static readonly ScreenType[] s_BuilderPopups = [ScreenType.SpeedUp, ScreenType.BuilderBusy];

    private static ScreenManager Screens => ScreenManager.Get();

    private static ResourceCanvas Bars => ResourceCanvas.Get()!;

    [Fact]
    public void The_store_replaces_any_menu_that_leads_to_it_and_gives_the_base_back()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret"), headquarters = Buildings.First(static building => building.IsHQ());
        // The turret must be finished first, so that the builder is free for the headquarters.
        // That upgrade then keeps running and gives the speed-up and builder routes something to
        // work on.
        turret.DoInstantCompletion();
        RunPastLevelUpsUntil(static () => !GameClientRPC.Instance!.IsBusy && !Game.UI.Util.IsAnyMenuOpenOrQueued());
        headquarters.ConfirmUpgrade();
        // The last step of several routes: the way to the store that a lack of diamonds offers.
        Action buyDiamonds = static () => NeedCurrencyScreen.HandleStoreButton(CurrencyType.HardCurrency);
        (string Name, Action[] Steps)[] routes =
        [
            ("plain", [Bars.ButtonOpenStore]),
            ("crates", [NonCombatHud.ShowCargoMenu, buyDiamonds]),
            ("building", [() => BuildingInfoScreen.Show(turret), Bars.ButtonOpenStore]),
            ("card", [NonCombatHud.ButtonUnitCollection, ShowCard, Bars.ButtonOpenStore]),
            ("speed-up", [() => SpeedUpPopUp.Show(headquarters), buyDiamonds]),
            ("speed-up in the store", [NonCombatHud.ButtonStore, StoreScreen.ButtonSpeedUp, buyDiamonds]),
            ("builder", [() => BuilderBusyScreen.Prompt(turret, true), static () => World.First<BuilderBusyScreen>()!.ButtonSpeedUp(), buyDiamonds]),
        ];

        List<string> faults = [];
        // The routes share one session, so each starts from what the one before left behind.
        // Faults are collected by name rather than asserted at once, so a single run shows all the
        // broken routes.
        foreach ((string name, Action[] steps) in routes)
        {
            foreach (Action step in steps)
            {
                step();
                Idle(.5);
            }

            // In front of the base there may be just the store: one page on the stack, no builder
            // popup and no base buttons. The bars must have moved up to SubTop to be usable there.
            bool isAlone = Screens.GetStackCount() == 1 && !s_BuilderPopups.Any(Screens.IsScreenOpen) && !NonCombatHud.Get()!.IsOpen();
            if (!isAlone || Bars.Depth != ScreenDepth.SubTop)
                faults.Add($"{name}: store");
            Screens.CloseScreen(ScreenType.Store);
            Idle(.5);
            if (!IsBaseBack())
                faults.Add($"{name}: base");
        }

        Assert.Empty(faults);

        static void ShowCard() =>
            Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(PlayerWallet.Get()!.GetCurrentRosterUnits().First());
    }

    [Fact]
    public void The_unit_room_keeps_its_bars_after_the_store_and_makes_way_for_a_bought_crate()
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 5000);
        Screens.OpenScreen(ScreenType.UnitCollectionRoom);
        Idle(.5);
        Screens.OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)!.ButtonStore();
        Idle(.5);
        Screens.CloseScreen(ScreenType.Store);
        Idle(.5);
        // The room does without an Oil bar, so one seen here would be left over from the store.
        Assert.Null(Bars.GetVisibleBar(CurrencyType.Oil));

        Bars.ButtonOpenStore();
        Idle(.5);
        var offer = Screens.OpenScreen<CargoInfoScreen>(ScreenType.CargoInfo)!;
        offer.Initialize(StoreDataDB.Get("Crate_Silver")!);
        Idle(.5);

        offer.ButtonPurchase();
        Idle(.5);
        // The room has a camera of its own; the crate can be seen only if that one has given way.
        Assert.Same(CargoManager.Instance!.CargoDropSequence!.Camera, TopDownCameraManager.GetCamera());

        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle(.5);
        Screens.CloseScreen(ScreenType.Store);
        Idle(.5);
        Assert.True(IsBaseBack());
    }

    /// <summary>The room isn't on the screen stack. The store either lies above it or leads back to it.</summary>
    [Fact]
    public void The_unit_room_makes_way_for_a_building_and_for_the_locker()
    {
        EnterBase();
        // With all Credits set aside, the level below can't be paid and the shortage page appears.
        // This lasts for the rest of the test.
        CurrencyManager.Instance.Reserve(CurrencyType.Unit, CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit));
        OpenStoreFromRoom(isLevelTooExpensive: true);
        FindBuilding().OnInfoButtonClicked();
        Idle(.5);
        Screens.GetScreen<BuildingPurchaseScreen>(ScreenType.BuildingPurchase)!.ButtonPurchase();
        Idle(.5);
        // Compared as a pair, so that a failure shows both values.
        Assert.Equal((true, true), (Construction.ConstructionPending, IsBaseBack()));
        // Otherwise the pending building would still be there when the locker is tried.
        Construction.CancelConstruction();

        // Both ways from the room are tried, since one passes through the upgrade shortage and the
        // other through the resupply page.
        foreach (bool isLevelTooExpensive in (bool[])[true, false])
        {
            OpenStoreFromRoom(isLevelTooExpensive);
            // The locker's offer may be on a page of the store that isn't shown, hence the search
            // among inactive objects.
            World.Find("Store")!.GetAllBelow<StoreItem3Gacha>(inactive: true).First().OnPurchaseButtonClicked();
            Idle(.5);
            Assert.Equal($"{ScreenType.BuyoutGacha}", Screens.GetDebugStackString());
            Screens.CloseScreen(ScreenType.BuyoutGacha);
            Idle(.5);
            Assert.True(IsBaseBack());
        }

        // Occupies the builder, so that the purchase below is met by the busy page instead of
        // going straight to placing.
        Place("BDef_MGTurret");
        OpenStoreFromRoom(isLevelTooExpensive: false);
        FindBuilding().OnPurchaseButtonClicked();
        Idle(.5);
        Assert.True(Screens.IsScreenOpen(ScreenType.BuilderBusy));
        // Long enough for the turret to be finished. The purchase must then go on by itself,
        // without another press.
        Pass(TimeSpan.FromMinutes(5));
        RunUntil(static () => Construction.ConstructionPending, seconds: 20);
        Assert.True(IsBaseBack());
    }

    /// <summary>
    /// The two rows differ in the kind of offer and in the way to the store: a pack reached from
    /// the card grid, and a crate reached from a card whose level can't be paid.
    /// </summary>
    [Theory]
    [InlineData("Pack_Welcome", false)]
    [InlineData("Crate_Silver", true)]
    public void What_is_bought_on_the_way_from_a_card_opens_in_front_of_the_store_which_leads_back_to_the_card(string offer, bool isLevelTooExpensive)
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 5000);
        NonCombatHud.ButtonUnitCollection();
        Idle(.5);
        if (isLevelTooExpensive)
        {
            IRosterItem card = PlayerWallet.Get()!.GetCurrentRosterUnits().First();
            CurrencyManager.Instance.Reserve(CurrencyType.Unit, CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit));
            Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(card);
            Idle(.5);
            Screens.GetScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Panel!.ClickUpgrade();
            Idle(.5);
            Screens.GetScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)!.ButtonStore();
        }
        else
        {
            Screens.OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)!.ButtonStore();
        }

        Idle(.5);
        // Turns to the page that sells the offer, as its item must exist to be clicked. The
        // category in the store data has to be the name of a StorePage, or Enum.Parse throws.
        Screens.GetScreen<StoreScreen>(ScreenType.Store)!.Initialize(
            "test", Enum.Parse<StorePage>(StoreDataDB.Get(offer)!.m_Category), CurrencyType.None);
        World.All<StoreItem3Standard>().Single(item => item.GetStoreData()!.m_ID == offer).OnInfoButtonClicked();
        Idle(.5);
        // Just one of these popups opens, depending on the offer, and the other call is skipped on
        // null. If neither opened, nothing would be bought and the next assertion would fail.
        World.First<CargoInfoScreen>()?.ButtonPurchase();
        World.First<BundleInfoPopup>()?.ButtonPurchase();
        Idle(1);

        Assert.True(CargoManager.IsCargoSequenceActive);
        // The pages stay on the stack during the reveal but must not be drawn over the crate. The
        // stack's text holds one ScreenType per line, which is why it can be parsed back.
        Assert.All(
            Screens.GetDebugStackString().Split('\n'),
            static page => Assert.False(Screens.GetScreen(Enum.Parse<ScreenType>(page))!.GetCanvas().Enabled, page));

        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);

        // The second half of a double click on the crate's last button, which has just faded out.
        Idle(.15);
        // Aims at a purchase button that lies under the spot. If the click got through, another
        // page would be on top of the store in the next check.
        Input.Inject.Click(World.All<StoreItem3Standard>().First(static item => item.Object.ActiveInTree).GetPurchaseButtonRect().ScreenRect.Center);
        Idle(.5);
        Assert.Equal(ScreenType.Store, Screens.GetTopScreen()?.Type);
        Screens.CloseScreen(ScreenType.Store);
        Idle(.5);
        Assert.Equal(isLevelTooExpensive ? ScreenType.UnitInfoScreen : ScreenType.UnitCollectionGrid, Screens.GetTopScreen()?.Type);
    }

    [Fact]
    public void The_store_leads_back_to_the_card_whose_level_was_too_expensive()
    {
        EnterBase();
        // Cards are there and Credits are not, so the level fails for want of money alone.
        Give("Troop_Deckhand", 10);
        Give(nameof(CurrencyType.Unit), 0);
        Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(PlayerWallet.Get()!.GetRosterItemByName("Troop_Deckhand")!);
        Idle(.5);
        Screens.GetScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Panel!.ClickUpgrade();
        Idle(.5);
        Screens.GetScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)!.ButtonStore();
        Idle(.5);
        Screens.CloseScreen(ScreenType.Store);
        Idle(1);

        var popup = Assert.IsType<UnitInfoScreen>(Screens.GetTopScreen());
        // The card has to be usable after the return, not just visible.
        Assert.True(popup.Panel!.LevelUpButton!.Active);
    }

    [Theory]
    [InlineData("BBuild_HQ", false)]
    [InlineData("BBuild_OilStor", false)]
    [InlineData("BBuild_OilStor", true)]
    public void The_store_leads_back_to_the_upgrade_that_lacked_Oil(string name, bool isBuilderBusy)
    {
        EnterBaseWithLittleOil(name);
        // The turret keeps the builder busy, which leads GoToStoreFrom through the other shortage
        // page.
        if (isBuilderBusy)
            Place("BDef_MGTurret");
        PlayerBuilding building = GoToStoreFrom(name);
        Screen page = Screens.GetScreen(building.IsHQ() ? ScreenType.HQUpgrade : ScreenType.BuildingUpgrade)!;
        Assert.False(page.GetCanvas().Enabled, "It would be seen until the store has loaded");
        // Opens and closes a building's page inside the store first, to show that such a detour
        // doesn't lose the way back to the upgrade.
        Screens.GetScreen<StoreScreen>(ScreenType.Store)!.Initialize("test", StorePage.Support, CurrencyType.None);
        FindBuilding().OnInfoButtonClicked();
        Idle(.5);
        Screens.CloseScreen(ScreenType.BuildingPurchase);
        // Bought directly, because the way back is under test here and not the purchase button.
        ServerInterface.PurchaseStoreItem(StoreDataDB.Get("Res_Oil3")!);
        WaitForServer();
        Screens.CloseScreen(ScreenType.Store);
        Idle(.5);

        Assert.Equal((1, ScreenDepth.SubTop), (Screens.GetStackCount(), Bars.Depth));
        UpgradeOffer offer = Screens.GetTopScreen()!.Object.GetBelow<UpgradeOffer>()!;
        // The usual text colour means that the price is now covered: the page has to take note of
        // Oil that was bought while it was hidden.
        Assert.Equal(Skin.Inks.Text, offer.Costs!.OilCostText!.Color);
        // The picture of the building must be there again after the page was hidden.
        Assert.NotNull(Screens.GetTopScreen()!.Object.GetBelow<BuildingView>()!.Area!.SourceTexture);
        Do($"{Screens.GetTopScreen()!.Type}/Popup/Panel/Offer/Offer/Upgrade");
        // The turret has to be finished before the upgrade can begin.
        if (isBuilderBusy)
            Pass(TimeSpan.FromMinutes(5));
        RunUntil(building.IsUnderConstruction);
        Assert.Equal(0, Screens.GetStackCount());
    }

    /// <summary>
    /// Covers the purchase straight from the store's list and the one through the building's own
    /// page, which has to close as well.
    /// </summary>
    [Theory]
    [InlineData("BBuild_HQ", false)]
    [InlineData("BBuild_HQ", true)]
    [InlineData("BBuild_OilStor", false)]
    public void A_building_bought_on_the_way_from_an_upgrade_can_be_placed(string name, bool isFromInfoPage)
    {
        EnterBaseWithLittleOil(name);
        GoToStoreFrom(name);
        if (isFromInfoPage)
        {
            FindBuilding().OnInfoButtonClicked();
            Idle(.5);
            Screens.GetScreen<BuildingPurchaseScreen>(ScreenType.BuildingPurchase)!.ButtonPurchase();
        }
        else
        {
            FindBuilding().OnPurchaseButtonClicked();
        }

        Idle(2);
        Assert.Equal((true, true, 0), (Construction.ConstructionPending, IsBaseBack(), Screens.GetStackCount()));
        // Kept before the button is pressed, as the selection may be gone afterwards.
        PlayerBuilding building = PlayerBaseMoveManager.Instance!.SelectedBuilding!;
        Do("BuildingContext/Frame/Buttons/Accept");
        // An ID from the server shows that the building was accepted there and not merely placed
        // on the screen.
        Assert.Equal((true, true), (building.HasServerID, building.IsUnderConstruction()));
    }

    [Fact]
    public void A_headquarters_finished_from_the_store_adds_Intel_to_the_counters_there()
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 100_000);
        // Changed on the server, so the base must be entered again before the game knows of it.
        // The work starts now, which leaves time to be bought off with diamonds.
        ChangePlayer(player =>
        {
            Building headquarters = player.Played.Buildings.Values.Single(static building => building.Type.StartsWith("BBuild_HQ", StringComparison.Ordinal));
            (headquarters.Type, headquarters.WorkStarted) = ("BBuild_HQ09", Server.Clock.Now);
        });
        EnterBaseAgain();
        NonCombatHud.ButtonStore();
        Idle(.5);
        StoreScreen.ButtonSpeedUp();
        Idle(.5);

        Screens.GetScreen<SpeedUpPopUp>(ScreenType.SpeedUp)!.SpeedUpWithGems();
        Idle(.5);

        CurrencyType[] shown = [.. Bars.RowOne!.Object.GetAllBelow<ResourceBar>().Select(static bar => bar.Type)];
        // The order counts too: the counter has to appear in its proper place, without the store
        // being reopened.
        Assert.Equal([CurrencyType.HardCurrency, CurrencyType.Unit, CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Gold], shown);
    }

    [Fact]
    public void The_way_to_the_Pennants_is_not_covered_by_the_offer_that_lacks_them()
    {
        EnterBase();
        StoreScreen.ShowEventStore("test");
        Idle(.5);
        var offer = Screens.OpenScreen<BundleInfoPopup>(ScreenType.BundleInfo)!;
        // Takes the first offer that costs Pennants, whichever it is. The store data must contain
        // one, or this fails on null.
        offer.Populate(StoreDataDB.GetValues().Find(static offer => offer.CostPersistentEventCurrency > 0)!.m_ID);
        offer.ButtonPurchase();
        Idle(.5);
        Screens.GetScreen<NeedCurrencyScreen>(ScreenType.NeedCurrency)!.ButtonStore();
        Idle(.5);

        // Neither the offer nor the question may remain on the stack above or below the store.
        Assert.Equal($"{ScreenType.Store}", Screens.GetDebugStackString());
    }

    [Fact]
    public void Only_what_the_store_sells_leads_there()
    {
        EnterBase();
        CurrencyType[] sold = [CurrencyType.Gold, CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Unit, CurrencyType.PersistentEventCurrency];
        Assert.False(Bars.StoreButton!.Active);
        // Goes through the numbers from 0 up to but not including Last. A currency added to the
        // enum is therefore tested as well, and is expected to have no store button unless it is
        // listed in sold.
        foreach (CurrencyType type in Enumerable.Range(0, (int)CurrencyType.Last).Cast<CurrencyType>())
        {
            var popup = Screens.OpenScreen<NeedCurrencyScreen>(ScreenType.NeedCurrency)!;
            popup.Initialize(type, long.MaxValue);
            // The type stands on both sides only so that a failure names the currency.
            Assert.Equal((type, sold.Contains(type)), (type, popup.StoreButton!.Active));
        }
    }

    /// <summary>
    /// The locker is open beneath the question, so the rows also show that the page the player is
    /// sent to ends up above it.
    /// </summary>
    [Theory]
    [InlineData(CurrencyType.HardCurrency, ScreenType.Achievements)]
    [InlineData(CurrencyType.Oil, ScreenType.Store)]
    [InlineData(CurrencyType.PersistentEventCurrency, ScreenType.Store)]
    [InlineData(CurrencyType.EventCurrency01, ScreenType.EventHub)]
    public void A_missing_currency_leads_to_where_it_comes_from(CurrencyType missing, ScreenType page)
    {
        EnterBase();
        Screens.OpenScreen(ScreenType.BuyoutGacha);
        Idle(.5);
        NeedCurrencyScreen.Prompt(missing, long.MaxValue);
        Idle(.5);
        var popup = Screens.GetScreen<NeedCurrencyScreen>(ScreenType.NeedCurrency)!;
        // The popup offers one of two buttons: Store if the store sells the currency, otherwise
        // Way, which leads to another source.
        Do($"NeedCurrency/Popup/Panel/Buttons/{(popup.StoreButton!.Active ? "Store" : "Way")}");
        Idle(.5);

        Assert.Equal(page, Screens.GetTopScreen()?.Type);
    }

    /// <summary>
    /// Goes from a card in the unit room to the store, either through a level that can't be paid or
    /// through the resupply page. For the first, the caller must have taken the Credits away
    /// beforehand, or the shortage page isn't there to be pressed.
    /// </summary>
    private void OpenStoreFromRoom(bool isLevelTooExpensive)
    {
        IRosterItem card = PlayerWallet.Get()!.GetCurrentRosterUnits().First();
        // Plenty of cards, so that a level can fail only for lack of Credits.
        card.AddCards(100, "");
        Screens.OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)!.SelectUnit(card);
        Idle(.5);
        if (isLevelTooExpensive)
        {
            UnitCollection.GetIfOpen()!.OnUpgradeClicked();
            Idle(.5);
            Screens.GetScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)!.ButtonStore();
        }
        else
        {
            Screens.OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)!.ButtonStore();
        }

        Idle(.5);
    }

    /// <param name="name">The building to upgrade. All others need a better headquarters first.</param>
    private void EnterBaseWithLittleOil(string name)
    {
        // The headquarters is upgraded from its first level; for any other building it is raised
        // to the second.
        string headquarters = name == "BBuild_HQ" ? "BBuild_HQ01" : "BBuild_HQ02";
        LogIn();
        // Done between logging in and the restart: the player must exist on the server, and the
        // game has to load the changed state afresh.
        ChangePlayer(player =>
        {
            player.Played.Buildings.Values.Single(static building => building.Type == "BBuild_HQ01").Type = headquarters;
            // Change takes a difference, not a new balance: with 500 in the wallet it is given
            // -210, which leaves 290.
            player.Wallet.Change(FactionCurrency.Oil, 290 - player.Wallet[FactionCurrency.Oil], "test");
            player.Wallet.Change(FactionCurrency.HardCurrency, 1000, "test");
        });
        RestartGame();
        EnterBase();
    }

    /// <summary>
    /// Tries an upgrade that can't be paid and follows the shortage page to the store. There must
    /// be exactly one building of that name, and too little Oil, as EnterBaseWithLittleOil
    /// arranges. The building is returned so that the caller can watch its upgrade.
    /// </summary>
    private PlayerBuilding GoToStoreFrom(string name)
    {
        PlayerBuilding building = Buildings.Single(building => building.GetData().m_Name == name);
        BuildingUpgradeScreen.ShowFor(building);
        Idle(.5);
        Do($"{Screens.GetTopScreen()!.Type}/Popup/Panel/Offer/Offer/Upgrade");
        // A busy builder brings up a different page, which has its own path to the store button.
        ScreenType shortage = PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway()
            ? ScreenType.CantAfforBuildingBusyBuilder
            : ScreenType.CantAffordBuildingPurchase;
        Do($"{shortage}/Popup/Panel/Buttons/Store");
        return building;
    }

    /// <summary>
    /// Searches the hidden pages of the store too, and skips buildings that can't be bought at
    /// present.
    /// </summary>
    private static StoreItem3Building FindBuilding() =>
        World.Find("Store")!.GetAllBelow<StoreItem3Building>(inactive: true).First(static item => item.IsPurchasable());

    /// <summary>
    /// The base buttons and the bars must be open, and the bars must lie at Background again
    /// instead of the SubTop they have in the store. Bars that are still time-warped count as not
    /// back.
    /// </summary>
    private static bool IsBaseBack() => NonCombatHud.Get()!.IsOpen() && Bars.IsOpen() && Bars.Depth == ScreenDepth.Background && !Bars.IsTimeWarped();
}
