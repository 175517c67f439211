/*
 * Drives the world map, the activity log, raid reports and the leaderboards against a running
 * server, and compares what the game shows with what the server has booked. Tests enter the base
 * first, change the player on the server with ChangePlayer where needed, and then load a mode with
 * Enter so that the game takes the change in. Several tests switch GameClientRPC off and on again
 * to hold an answer back until the player has done something else. The raid tests share
 * SufferRaid, whose 9000 Metal and loss of 120 explain the 8880 they look for.
 */
using Ironvale.Game.UI;
using Ironvale.Server;
using State = Ironvale.Game.WorldArea.State;

namespace Ironvale.Tests;

/// <summary>The world map with its log and the leaderboards, against the real server.</summary>
public sealed class WorldMapTests : WholeGameTest
{
    /// <summary>
    /// Area IDs: the first camp, and a piece of scenery that is unlocked together with area 6.
    /// </summary>
    private const int FIRST_CAMP = 1000, SCENERY_OF_6 = 2004;

    protected override Rules.ISheetSource Sheets => new OtherBase(
        base.Sheets, ("BBuild_HQ04", 3, -17), ("BBuild_MetalStor04", 12, -9), ("BBuild_Radar03", 3, -6));

    private static WorldMapManager Map => WorldMapManager.Get()!;

    private static CurrencyManager Wallet => CurrencyManager.Instance;

    private static Screen Menu => ScreenManager.Get().GetScreen(ScreenType.WorldMapContextMenu)!;

