/*
 * Drives headquarters upgrades through the running game and its server: paying, waiting for a busy
 * builder, ending early or late, and the celebration page that follows. Tests enter the base, mix
 * direct calls on the building with injected clicks, and let game time pass with Idle, Pass and
 * RunUntil from the base class. Amounts are compared only after WaitForServer, because a request
 * may still be under way before it. Where a level must have been stored, the test enters the base
 * a second time and reads it there.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Upgrading the headquarters as a player who clicks everything twice.</summary>
public sealed class HeadquartersTests : WholeGameTest
{
    /// <summary>
    /// The search runs at each use, so tests can go on using it after EnterBaseAgain. Single throws
    /// if there is no headquarters or more than one.
    /// </summary>
    private static PlayerBuilding Headquarters => Buildings.Single(static building => building.IsHQ());

    private static long Diamonds => CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

    [Fact]
    public void The_info_page_goes_on_describing_the_present_level_and_the_next_during_an_upgrade()
    {
        EnterBase();
        // Read once before and once during the upgrade, from a newly opened page each time, so the
        // comparison covers what the page builds when it opens.
        string[] before = ReadInfo();
        Headquarters.ConfirmUpgrade();
        Assert.True(Headquarters.IsUnderConstruction());
        Assert.Equal(before, ReadInfo());

        string[] ReadInfo()
        {
            BuildingInfoScreen.Show(Headquarters);
            Idle(.5);
            BuildingInfoScreen page = ScreenManager.Get().GetScreen<BuildingInfoScreen>(ScreenType.BuildingInfo)!;
            // The level text is left out, so it may change during the upgrade. The other texts
            // must match in content and in order.
            string[] texts = [.. page.Object.GetAllBelow<Text>().Where(text => text != page.Description!.LevelText).Select(static text => text.Value)];
            page.Close();
            Idle(.5);
            return texts;
        }
    }

    [Fact]
    public void An_impatient_player_reaches_level_4_despite_every_shortage()
    {
        EnterBase();
        ServerInterface.GiveAllItems();
        WaitForServer();
        // The turret occupies the builder, which is what makes the upgrade below run into the
        // BuilderBusy page.
        Place("BDef_MGTurret");

        // The builder is busy: the request waits and is paid once.
        long oil = Oil, diamonds = Diamonds;
        BuildingUpgradeScreen.ShowFor(Headquarters);
        Click("HQUpgrade/Popup/Panel/Offer/Offer/Upgrade");
        Click("BuilderBusy/Popup/Panel/Close");
        // The page was closed without a choice, so the same request is made a second time. With
        // the double clicks, Upgrade has now been pressed four times, yet the check below allows
        // one payment.
        Click("HQUpgrade/Popup/Panel/Offer/Offer/Upgrade");
        RunUntil(() => ScreenManager.Get().IsScreenOpen(ScreenType.BuilderBusy));
        // Two minutes end the turret's job. Nothing is clicked afterwards: the waiting upgrade has
        // to start by itself.
        Pass(TimeSpan.FromMinutes(2));
        RunUntil(Headquarters.IsUnderConstruction);
        CheckPaid(oil - 900, diamonds);

        // An item, then Diamonds for the rest, and the builder starts on a new building.
        BuilderBusyScreen.Prompt(Row("BBuild_OilProd01"), canAfford: true);
        // The headquarters now holds the builder, so the pump that was asked for in the line above
        // has to wait for the upgrade.
        Click("BuilderBusy/Popup/Panel/Buttons/SpeedUp");
        float left = Headquarters.GetConstructionTime();
        // One click instead of the default two, since a single item is to be used.
        Click("SpeedUp/Popup/Panel/Items/One", times: 1);
        // The remaining time is read again at each try and must fall by more than 290. With 1000
        // left, this waits for less than 710.
        RunUntil(() => Headquarters.GetConstructionTime() < left - 290);
        Click("SpeedUp/Popup/Panel/Close");
        // Read after the item has shortened the job and just before Finish is pressed, because
        // CheckPaid compares the Diamonds with exactly this price.
        int price = Headquarters.CalculateInstantCompleteCost();
        Click("BuilderBusy/Popup/Panel/Buttons/Finish");
        Click("BuildingContext/Frame/Buttons/Accept");
        PlayerBuilding pump = Buildings.Single(static building => building.GetData().m_FullName == "BBuild_OilProd01");
        RunUntil(() => pump.HasServerID);
        // Two jobs are paid by now: 900 Oil for the upgrade and 72 for the pump, so 972 in all,
        // while the Diamonds fall once by the price of finishing.
        CheckPaid(oil - 900 - 72, diamonds - price);
        Click("HQUpgrade/Finished/Continue");
        Finish(pump);

        // A round of Grow may only save up or build something else, so the loop asks for the level
        // itself and does not count rounds.
        while (BraskUtil.GetPlayerHQLevel() < 4)
            Grow();
        EnterBaseAgain();
        Assert.Equal(4, BraskUtil.GetPlayerHQLevel());
    }

    [Fact]
    public void A_job_that_ends_before_its_screen_has_loaded_frees_the_builder()
    {
        EnterBase();
        Place("BDef_MGTurret");
        BuilderBusyScreen.Prompt(Row("BBuild_OilProd01"), canAfford: true);
        // No frame is run between the prompt and this jump, so the turret's job is over before the
        // page has had time to load.
        Pass(TimeSpan.FromMinutes(5));
        // A pending construction shows that the pump has moved on to its placement without a
        // click.
        RunUntil(static () => Construction.ConstructionPending);
    }

    [Fact]
    public void A_job_that_ends_while_the_store_is_open_frees_the_builder()
    {
        EnterBase();
        Place("BDef_MGTurret");
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("base", StorePage.Support, CurrencyType.None);
        Pass(TimeSpan.FromMinutes(5));
        // The turret was finished while the store stayed open, so Build must lead straight to the
        // placement buttons, not to the BuilderBusy page.
        Click("Store/Page/Support/Offers/BBuild_OilProd/Build");
        Click("BuildingContext/Frame/Buttons/Accept");
        RunUntil(static () => Buildings.Exists(static building => building.GetData().m_FullName == "BBuild_OilProd01" && building.HasServerID));
    }

    [Fact]
    public void An_upgrade_that_reaches_the_server_late_still_completes()
    {
        EnterBase();
        Headquarters.ConfirmUpgrade();
        // The order matters: nine minutes go by first, and only then does the test wait for the
        // server, so the request is late.
        Pass(TimeSpan.FromMinutes(9));
        WaitForServer();
        Finish(Headquarters);
        EnterBaseAgain();
        Assert.Equal(2, BraskUtil.GetPlayerHQLevel());
    }

    /// <summary>An open page holds the celebration back, and the next upgrade can begin there, or even end.</summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(4, true)]
    [InlineData(.3, true)]
    public void The_celebration_shows_the_level_that_was_reached(double wait, bool isFinishedAtOnce)
    {
        LogIn();
        // The player is changed on the server, so he has to log in first, and the game has to
        // restart to load the new amounts.
        ChangePlayer(static player =>
        {
            player.Wallet.Change(FactionCurrency.Oil, 4000, "test");
            player.Wallet.Change(FactionCurrency.HardCurrency, 4000, "test");
            player.Played.Exp = 5000;
        });
        RestartGame();
        EnterBase();
        // With the highest possible level marked as claimed, no level-up popup comes between the
        // upgrade and its celebration.
        PlayerWallet.Get()!.SetLastLevelClaimed(int.MaxValue);
        // Has to come before ConfirmUpgrade, so that this first upgrade is completed without a
        // wait.
        Headquarters.SetInstantBuild();
        Headquarters.ConfirmUpgrade();
        RunUntil(Headquarters.IsCompleted);
        WaitForServer();
        BuildingUpgradeScreen.ShowFor(Headquarters);
        // The page for the next upgrade is open during this wait, while the celebration of level 2
        // is still due.
        Idle(wait);
        var page = ScreenManager.Get().GetScreen<HQUpgradeScreen>(ScreenType.HQUpgrade)!;

        page.ButtonUpgrade();
        if (isFinishedAtOnce)
            Headquarters.DoInstantCompletion();
        RunUntil(() => page.FinishedPage!.Object.ActiveInTree);

        // The building's data is already at level 3 through the second upgrade, but the page must
        // still celebrate level 2, the one that was completed first.
        Assert.Equal((3, "2"), (Headquarters.GetData().m_Level, page.FinishedPage!.UpgradeLevelText!.Value));
        BuildingData reached = BuildingDB.Get(NameId.Of("BBuild_HQ02"))!;
        AttributePanel health = page.FinishedPage.UnitAttributes!.Object.GetBelow<AttributePanel>()!;
        Assert.Equal(Game.Core.Util.FormatNumber(reached.m_HP, 0), health.ValueText!.Value);
        // Without the instant completion, level 3 is still being built and there is no second
        // celebration to wait for.
        if (!isFinishedAtOnce)
            return;
        page.Close();
        RunUntil(() => page.FinishedPage.UpgradeLevelText.Value == "3");
    }

    /// <summary>The page waits for the scaffold to come down, and until the store is closed.</summary>
    [Theory]
    [InlineData(.2, true)]
    [InlineData(4, true)]
    [InlineData(4, false)]
    public void The_celebration_comes_once_even_if_the_player_leaves_before_it(double wait, bool isForMap)
    {
        EnterBase();
        ServerInterface.GiveAllItems();
        WaitForServer();
        PlayerWallet.Get()!.SetLastLevelClaimed(int.MaxValue);
        Headquarters.SetInstantBuild();
        Headquarters.ConfirmUpgrade();
        RunUntil(Headquarters.IsCompleted);
        // Opened as soon as the upgrade is completed, so that the store is in front before the
        // celebration can appear.
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("test");
        Idle(wait);
        if (isForMap)
        {
            Enter(GameMode.WorldMap);
            Idle(4);
            // The map must not show the celebration. It stays due until the player is back in the
            // base.
            Assert.False(IsCelebrating());
            Enter(GameMode.Base);
        }
        else
        {
            EnterBaseAgain();
        }

        RunPastLevelUpsUntil(IsCelebrating);
        ScreenManager.Get().CloseScreen(ScreenType.HQUpgrade);
        Idle(4);
        Assert.False(IsCelebrating());
        // Closing the page must settle the matter for good: neither four more seconds nor a new
        // entry may bring it back.
        EnterBaseAgain();
        Idle(4);
        Assert.False(IsCelebrating());

        // Comparing with true makes a page that is not open count as not celebrating, since the
        // chain then yields null.
        static bool IsCelebrating() =>
            ScreenManager.Get().GetScreen<HQUpgradeScreen>(ScreenType.HQUpgrade)?.FinishedPage!.Object.ActiveInTree == true;

        void Enter(GameMode mode)
        {
            GameFlowManager.SetGameMode(mode);
            // Both are awaited, so that the seconds counted afterwards lie wholly in the new mode.
            RunUntil(() => GameFlowManager.GetMode() == mode && !GameFlowManager.IsChangingModes());
        }
    }

    [Theory]
    [InlineData(Faction.Brask)]
    [InlineData(Faction.Skarn)]
    public void The_offer_shows_every_building_that_the_shop_will_open(Faction side)
    {
        EnterBase();
        PlayerWallet.Get()!.SetPlayerFaction(side);
        BuildingUpgradeScreen.ShowFor(Headquarters);
        Idle();
        var screen = ScreenManager.Get().GetScreen<HQUpgradeScreen>(ScreenType.HQUpgrade)!;
        UnlockedBuildings list = screen.OfferPage!.UnlockedBuildings!;
        // Covers each step from 1 to 2 up to the last one, which ends at MAX_HQ.
        for (int level = 1; level < BuildingRestriction.MAX_HQ; level++)
        {
            list.Show(level, level + 1);
            Host.Step(1 / 30.0);
            Host.Step(1 / 30.0);
            UnlockedBuilding[] entries = [.. list.Object.GetAllBelow<UnlockedBuilding>().Where(static entry => entry.Object.ActiveInTree)];

            // Both sides are sorted as text, such as "Name x2", so the order on the page is free,
            // but a missing, extra or miscounted entry fails.
            Assert.Equal(FindNewOffers(side, level + 1), entries.Select(static entry => $"{entry.NameText!.Value} {entry.CountText!.Value}").Order());
            Rect area = ((RectTransform)list.Transform).ScreenRect;
            Assert.All(entries, entry => Assert.True(area.Contains(((RectTransform)entry.Transform).ScreenRect.Center)));
        }

        BuildingData first = Headquarters.GetData();
        // Filled directly, without an upgrade, so that the texts of this page are checked for
        // their fit as well.
        screen.FinishedPage!.Show(first, first.GetNextLevelData()!, isReached: true);
        AssertTextsFit(screen);
    }

    /// <summary>What can be bought at a headquarters level beyond what could be bought at the one before.</summary>
    private static IEnumerable<string> FindNewOffers(Faction side, int level) =>
        from row in DBManager.Tables.Buildings.GetValues()
        where row is { m_Level: 1, m_Hidden: false, m_Class: BuildingClass.Defense or BuildingClass.Support } && row.m_Faction == side
        let gain = CountAllowed(row, level) - CountAllowed(row, level - 1)
        where gain > 0
        let text = $"{row.GetTextName()} x{gain}"
        orderby text
        select text;

    /// <summary>
    /// Below the required level nothing is allowed, whatever the limit table says. With a
    /// requirement of 3 and a limit of 2 at levels 3 and 4, the counts for levels 2, 3 and 4 are 0,
    /// 2 and 2, so level 3 offers "x2" and level 4 nothing new.
    /// </summary>
    private static int CountAllowed(BuildingData row, int level) =>
        row.m_HQUnlockReq <= level ? BuildingRestrictionDB.Instance.GetLimit(row.m_Name, level) : 0;

    private static BuildingData Row(string fullName) => DBManager.Tables.Buildings.Get(NameId.Of(fullName))!;

    /// <summary>Checks that client and server agree on the amounts.</summary>
    private void CheckPaid(long oil, long diamonds)
    {
        WaitForServer();
        Assert.Equal((oil, diamonds), (Oil, Diamonds));
    }

    /// <summary>Half a day later: collects production and starts the next construction.</summary>
    private void Grow()
    {
        // Construction waits while a popup is open, so the player's new levels count as celebrated.
        PlayerWallet.Get()!.SetLastLevelClaimed(int.MaxValue);
        Pass(TimeSpan.FromHours(10));
        Host.Step(1 / 30.0);
        foreach (PlayerBuilding producer in Buildings.Where(static building => building.IsProducer()))
            producer.CollectProduction(force: true);
        // The headquarters comes first: if it could be upgraded but the Oil is short, the round
        // ends and nothing else is bought. Otherwise the first affordable new building is placed,
        // and failing that, the first affordable upgrade is made, so a round does one job at most.
        if (PlayerBaseConstructionManager.CanUpgrade(Headquarters))
        {
            if (!CanPay(DBManager.Tables.GetNextLevelData(Headquarters.GetData())!))
                return;
            Upgrade(Headquarters);
            Click("HQUpgrade/Finished/Continue");
        }
        else if (DBManager.Tables.Buildings.GetValues()
            .FirstOrDefault(static row => row is { m_Level: 1, m_Hidden: false, m_BuildTime: > 0, m_Faction: Faction.Brask }
                && PlayerBaseConstructionManager.CanConstructBuilding(row.m_ID) && CanPay(row)) is { } next)
        {
            Finish(Place(next.m_Name));
        }
        else if (Buildings.Find(static building => building.GetData().m_BuildTime > 0
            && PlayerBaseConstructionManager.CanUpgrade(building) && CanPay(DBManager.Tables.GetNextLevelData(building.GetData())!)) is { } old)
        {
            Upgrade(old);
        }
    }

    /// <summary>
    /// Compares Oil alone. Having exactly the cost is enough.
    /// </summary>
    private static bool CanPay(BuildingData row) => Oil >= row.m_CostResourceOil;

    private void Upgrade(PlayerBuilding building)
    {
        building.ConfirmUpgrade();
        WaitForServer();
        Finish(building);
    }

    /// <summary>
    /// Presses a button as a player would, by pointer at its centre. It waits until the button
    /// exists, runs, is usable and is not covered, and passes level-up popups on the way.
    /// </summary>
    private void Click(string path, int times = 2)
    {
        Button? button = null;
        // The lambda stores what it finds at each try, so the button used below is the one that
        // met all conditions. A missing object gives null, which does not match.
        RunPastLevelUpsUntil(() => (button = World.Find(path)?.Get<Button>()) is { IsRunning: true, IsUsable: true, IsUncovered: true });
        Idle();
        // The centre is read after Idle, so that a panel that was still moving has had time to
        // settle.
        Vector2 middle = button!.Rect.ScreenRect.Center;
        for (int i = 0; i < times; i++)
            Input.Inject.Click(middle);
        // Injected clicks are worked off over several frames, so the test runs on until none is
        // left.
        RunUntil(static () => !Input.Inject.IsBusy);
        Host.Step(1 / 30.0);
    }
}