    [Fact]
    public void Areas_are_bought_and_invaders_replaced_as_the_server_books_it()
    {
        EnterBase();
        // The areas are added on the server while the player is in the base, so the map that loads
        // next shows them as invaded.
        ChangePlayer(static player => player.Played.Areas.UnionWith([2, 3]));
        Enter(GameMode.WorldMap);
        // The states belong to the IDs below in the same order: 2 and 3 are invaded, 6 can be
        // bought, 8 comes after that, and 10 is still hidden.
        Assert.Equal(
            [State.HQ, State.Invasion, State.Invasion, State.Unlockable, State.NextUnlockable, State.Hidden, State.Campaign, State.Unlocked],
            ((int[])[1, 2, 3, 6, 8, 10, FIRST_CAMP, 2000]).Select(static id => Map.GetArea(id)!.GetState()));
        // The starting point for the later counts: 1 after the purchase of area 4, and 2 at the
        // end, also after a trip to the base.
        Assert.Equal(0, Map.GetBaseCount());

        // Scenery selects the area that opens it, and a tap elsewhere only deselects.
        Tap(Map.GetArea(SCENERY_OF_6)!.GetPosition());
        Assert.Same(Map.GetArea(6), Map.SelectedArea);
        Assert.True(Map.SelectArea(Map.GetArea(2)!));
        Assert.Null(Map.SelectedArea);

        foreach (int shown in (int[])[1, 8])
        {
            Select(shown);
            AssertTextsFit(Menu);
            Map.Deselect();
        }

        Select(4);
        AssertTextsFit(Menu);
        // Worked out before the purchase, because the amount has changed once the server has
        // answered.
        long left = Wallet.GetAmountOf(CurrencyType.Metal) - Map.GetArea(4)!.Data.m_AreaUnlockCost;
        Do("ForSale/Unlock");
        Assert.Equal((left, 1), (Wallet.GetAmountOf(CurrencyType.Metal), Map.GetBaseCount()));
        Select(4);
        AssertTextsFit(Menu);
        Map.Deselect();

        Select(6);
        // Metal no longer covers area 6, so the shortage is paid in diamonds. With 300 Metal left
        // and a price of 1000, 700 Metal are exchanged, and the store ends at exactly 0.
        long diamonds = Wallet.GetAmountOf(CurrencyType.HardCurrency)
            - BraskUtil.ExchangeToHardCurrency(CurrencyType.Metal, Map.GetArea(6)!.Data.m_AreaUnlockCost - (int)left);
        Do("ForSale/Unlock");
        Idle();
        // The first click only opened this popup; the purchase happens here.
        Do("CantAffordMapNodeUnlock/Popup/Panel/Buttons/Buy");
        Assert.Equal((0, diamonds), (Wallet.GetAmountOf(CurrencyType.Metal), Wallet.GetAmountOf(CurrencyType.HardCurrency)));
        // Buying area 6 has also opened the scenery that belongs to it.
        Assert.Equal(State.Unlocked, Map.GetArea(SCENERY_OF_6)!.GetState());

        WorldMapBattleNode invader = Assert.IsAssignableFrom<WorldMapBattleNode>(Map.GetArea(2)!.Node.Item);
        // The log offers a rematch as long as the opponent still holds the area; the same question
        // is asked again after the replacement and must then be denied.
        Assert.True(OffersRematch(invader));
        Select(2);
        AssertTextsFit(Menu);
        // One price is taken off, although the button is clicked twice below.
        long credits = Wallet.GetAmountOf(CurrencyType.Unit) - Map.GetNewOpponentCost();
        Do("Battle/Skip");

        // The second click of a slow double click: the next opponent's panel has opened under the pointer.
        Do("Battle/Skip");
        Assert.NotSame(invader, Assert.IsAssignableFrom<WorldMapBattleNode>(Map.GetArea(2)!.Node.Item));
        Assert.Equal((credits, 2), (Wallet.GetAmountOf(CurrencyType.Unit), Map.GetBaseCount()));
        Assert.False(OffersRematch(invader));

        // Leaving and returning builds the map anew, so the count and the purchased area have to
        // come from what was saved.
        Enter(GameMode.Base);
        Assert.Equal(2, WorldMapManager.GetWorldMapPersistantData().WorldMapSpawnedNodes);
        Enter(GameMode.WorldMap);
        Assert.Equal((2, State.Unlocked), (Map.GetBaseCount(), Map.GetArea(6)!.GetState()));
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void The_map_opens_with_the_next_camp_and_the_base_in_sight()
    {
        EnterBase();
        // The camps are taken in turn. Each round ends by adding the camp's key, which makes the
        // following camp the next one.
        foreach (PveMapData camp in PveMapDB.GetValues().Where(static map => map.m_Type == PveMapType.Campaign && map.m_Faction == Faction.Skarn))
        {
            // The radar is set to the level that the camp's area asks for, but at least 1: level 0
            // becomes BBuild_Radar01, and 3 becomes BBuild_Radar03.
            int radar = Math.Max(1, MapNodeDB.Get(camp.m_NodeID)!.m_AreaRadarLvl);
            // Single demands exactly one radar among the player's buildings and throws otherwise.
            ChangePlayer(player =>
                player.Played.Buildings.Values.Single(
                    static building => building.Type.StartsWith("BBuild_Radar", StringComparison.Ordinal)).Type = $"BBuild_Radar{radar:00}");
            // From the second round on, the game is already in map mode, so only a different
            // manager object proves that the map has loaded again.
            WorldMapManager? left = WorldMapManager.Get();
            GameFlowManager.SetGameMode(GameMode.WorldMap);
            RunUntil(() => WorldMapManager.Get() is { } map && map != left && !GameFlowManager.IsChangingModes());
            SkipConversation();
            Idle(4);

            // Gathers the names of the markers that are covered, so a failure tells which ones
            // are. Neither the camp's nor the base's may be among them.
            string[] covered = [.. WorldMapHUDManager.Get()!.GetAllPanels()
                .Where(static marker => marker.Object.Get<MarkerCover>()!.IsCovered).Select(static marker => marker.Object.Name)];
            Assert.DoesNotContain(camp.m_NodeID + "_Campaign", covered);
            Assert.DoesNotContain(WorldMapManager.BASE_NODE_ID + "_HQ", covered);
            PlayerWallet.Get()!.AddKey(camp.m_CompleteID);
        }
    }

    [Fact]
    public void The_map_opens_only_once_it_knows_the_price_of_another_opponent()
    {
        EnterBase();
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => WorldMapManager.Get()?.IsMapSetup() == true);
        // With this component off, the price can't come in. The map is already set up at this
        // point, so the missing price is what keeps it from finishing.
        GameClientRPC.Instance!.Enabled = false;
        Idle();
        Assert.False(Map.IsLoadingFinished);

        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => !GameFlowManager.IsChangingModes());
        Assert.True(Map.GetNewOpponentCost() > 0);
    }

    [Fact]
    public void An_invader_who_is_announced_while_the_map_loads_again_can_be_attacked()
    {
        EnterBase();
        ChangePlayer(static player => player.Played.Areas.Add(2));
        Enter(GameMode.WorldMap);
        // Kept to tell the old map from the new one, since the mode stays the same.
        WorldMapManager left = Map;
        Map.SkipBattle(2, canSpendHardCurrency: false);
        // Switched off right after the request, before another frame can run, so that the old map
        // doesn't receive the answer.
        GameClientRPC.Instance!.Enabled = false;
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        // Waits until the new map has its areas; only then may the answer arrive, which must find
        // its place there.
        RunUntil(() => WorldMapManager.Get() is { } map && map != left && map.GetAreas().Any());

        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => !GameFlowManager.IsChangingModes());
        Assert.Equal(State.Invasion, Map.GetArea(2)!.GetState());
        // The state alone isn't enough to attack: the node must also carry the new opponent.
        Assert.IsAssignableFrom<WorldMapBattleNode>(Map.GetArea(2)!.Node.Item);
    }

    /// <summary>The log leaves the map usable, but a view that the player drags must not be led elsewhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_opponent_is_shown_beside_the_log_but_not_during_a_drag(bool isDragging)
    {
        EnterBase();
        ChangePlayer(static player => player.Played.Areas.Add(2));
        Enter(GameMode.WorldMap);
        // The log is opened only without a drag, so each case tests one of the two situations.
        if (!isDragging)
            NonCombatHud.ButtonLogs();
        Select(2);
        // The answer is held back so that the drag is already under way when the new opponent
        // arrives.
        GameClientRPC.Instance!.Enabled = false;
        Map.SkipBattle(2, canSpendHardCurrency: false);
        if (isDragging)
        {
            // Drags from the middle to a third of the display, on 1920 x 1080 from (960, 540) to
            // (640, 360). The button is not released, so the drag still lasts when the answer
            // comes.
            Input.Inject.Move(new Vector2(Display.Width, Display.Height) / 2);
            Input.Inject.Press();
            Input.Inject.Move(new Vector2(Display.Width, Display.Height) / 3);
        }

        Idle(.5);
        GameClientRPC.Instance.Enabled = true;
        WaitForServer();
        Idle();
        Assert.IsAssignableFrom<WorldMapBattleNode>(Map.GetArea(2)!.Node.Item);
        // The opponent is replaced in both cases; only the selection of the area depends on the
        // drag.
        Assert.Equal(!isDragging, Map.SelectedArea == Map.GetArea(2));
    }

    [Fact]
    public void The_second_half_of_a_double_click_does_not_hit_the_panel_that_slides_in()
    {
        EnterBase();
        Enter(GameMode.WorldMap);
        WorldArea camp = Map.GetArea(FIRST_CAMP)!;
        // The view starts 8 units beside the camp, so the panel is still moving when the click
        // comes .2 seconds after the selection.
        TopDownCameraManager.SnapCamera(camp.GetPosition() - Vector3.UnitX * 8, isLocalSpace: false);
        Idle(.5);
        Map.SelectArea(camp);
        Idle(.2);
        Input.Inject.Click(CenterOf("Battle/Attack"));
        Idle();
        // The early click must have had no effect, neither launching the attack nor closing the
        // menu.
        Assert.True(Menu.IsOpen());

        Do("Battle/Attack");
        // Either state proves the launch, depending on how far the change of modes has come while
        // Do was waiting.
        Assert.True(GameFlowManager.IsChangingModes() || GameFlowManager.GetMode() == GameMode.Battle);
    }

    [Fact]
    public void A_launch_takes_the_base_as_it_stands_and_keeps_nothing_of_the_last_opponent()
    {
        EnterBase();
        Enter(GameMode.WorldMap);
        BattleInitData battle = BattleInitData.Get();
        var rival = new WorldMapPVPNode(Map.GetArea(2)!.Node.Data, DescribeRival());
        // The expected oil follows from the rival's description: headquarters level 3, 4000 in
        // store, and 200 + 300 = 500 waiting in the two pumps.
        long oil = RaidLoot.GetOffered(DBManager.Tables, CurrencyType.Oil, 3, stored: 4000, uncollected: 500);
        // Makes sure that the later comparison of the oil is not one of zeros.
        Assert.True(oil > 0);
        rival.Use();

        OpponentData opponent = battle.GetOpponentData();
        // Building 4 is an unfinished turret and building 5 belongs to the player's faction, so
        // neither takes part.
        Assert.Equal([1, 2, 3], opponent.GetBuildings().Select(static building => building.InstanceID));
        // The headquarters is given as level 4 in state 1, still under construction, and so counts
        // as 3. The 77 is the second of the two trophy counts.
        Assert.Equal((3, 77, 1), (opponent.GetHQLevel(), opponent.GetTrophies(), opponent.GetBaseAreasUnlocked()));
        Assert.Equal((oil, oil, 0), (rival.GetLoot(CurrencyType.Oil), battle.GetCurrency(CurrencyType.Oil), battle.GetCurrencies()[0]));
        // The hero at level 7 gets the ID ending in 07. The air unit was injured just now, so it
        // can't defend and the invalid ID stands in its place.
        Assert.Equal((NameId.Of("Hero_Vessaline07"), CardData.INVALID_ID), (battle.GetGarrisonHero(), battle.GetGarrisonAirUnit()));

        var camp = (WorldMapCampNode)Map.GetArea(FIRST_CAMP)!.Node.Item!;
        // Writes into the same battle object that the rival filled, so a garrison or PvP mark left
        // behind would show up below.
        camp.Use();
        Assert.Equal((false, CardData.INVALID_ID), (battle.IsPvp(), battle.GetGarrisonHero()));
        // Slot 0 was 0 for the rival and now holds the camp's diamonds.
        Assert.Equal(camp.GetData().m_GemContentValue, battle.GetCurrencies()[0]);
    }

    /// <summary>A price that was affordable when its page opened must still be when the player pays it.</summary>
    [Fact]
    public void Raids_that_end_while_a_menu_is_open_take_their_loot_afterwards()
    {
        EnterBase();
        SufferRaid();
        long metal = 0;
        NonCombatHud.ButtonStore();
        // The raid is to be reported while the store is open; the server must not take the loot
        // yet.
        BaseHUDManager.Get()!.ReportNewRaids();
        Idle(2);
        WaitForServer();
        // ChangePlayer serves only to read the server's own wallet here, not the amount that the
        // game displays.
        ChangePlayer(player => metal = player.Wallet[FactionCurrency.Metal]);
        Assert.Equal(9000, metal);

        ScreenManager.Get().CloseScreen(ScreenType.Store);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
        ChangePlayer(player => metal = player.Wallet[FactionCurrency.Metal]);
        // 9000 - 120: the loot goes only after the store has closed and the report has opened.
        Assert.Equal(8880, metal);
        Idle();
        Assert.Equal("Text_Attacked_Lost", ScreenManager.Get().GetScreen<PlayerAttackedScreen>(ScreenType.PlayerAttacked)!.Summary!.Key);
    }

    /// <summary>A report that comes during the click on the store's button has to wait behind the store.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stolen_goods_cannot_be_spent_in_a_menu_that_opened_before_the_report(bool isClickUnderWay)
    {
        EnterBase();
        SufferRaid();
        // Holds the button down, so that the report arrives in the middle of a click.
        if (isClickUnderWay)
            Input.Inject.Press();
        BaseHUDManager.Get()!.RequestAttacks();
        if (isClickUnderWay)
            WaitForServer();
        ScreenManager.Get().OpenScreen(ScreenType.Store);
        Input.Inject.Release();
        Idle(2);
        WaitForServer();
        // The game must already count with 8880 while the store is open, even though the report
        // itself still waits.
        Assert.Equal(8880, CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal));

        ScreenManager.Get().CloseScreen(ScreenType.Store);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
        ScreenManager.Get().CloseScreen(ScreenType.PlayerAttacked);
        Idle();
        // Closing the report must not take the loot a second time, which would leave 8760.
        Assert.Equal(8880, CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal));
    }

    /// <summary>The server has taken the loot before its response arrives.</summary>
    [Fact]
    public void Nothing_can_be_bought_or_collected_until_the_game_knows_what_was_stolen()
    {
        EnterBase();
        Idle();
        SufferRaid();
        // Looked up while the button is visible, because both clicks below go to this place
        // whatever lies over it then.
        Vector2 store = CenterOf("NonCombatHUD/LowerLeft/Left");
        GameClientRPC.Instance!.Enabled = false;
        BaseHUDManager.Get()!.RequestAttacks();
        Input.Inject.Click(store);
        Idle();
        // The click fell into the time between request and answer, so no screen may have opened.
        Assert.Null(ScreenManager.Get().GetTopScreen());

        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
        ScreenManager.Get().CloseScreen(ScreenType.PlayerAttacked);
        Idle();
        Input.Inject.Click(store);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.Store));
    }

    [Fact]
    public void The_base_appears_when_the_game_knows_what_was_stolen_and_takes_the_first_click()
    {
        EnterBase();
        GameFlowManager.SetGameMode(GameMode.Base);
        // The answers are cut off only once the overlay covers the screen, so the base has to wait
        // for them behind it.
        RunUntil(static () => LoadingScreenManager.Instance!.IsOverlayActive);
        GameClientRPC.Instance!.Enabled = false;
        Idle();
        Assert.True(LoadingScreen.IsShown);

        GameClientRPC.Instance.Enabled = true;
        RunUntil(static () => !LoadingScreen.IsShown);
        // There is no pause before this click, since the very first one after loading has to
        // count.
        Input.Inject.Click(CenterOf("NonCombatHUD/LowerLeft/Left"));
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.Store));
    }

    /// <summary>The response finds the player on the way to the map.</summary>
    [Fact]
    public void Stolen_goods_cannot_be_spent_by_a_player_who_left_before_the_report()
    {
        EnterBase();
        SufferRaid();
        using var hasLeft = new ManualResetEventSlim();
        // Occupies the server's ledger until the player has left the base, so the answer to the
        // request below comes late. The limit of two minutes keeps a failing test from blocking
        // the server forever.
        Task delay = Server.Ledger.Run(_ => hasLeft.Wait(TimeSpan.FromMinutes(2)));
        BaseHUDManager.Get()!.RequestAttacks();
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        // The base's HUD is gone at this point, so the answer can no longer be handled there.
        RunUntil(static () => BaseHUDManager.Get() == null);
        hasLeft.Set();
        Enter(GameMode.WorldMap);
        // The loss is booked although the base was not there to report it; the report itself
        // follows on the next visit.
        Assert.Equal((true, 8880), (delay.IsCompletedSuccessfully, CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal)));

        Enter(GameMode.Base);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
    }

    [Fact]
    public void Raids_are_listed_until_seen_and_the_boards_page_to_their_end()
    {
        EnterBase();
        PlayerBuilding moved = Buildings.First(static building => building.CanMove());
        Vector3 place = moved.GetPosition();
        PlayerBaseMoveManager.Instance!.SelectBuilding(moved);
        // Puts the building on top of the headquarters without confirming, a place where it can't
        // stay. The report has to return it to where it was.
        moved.SetPosition(Buildings.Single(static building => building.IsHQ()).GetPosition());
        SufferRaid();
        BaseHUDManager.Get()!.RequestAttacks();
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
        Assert.Contains(Buildings, static building => building.IsDamaged());

        // The report leads to replays, so it may still be open when the player leaves.
        RunUntil(() => moved.GetPosition() == place);
        // Leaves with the report still open.
        Enter(GameMode.WorldMap);
        Assert.Equal("1", NonCombatHud.Get()!.LeftBadge!.Counter!.Value);
        Do("NonCombatHUD/LowerLeft/Left");
        Do("Rows/HQDefeated");
        Assert.Equal("-120", World.Find("Details/Loot/Metal/Number")!.Get<Text>()!.Value);
        // Only the troop gets a card, although the raid also lists Sp_Gen_Flare as deployed.
        Assert.Equal(["Troop_Sealer"], World.Find("Details/Units")!.Transform.Children.Select(static card => card.Name));
        // The raid has a replay ID of -1, so there is nothing to play.
        Assert.Null(World.Find("Details/Replay"));
        AssertTextsFit(ActivityLogScreen.Get()!);
        Input.Inject.Press(Key.Escape);
        Idle();
        // Escape closes just the details and leaves the log open; the log's own close button,
        // tried next, must take the details along.
        Assert.Equal(
            (false, true), (ScreenManager.Get().IsScreenOpen(ScreenType.ActivityLogInfo), ScreenManager.Get().IsScreenOpen(ScreenType.ActivityLog)));
        Do("Rows/HQDefeated");
        Do("ActivityLog/Panel/Close");
        Assert.False(ScreenManager.Get().IsScreenOpen(ScreenType.ActivityLogInfo));

        // So does the log.
        PlayerPreferences.SetLastActivityLogForFaction(0);
        // Opens the log again and then leaves with it open. Opening it also counts as having seen
        // the raid, so the badge is empty afterwards.
        Do("NonCombatHUD/LowerLeft/Left");
        Enter(GameMode.Base);
        Idle(8);
        Assert.DoesNotContain(Buildings, static building => building.IsDamaged());
        Enter(GameMode.WorldMap);
        Assert.Equal("", NonCombatHud.Get()!.LeftBadge!.Counter!.Value);

        // Closed and opened again while the first page is on its way.
        NonCombatHud.ButtonLeaderboards();
        RunUntil(static () => LeaderboardScreen.Get()!.IsOpen());
        // Setting up, closing and reopening at once makes two openings overlap; the check of the
        // indices below would reveal rows that were added twice.
        LeaderboardScreen.Get()!.Setup(TrophyLeaderboardManager.Instance.GetAllCollections());
        LeaderboardScreen.Get()!.Close();
        NonCombatHud.ButtonLeaderboards();
        LeaderboardEntryCollection board = TrophyLeaderboardManager.Instance.GetAllCollections()[0];
        ScrollBox2 list = LeaderboardScreen.Get()!.Object.GetBelow<ScrollBox2>()!;
        int flicks = 0;
        RunUntil(() =>
        {
            // Jumps between the last row and the one ten above it, so with 50 rows to 49, 39, 49
            // and so on. Each return to the end can call for the next page, and Max keeps short
            // lists from going below 0.
            if (list.GetCount() > 0)
                list.ScrollToIndex(Math.Max(0, list.GetCount() - 1 - flicks++ % 2 * 10));
            return board.ReachedMaxEntries;
        });
        // The board must be longer than one response, or no paging would have been tested.
        Assert.True(board.TotalEntries > LeaderboardEntryCollection.RESPONSE_LENGTH);
        // The rows must carry the indices from 0 upwards without a gap, a repetition or a change
        // of order.
        Assert.Equal(Enumerable.Range(0, board.TotalEntries), list.FindAll(static _ => true).Select(static row => ((ILeaderboardEntry)row).Index));
        list.ScrollToIndex(50);
        World.All<LeaderboardTabButton>().Single(tab => tab.Object.Name == board.ID).OnClick();
        // Clicking the tab must bring the list back from row 50 to its start.
        Assert.Equal(1, list.ScrollRect.Position.Y);
    }

    /// <summary>A headquarters being raised to level 4, two pumps, an unfinished turret and a building of the player's own faction.</summary>
    private static MapNode DescribeRival() => new()
    {
        oppData = new PvpOppInfo
        {
            trophies = [11, 77],
            baseArea = [0, 1],
            currency = [900, 0, 0, 0, 0, 0, 4000, 0, 0, 0, 0, 0, 0, 0, 0, 0],
            json = """{ "skarnHero": "Hero_Vessaline", "m_SkarnAirUnit": "Troop_Sealer" }""",
            buildings = new()
            {
                ["1"] = new() { buildingType = "SBuild_HQ04", state = "1" },
                ["2"] = new() { buildingType = "SBuild_OilProd01", state = "0", uncollectedResource = 200 },
                ["3"] = new() { buildingType = "SBuild_OilProd01", state = "0", uncollectedResource = 300 },
                ["4"] = new() { buildingType = "SDef_MGTurret01", state = "1" },
                ["5"] = new() { buildingType = "BBuild_HQ09", state = "0" },
            },
            units = new()
            {
                ["healed"] = new() { coreid = "Hero_Vessaline", level = 7, injuredTime = 1 },
                ["injured"] = new() { coreid = "Troop_Sealer", level = 1, injuredTime = ServerTime.UtcNowTimestamp },
            },
        },
    };

    /// <summary>Opens the log's details of a lost battle against this opponent.</summary>
    private bool OffersRematch(WorldMapBattleNode opponent)
    {
        // Builds a log entry of a lost attack on this opponent's node and looks for the button in
        // its details. The kind of entry has to match the kind of opponent.
        ActivityLogInfoScreen details = ScreenManager.Get().OpenScreen<ActivityLogInfoScreen>(ScreenType.ActivityLogInfo)!;
        details.Initialize(new ActivityLogScreen.BattleData(new Messages.ActivityLogItem
        {
            logType = opponent is WorldMapPVPNode ? "pvp attack loss" : "pve loss",
            data1 = $$"""{"node":"{{opponent.GetNodeID()}}","attackerFaction":0}""",
            data2 = opponent.OpponentID,
        }));
        Idle();
        // Read before the details close, since the button can't be found afterwards.
        bool isOffered = World.Find("Details/Again") != null;
        details.Close();
        Idle();
        return isOffered;
    }

    private void Enter(GameMode mode)
    {
        GameFlowManager.SetGameMode(mode);
        // Waits for the mode to be reached and the change to be over, then lets panels settle and
        // open requests finish.
        RunUntil(() => GameFlowManager.GetMode() == mode && !GameFlowManager.IsChangingModes());
        Idle(2);
        WaitForServer();
    }

    /// <summary>
    /// Nothing may be selected when this is called, because with another area selected SelectArea
    /// only deselects. The tests therefore call Map.Deselect between two selections.
    /// </summary>
    private WorldArea Select(int areaID)
    {
        WorldArea area = Map.GetArea(areaID)!;
        Map.SelectArea(area);
        Idle(2);
        return area;
    }

    /// <summary>A raider takes 120 of the player's 9000 Metal.</summary>
    private void SufferRaid() => ChangePlayer(static player =>
    {
        // Sets the store to a known amount, but doesn't take the loot: the raid is only recorded,
        // and the 120 go when the game asks for its attacks.
        player.Wallet.Amounts[(int)FactionCurrency.Metal] = 9000;
        player.Played.Raids.Add(new Raid
        {
            AttackerId = "s-001", AttackerName = "Overdue Payne", AttackerAlliance = "", AttackerFaction = Faction.Skarn, Stars = 2,
            Deployed = ["Sp_Gen_Flare", "Troop_Sealer"], Destroyed = [.. player.Played.Buildings.Keys], Metal = 120, ReplayId = -1,
            At = ServerTime.UtcNowTimestamp - 60,
        });
    });
}
