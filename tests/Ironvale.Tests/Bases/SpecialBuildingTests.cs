/*
 * Plays with buildings that affect each other or the land around them: posts joined by walls,
 * lamps fed by dynamos, stores with reserved slots, a garrison, a credit boat and land for sale.
 * Sheets swaps the starting buildings for a fixed layout, and the coordinates in the tests refer
 * to it. Buildings are moved directly by SetPosition or Drag, while Carry, Hold and the taps use
 * injected pointer input. What must be stored on the server is checked again after EnterBaseAgain,
 * with the buildings looked up anew.
 */
using Ironvale.Game.Core;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Buildings that work together: walls between posts, power, the garrison, and the boat that brings credits.</summary>
public sealed class SpecialBuildingTests : WholeGameTest
{
    /// <summary>
    /// Names without a level: Place and m_Name take them as they are, while a full name needs a
    /// level such as "01" behind it.
    /// </summary>
    private const string POST = "BDef_TankTrap", PUMP = "BBuild_OilProd";

    /// <summary>
    /// Distances in this layout carry the tests. The posts stand 6 apart in one row. BDef_Lamp03 is
    /// 4 away from the dynamo and within its range; BDef_Lamp02 is 10 and 7 away along the axes,
    /// about 12.2, and out of it.
    /// </summary>
    protected override ISheetSource Sheets => new OtherBase(
        base.Sheets,
        ("BBuild_HQ12", 3, -17), ("BBuild_OilStor05", -6, -9), ("BBuild_MetalStor05", 12, -9),
        (POST + "01", -8.5f, -14.5f), (POST + "01", -2.5f, -14.5f),
        ("BBuild_Dynamo03", 5.5f, -8.5f), ("BDef_Lamp03", 1.5f, -8.5f), ("BDef_Lamp02", 15.5f, -1.5f));

    private static PlayerBaseMoveManager Moves => PlayerBaseMoveManager.Instance!;

    private static IEnumerable<PlayerBuilding> WallPosts => Buildings.Where(static building => building.GetData().m_Name == POST);

    /// <summary>
    /// West and east are decided by the present X at each use, so a post dragged past the other
    /// would change its role.
    /// </summary>
    private static PlayerBuilding WestPost => WallPosts.MinBy(static post => post.GetPosition().X)!;

    private static PlayerBuilding EastPost => WallPosts.MaxBy(static post => post.GetPosition().X)!;

    [Fact]
    public void Walls_connect_posts_follow_them_and_survive_a_restart()
    {
        EnterBase();
        PlayerBuilding post = EastPost;
        BuildingData turret = DBManager.Tables.Buildings.Get(NameId.Of("BDef_MGTurret01"))!;
        // Between the posts at X -8.5 and -2.5 and half a metre off their row. The spot is free
        // now and blocked once a wall stands there.
        var onTheWall = new Vector3(-5, 0, -14);
        Assert.True(TTNetwork.ValidatePosition(null, turret, onTheWall));

        Moves.SelectBuilding(post);
        // Selecting the post has joined the two. The gap of 6 is filled with four pieces; after
        // the drag to -3.5 the gap is 5 and takes three.
        Assert.Equal(4, TrapOf(WestPost).GetWall(TTNetwork.E)!.Transform.ChildCount);
        Assert.False(TTNetwork.ValidatePosition(null, turret, onTheWall), "Nobody builds on a wall");

        // This place is only 3 from the other post and 1 off its row, so no wall can join them and
        // the move is refused.
        Assert.False(Drag(post, new Vector3(-5.5f, 0, -15.5f)), "Posts that are not joined keep apart");
        Assert.Null(TrapOf(WestPost).GetWall(TTNetwork.E));
        Assert.True(Drag(post, new Vector3(-3.5f, 0, -14.5f)));
        Assert.Equal(3, TrapOf(WestPost).GetWall(TTNetwork.E)!.Transform.ChildCount);
        Moves.ClearBuildingSelection();

        EnterBaseAgain();
        Assert.Same(TrapOf(EastPost), TrapOf(WestPost).GetConnection(TTNetwork.E));
        Assert.Equal(3, TrapOf(WestPost).GetWall(TTNetwork.E)!.Transform.ChildCount);
        Assert.Equal(-3.5f, EastPost.GetPosition().X);
    }

    [Fact]
    public void Walls_are_saved_even_if_their_request_arrives_after_a_faction_switch()
    {
        EnterBase();
        PlayerBuilding post = EastPost;
        Moves.SelectBuilding(post);
        Assert.True(Drag(post, new Vector3(-3.5f, 0, -14.5f)));
        TTNetwork.EndMove(post);
        // The player's faction is different only while the move is reported, and is set back
        // before the test waits for the server. The wall must still be stored for the right base.
        PlayerWallet.Get()!.SetPlayerFaction(Faction.Skarn);
        ServerInterface.Get()!.ReportBuildingMove(post);
        PlayerWallet.Get()!.SetPlayerFaction(Faction.Brask);
        WaitForServer();

        EnterBaseAgain();
        Assert.Same(TrapOf(EastPost), TrapOf(WestPost).GetConnection(TTNetwork.E));
    }

    [Theory, InlineData("BDef_MGTurret01"), InlineData(POST + "01")]
    public void New_buildings_leave_the_slots_of_storages_free(string fullName)
    {
        EnterBase();
        Footprint[] slots = BuildingAddOnBehaviour.GetReservedLand();
        Assert.NotEmpty(slots);
        foreach (Footprint slot in slots)
        {
            // Looking at the middle of a slot makes that slot the obvious place to propose, which
            // is the case to be ruled out.
            TopDownCameraManager.Pan(new Vector3((slot.MinX + slot.MaxX) / 2, 0, (slot.MinZ + slot.MaxZ) / 2), 100);
            Idle();
            Assert.True(Construction.ConstructBuilding(NameId.Of(fullName)));
            // The building is selected before its unit has loaded, so the test waits for the unit
            // before it reads the place.
            RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
            Vector3 place = Moves.SelectedBuilding!.GetPosition();
            Assert.DoesNotContain(slots, Footprint.Of(Moves.SelectedBuilding.GetData(), place.X, place.Z).Overlaps);
            // Cancelled so that no construction is pending when the next slot is tried.
            Construction.CancelConstruction();
        }
    }

    [Fact]
    public void Posts_are_placed_one_after_the_other_and_join_in_rows_of_three()
    {
        EnterBase();
        List<PlayerBuilding> placed = [];
        Assert.True(Construction.ConstructBuilding(NameId.Of(POST + "01")));
        for (int i = 0; i < 3; i++)
        {
            // Confirming a post brings up the next one. Posts already in the list are skipped, so
            // that the same one is not counted twice.
            RunUntil(() => Moves.SelectedBuilding?.GetUnit() != null && !placed.Contains(Moves.SelectedBuilding));
            placed.Add(Moves.SelectedBuilding!);
            Construction.ConfirmConstruction();
            Moves.ConfirmBuildingPlacement();
        }

        // After the third post a fourth is on offer. Dropping the selection gives it up, and the
        // row ends with nothing pending.
        Moves.ClearBuildingSelection();
        Assert.False(Construction.ConstructionPending);
        RunUntil(() => placed.TrueForAll(static post => post.HasServerID));
        int[] rows = RowsOfPosts();
        // No chain may be longer than the limit, and the next check wants at least one that
        // reaches it.
        Assert.All(rows, static walls => Assert.InRange(walls, 0, TankTrapNetworkBehaviour.MAX_NETWORK));
        Assert.Contains(TankTrapNetworkBehaviour.MAX_NETWORK, rows);

        EnterBaseAgain();
        // Two posts from the layout and the three placed here.
        Assert.Equal(5, Buildings.Count(static building => building.GetData().m_Name == POST));
        // Sorted, because the buildings may be listed in another order after the new entry.
        Assert.Equal(rows.Order(), RowsOfPosts().Order());
    }

    [Fact]
    public void Posts_and_their_walls_leave_the_slots_of_storages_free()
    {
        EnterBase();
        Footprint[] slots = BuildingAddOnBehaviour.GetReservedLand();
        // The view is centred 3.5 from the middle of the oil store, so the posts are proposed
        // close to its slots.
        TopDownCameraManager.Pan(new Vector3(-6, 0, -5.5f), 100);
        Idle();
        Assert.True(Construction.ConstructBuilding(NameId.Of(POST + "01")));
        // Accepts each post that is proposed until the game ends the row by itself.
        while (Construction.ConstructionPending)
        {
            // Waiting for a post that still needs its confirmation keeps the loop from confirming
            // the previous one again.
            RunUntil(static () => Moves.SelectedBuilding is { } post && post.IsConstructionAwaitingConfirmation() && post.GetUnit() != null);
            Construction.ConfirmConstruction();
            Moves.ConfirmBuildingPlacement();
        }

        // Each slot is tested as a box: half the sum of its edges is the centre, and width and
        // depth are the size. Neither a post nor a wall may touch it.
        Assert.All(slots, static slot =>
            Assert.False(TTNetwork.CheckCollisions(new Vector3(slot.MinX + slot.MaxX, 0, slot.MinZ + slot.MaxZ) / 2, new Vector2(slot.Width, slot.Depth))));
    }

    [Fact]
    public void A_row_of_posts_ends_with_the_money_also_while_the_server_is_slow()
    {
        using var line = new LossyLine(Server.Address);
        // The client is started again with the address of the line, so its requests pass through
        // there. The losses are set only after the base has been entered.
        RestartGame(line.Address);
        EnterBase();
        line.Losing = ("/user_base/start_construction", 3);
        long[] poor = CurrencyManager.Instance.GetCurrencies();
        // Exactly the price of one post, so the first confirmation uses up the Oil.
        poor[(int)FactionCurrency.Oil] = DBManager.Tables.Buildings.Get(NameId.Of(POST + "01"))!.m_CostResourceOil;
        CurrencyManager.Instance.SetCurrencies(poor, CurrencySource.start_construction);
        Assert.True(Construction.ConstructBuilding(NameId.Of(POST + "01")));
        for (int i = 0; i < 2; i++)
        {
            RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
            // The second round confirms again without money. It must add nothing, which leaves two
            // posts from the layout and one new.
            Construction.ConfirmConstruction();
        }

        Assert.False(Construction.ConstructionPending);
        Assert.Equal(3, Buildings.Count(static building => building.GetData().m_Name == POST));
        // No building is left in the confirmed state after this, so the Oil is checked once the
        // slow start has gone through.
        RunUntil(static () => Buildings.TrueForAll(static building => !building.IsConstructionConfirmed()));
        Assert.False(CurrencyManager.Instance.CanAffordCost(CurrencyType.Oil, 1), "Nor does it pay for an upgrade");
    }

    [Fact]
    public void A_post_that_is_not_built_leaves_no_wall_behind()
    {
        EnterBase();
        int walls = CountKeptWalls();
        Assert.True(Construction.ConstructBuilding(NameId.Of(POST + "01")));
        RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
        // The post is given up instead of confirmed, and the walls it had drawn to its neighbours
        // must leave the saved data with it.
        Moves.ClearBuildingSelection();
        Assert.Equal(walls, CountKeptWalls());

        static int CountKeptWalls() => PlayerData.GetPlayerBaseData().GetExtraData().braskTTNetwork.n1.Length;
    }

    [Fact]
    public void A_lamp_is_powered_while_a_dynamo_is_in_range()
    {
        EnterBase();
        PlayerBuilding dynamo = Find("BBuild_Dynamo03");
        PowerAction2 lamp = Find("BDef_Lamp03").GetUnit()!.GetProcessor().GetAction<PowerAction2>()!;
        RunUntil(lamp.HasPower);
        // IsActive is the opposite of what one might expect: it is false while the lamp has power
        // and turns true when the dynamo is moved away.
        Assert.False(lamp.IsActive);

        PowerServerBehaviour server = dynamo.GetUnit()!.Get<PowerServerBehaviour>()!;
        server.ShowCircleFX();
        Assert.Equal(lamp.GetUnit(), GetLit(dynamo));
        Vector3 home = dynamo.GetPosition();
        // This mirrors the layout: the dynamo is now 4 away from BDef_Lamp02 and about 12.2 from
        // BDef_Lamp03, so the two lamps change roles.
        dynamo.SetPosition(new Vector3(11.5f, 0, -1.5f));
        RunUntil(() => lamp.IsActive);
        // The effect is shown again after the move, and a frame is run, so that the beam is read
        // for the new place.
        server.ShowCircleFX();
        Host.Step(1 / 30.0);
        Assert.Equal(Find("BDef_Lamp02").GetUnit(), GetLit(dynamo));
        // Back home first, so that the lamp has power again and the loss below can only come from
        // the destruction.
        dynamo.SetPosition(home);
        RunUntil(() => !lamp.IsActive);
        dynamo.DestroyBuilding();
        RunUntil(() => lamp.IsActive);
    }

    [Fact]
    public void A_dragged_lamp_has_a_beam_exactly_while_it_has_power()
    {
        EnterBase();
        PlayerBuilding lamp = Find("BDef_Lamp03");
        BuildingUnitPlayerBase unit = lamp.GetUnit()!;
        PowerAction2 power = unit.GetProcessor().GetAction<PowerAction2>()!;
        RunUntil(power.HasPower);
        Moves.SelectBuilding(lamp);
        Idle();
        Input.Inject.Move(PixelOf(lamp.GetPosition()));
        Input.Inject.Press();
        Idle(.2);

        HashSet<bool> seen = [];
        // Twelve steps of one metre from X 1.5 to -9.5, which takes the lamp from 4 to 15 metres
        // away from the dynamo.
        for (Vector3 place = lamp.GetPosition(); place.X > -10; place.X--)
        {
            Input.Inject.Move(PixelOf(place));
            Idle(.2);
            // Compared at each step with the button still held, so a beam that lags behind the
            // power during the drag fails.
            Assert.Equal(power.HasPower(), unit.Object.GetAllBelow<BraskBeamBehaviour>().Any());
            seen.Add(power.HasPower());
        }

        Input.Inject.Release();
        // Both states must have occurred. Otherwise the comparison above could pass without the
        // lamp ever leaving the range.
        Assert.Equal(2, seen.Count);

        // The pattern matches whatever ToScreen returns and only gives it a name, so that X and Y
        // come from one call.
        static Vector2 PixelOf(Vector3 place) => BraskUtil.GetMainCamera()!.ToScreen(place) is var point ? new Vector2(point.X, point.Y) : default;
    }

    [Fact]
    public void A_dynamo_gives_power_once_it_is_built()
    {
        EnterBase();
        PowerAction2 lamp = Find("BDef_Lamp02").GetUnit()!.GetProcessor().GetAction<PowerAction2>()!;
        PlayerBuilding dynamo = Place("BBuild_Dynamo");
        dynamo.SetPosition(new Vector3(11.5f, 0, -1.5f));
        Idle();
        // The dynamo is in range but still under construction, so it feeds nothing yet.
        Assert.False(lamp.HasPower(), "A raid would not meet the dynamo");
        dynamo.GetUnit()!.Get<PowerServerBehaviour>()!.ShowCircleFX();
        // The beam is a preview here: it already points at the lamp that will get power, although
        // HasPower is still false.
        Assert.Equal(lamp.GetUnit(), GetLit(dynamo));

        Finish(dynamo);
        RunUntil(lamp.HasPower);
    }

    [Fact]
    public void A_store_adds_its_room_once_the_player_has_placed_it()
    {
        EnterBase();
        int room = Room();
        Assert.True(Construction.ConstructBuilding(NameId.Of("BBuild_IntelStor01")));
        RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
        // While the store is only proposed, the capacity must stay the same. It grows on
        // confirmation, without waiting for the server.
        Assert.Equal(room, Room());

        Construction.ConfirmConstruction();
        Assert.True(Room() > room);

        static int Room() => PlayerBase.GetStorageCapacityForType(CurrencyType.Gold);
    }

    [Fact]
    public void The_first_hero_moves_into_a_new_garrison_and_can_be_sent_home()
    {
        EnterBase();
        PlayerBuilding garrison = Place("BBuild_HeroPost");
        Finish(garrison);
        // Nobody has chosen the hero: finishing the garrison is enough for him to move in.
        Assert.Equal("Hero_Grannik", Posts.Hero);
        Assert.True(TipsManager.Get()!.GetAchievableProgress("Tip_PostHero")!.IsComplete);
        RunUntil(() => garrison.GetUnit()?.Transform.FindDeep("Hero_Grannik_Model01") != null);
        GarrisonManager.GetGarrisonedUnit()!.Injure();
        RunUntil(IsDazed);
        GarrisonManager.GetGarrisonedUnit()!.Heal();
        RunUntil(() => !IsDazed());

        EnterBaseAgain();
        Assert.Equal("Hero_Grannik", Posts.Hero);
        // Looked up again after the new entry. The local function IsDazed reads this same
        // variable, so it follows along.
        garrison = Buildings.Single(static building => building.IsGarrison());
        UnitGarrisonScreen screen = ScreenManager.Get().OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)!;
        screen.Initialize(garrison);
        UnitGarrisonPanel card = screen.Object.GetBelow<UnitGarrisonPanel>()!;
        // Dropping the card on the first target sends the hero home, and the button brings him
        // back.
        Hold(card.Transform, screen.DragTargets[0]);
        Assert.Equal("", Posts.Hero);
        card.ChooseButton!.Press();
        Assert.Equal("Hero_Grannik", Posts.Hero);
        // The card is dropped on its own place, which must change nothing.
        Hold(card.Transform, (RectTransform)card.Transform);
        Idle();
        Assert.Equal("Hero_Grannik", Posts.Hero);

        // A card can change on its info page.
        screen.UnitInfo(card.GetUnit());
        // The hero is injured while his info page covers the card. After closing, the card must
        // notice it and offer supplies, and stop once he is healed.
        card.GetUnit().Injure();
        ScreenManager.Get().CloseScreen(ScreenType.UnitInfoScreen);
        RunUntil(() => card.SupplyMenuButton!.Active);
        card.GetUnit().Heal();
        RunUntil(() => !card.SupplyMenuButton!.Active);

        // Carry leaves the pointer pressed, so the page closes in the middle of a drag. The
        // release comes only afterwards and must not count as a drop.
        Carry(card.Transform, screen.DragTargets[0]);
        screen.Close();
        RunUntil(() => !screen.Object.Active);
        // The garrison stays selected after its page has closed.
        Assert.Same(garrison, Moves.SelectedBuilding);
        Input.Inject.Release();
        screen.Open();
        screen.Initialize(garrison);
        Idle();
        Assert.Equal("Hero_Grannik", Posts.Hero);

        // The game ends with the page open.
        screen.Object.GetBelow<UnitGarrisonPanel>()!.ChooseButton!.Press();
        EnterBaseAgain();
        Assert.Equal("", Posts.Hero);

        // Nobody moves in by himself when the garrison grows.
        garrison = Buildings.Single(static building => building.IsGarrison());
        // The garrison is vacant now. Finishing this upgrade must leave it so, unlike the first
        // construction.
        garrison.ConfirmUpgrade();
        WaitForServer();
        Finish(garrison);
        Assert.Equal("", Posts.Hero);

        bool IsDazed() => garrison.GetUnit()!.Transform.FindDeep("Hero_Grannik_Model01")!.Object.GetBelow<Animator>()!.Current().Hash == NameId.Of("Stun");
    }

    [Fact]
    public void A_post_without_a_card_for_it_names_one_and_where_it_comes_from()
    {
        EnterBase();
        PlayerBuilding deck = Place("BBuild_Helipad");
        Finish(deck);
        UnitGarrisonScreen screen = ScreenManager.Get().OpenScreen<UnitGarrisonScreen>(ScreenType.GarrisonScreen)!;
        screen.Initialize(deck);
        Idle();
        MissingUnitHint hint = screen.MissingHint!;
        Assert.True(hint.Object.ActiveInTree);
        Assert.Equal("Post Copter", hint.NameText!.Value);
        Assert.StartsWith("Crates hold this card from tier 5 on", hint.TierText!.Value, StringComparison.Ordinal);
        AssertTextsFit(screen);

        Give("Air_Postcopter", 1);
        // The page is set up again after the card was given, and the hint must go.
        screen.Initialize(deck);
        Assert.False(hint.Object.Active);
    }

    [Fact]
    public void One_boat_brings_the_credits_and_pays_once()
    {
        EnterBase();
        long before = Credits;
        CreditCollectionManger boats = CreditCollectionManger.Get()!;
        Pass(TimeSpan.FromHours(4));
        RunUntil(static () => World.First<ResourceCollectionMarker>() != null);
        // A second boat is announced while one is already there. Only one may be in the world.
        boats.Init(new ResourceBoat { startTime = 1, nodeCount = -1, amount = 5 });
        Assert.Single(World.FindAll("Boat_Ironvale"));

        World.First<ResourceCollectionMarker>()!.OnClick();
        RunUntil(() => Credits > before);
        long after = Credits;
        // The marker is gone as soon as the credits have arrived, while the boat may still be
        // leaving.
        Assert.Null(World.First<ResourceCollectionMarker>());
        RunUntil(static () => World.Find("Boat_Ironvale") == null);
        // Collecting again after the boat has left must pay nothing, neither at once nor after the
        // server has answered.
        boats.CollectCredits();
        WaitForServer();
        Assert.Equal(after, Credits);

        EnterBaseAgain();
        Assert.Equal(after, Credits);
    }

    /// <summary>Tapping it shows the price; missing Metal is paid for in Diamonds.</summary>
    [Fact]
    public void Land_beyond_the_fence_is_bought_where_it_lies()
    {
        EnterBase();
        EnterBaseAgain();
        RunUntil(LoadingScreen.IsHideComplete);
        int count = Buildings.Count;
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);
        SimpleTooltip tip = TooltipScreen.Get()!.MedTip!;
        // Zone 3 is tried first. It cannot be bought before zone 2, so a tip about the order
        // appears instead of a price.
        TopDownCameraManager.Pan(PlayerBaseBounds.ZONE_3_CENTER, 100);
        Idle();
        Click(PlayerBaseBounds.ZONE_3_CENTER);
        RunUntil(tip.IsOpen);
        Assert.Equal(LocUtil.Localize("Text_TIP_LockedArea_Order"), tip.AbilityText!.Value);
        TopDownCameraManager.Pan(PlayerBaseBounds.ZONE_2_CENTER, 100);
        Idle();
        ButtonTooltip offer = TooltipScreen.Get()!.ButtonTT!;
        // Zooming, resizing the window and opening another page each make the place on the screen
        // wrong for the offer, so it has to close.
        Action[] distractions =
        [
            static () => Input.Inject.Wheel(-1),
            static () => Display.Resize(1600, 900),
            static () => ScreenManager.Get().EnqueueScreen(ScreenType.Achievements),
        ];
        foreach (Action distract in distractions)
        {
            Click(PlayerBaseBounds.ZONE_2_CENTER);
            RunUntil(offer.IsOpen);
            distract();
            Idle(.1);
            Assert.False(offer.IsOpen(), "It would point at another place");
            Idle();
        }

        ScreenManager.Get().CloseScreen(ScreenType.Achievements);
        Idle();
        Click(PlayerBaseBounds.ZONE_2_CENTER);
        RunUntil(offer.IsOpen);

        float before = FarthestView;
        offer.ClickButton();
        var popup = ScreenManager.Get().GetScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply)!;
        RunUntil(popup.IsOpen);
        string price = popup.InstantCostText!.Value;
        // Metal is held back after the price was read, so the amount missing has grown. The first
        // press must not buy but show the new price.
        CurrencyManager.Instance.HoldBack(CurrencyType.Metal, 1000);
        popup.ButtonInstant();
        Assert.Equal((true, 0), (popup.IsOpen(), PlayerWallet.Get()!.GetAreaUnlockLevel()));
        Assert.NotEqual(price, popup.InstantCostText.Value);
        // The negative amount releases what was held back, and the next press buys.
        CurrencyManager.Instance.HoldBack(CurrencyType.Metal, -1000);
        popup.ButtonInstant();
        Assert.False(CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, 1), "It is spent, even if the server is slow");
        Assert.Equal(1, PlayerWallet.Get()!.GetAreaUnlockLevel());
        Assert.True(FarthestView > before);
        Vector3 place = NewLand.GetPos1();
        // The land is open on the client, but the building that comes with it has not arrived yet.
        // Its place must already count as taken.
        Assert.False(IsFree(place), "The server already has a building there");
        RunUntil(() => Buildings.Count == count + 2);
        // Moved 8 metres away, so that the place is free again. What blocked it was the building
        // alone.
        Buildings.Single(building => building.GetPosition() == place).SetPosition(place - (8 * Vector3.UnitZ));
        Assert.True(IsFree(place));
        Assert.Equal(0, CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal));
        Assert.True(CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency) < diamonds);
    }

    /// <summary>The price opens below the middle of the land, and may be under the pointer.</summary>
    [Fact]
    public void A_double_click_does_not_buy_land()
    {
        EnterBase();
        EnterBaseAgain();
        // Enough Metal for the whole price, so nothing but the timing stands between the second
        // click and a purchase.
        Give(nameof(CurrencyType.Metal), (int)NewLand.m_CostMinerals);
        TopDownCameraManager.Zoom();
        TopDownCameraManager.Pan(PlayerBaseBounds.ZONE_2_CENTER, 20);
        Idle(3);
        Tap(PlayerBaseBounds.ZONE_2_CENTER);
        ButtonTooltip offer = TooltipScreen.Get()!.ButtonTT!;
        // The offer is opened once to learn where its button lies, then closed. Clicking that same
        // point later opens the offer first and then hits the button.
        Vector2 price = offer.Object.GetBelow<Button>()!.Rect.ScreenRect.Center;
        offer.CloseTooltip();

        Input.Inject.Click(price);
        RunUntil(offer.IsOpen);
        // Only .15 seconds lie between the clicks, so the second one must be taken as part of a
        // double click.
        Idle(.15);
        Input.Inject.Click(price);
        Idle();
        Assert.Equal(0, PlayerWallet.Get()!.GetAreaUnlockLevel());
    }

    /// <summary>A raid has taken the Metal before the request arrives. Nobody has asked the player whether to pay in Diamonds.</summary>
    [Fact]
    public void Land_that_the_server_has_not_sold_is_taken_back()
    {
        EnterBase();

        // The view begins so far away that it shows all land.
        Idle(4);
        // Taken on the server after the base was entered, so the client does not know of it and
        // goes on to unlock the land.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.Metal, -player.Wallet[FactionCurrency.Metal], "test"));
        PlayerWallet.Get()!.SetAreaUnlockLevel(1);
        BaseZoneUnlockManager.UnlockZones();
        BaseZoneUnlockManager.VerifyUnlockCompleted(1, topUp: false);
        // Measured with the land open, so that a smaller view afterwards shows that the land was
        // taken back.
        float view = FarthestView;
        Assert.False(IsFree(NewLand.GetPos1()));

        WaitForServer();
        Assert.Equal(0, PlayerWallet.Get()!.GetAreaUnlockLevel());
        Assert.True(FarthestView < view);
        // The places reserved for the two buildings must be released along with the land.
        Assert.True(IsFree(NewLand.GetPos1()) && IsFree(NewLand.GetPos2()));
    }

    /// <summary>The headquarters' page has announced a second dynamo.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dynamo_that_comes_with_land_takes_no_place_that_the_headquarters_promised(bool landFirst)
    {
        const string DYNAMO = "BBuild_Dynamo";
        EnterBase();
        // Changed on the server, which is why the base is entered again before anything is bought.
        ChangePlayer(static player => player.Wallet.Amounts.AsSpan().Fill(1_000_000));
        EnterBaseAgain();
        if (!landFirst)
            Finish(Place(DYNAMO));
        BuyLand(1);
        BuyLand(2);
        // If the land came first, the promised dynamo can still be built. Otherwise it already
        // stands, and the shop has none left.
        Assert.Equal(landFirst, PlayerBaseConstructionManager.CanConstructBuilding(NameId.Of(DYNAMO + "01")));
        WaitForServer();
        if (landFirst)
            Finish(Place(DYNAMO));

        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("base", StorePage.Support, CurrencyType.None);
        Idle();
        StoreItem3Building offer = World.All<StoreItem3Building>().First(static item => item.Object.Name == DYNAMO);
        // Either order ends the same way: one dynamo from the layout, one placed and one from the
        // land make "3/3", and the next needs headquarters level 15.
        Assert.Equal((false, "3/3", BraskUtil.GetNeedsHQText(15)), (offer.IsPurchasable(), offer.BuiltText!.Value, offer.CantBuildText!.Value));

        static void BuyLand(int level)
        {
            PlayerWallet.Get()!.SetAreaUnlockLevel(level);
            BaseZoneUnlockManager.VerifyUnlockCompleted(level, topUp: false);
        }
    }

    /// <summary>Pumps that were cancelled take no side. The server refuses one on open land.</summary>
    [Fact]
    public void A_pump_asks_for_new_land_once_its_store_has_no_free_side()
    {
        EnterBase();
        for (int side = 0; side < 3; side++)
        {
            // An offer is made and cancelled before each pump is built, so a cancelled pump that
            // kept a side would use them up too soon.
            Offer().ButtonCancel();
            // The view is turned to open land far from the oil store, where the server would
            // refuse a pump, so Place has to find a side of the store itself.
            TopDownCameraManager.Pan(new Vector3(14, 0, -18), 100);
            Idle();
            Finish(Place(PUMP));
        }

        BuildingContextScreen buttons = Offer();
        // All three sides are taken. The placement buttons still open, but without a way to
        // accept, and the text asks for land.
        Assert.False(buttons.AcceptButton!.Active);
        Assert.StartsWith("New land", buttons.LevelText!.Value);
        AssertTextsFit(buttons);

        BuildingContextScreen Offer()
        {
            Assert.True(Construction.ConstructBuilding(NameId.Of(PUMP + "01")));
            Idle(2);
            return ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!;
        }
    }

    [Fact]
    public void A_wall_may_touch_a_pump()
    {
        EnterBase();
        PlayerBuilding pump = Place(PUMP);
        Assert.True(Drag(pump, new Vector3(-6, 0, -5.5f)));
        // The posts go to Z -3.5, two metres from the pump's centre, and stay 6 apart, so their
        // wall runs along the pump.
        Assert.True(Drag(WestPost, new Vector3(-8.5f, 0, -3.5f)));
        Assert.True(Drag(EastPost, new Vector3(-2.5f, 0, -3.5f)));
        Assert.NotNull(TrapOf(WestPost).GetWall(TTNetwork.E));
        // The pump is checked again with the wall in place, since the earlier check was made
        // without it.
        Assert.True(PlayerBaseMoveManager.ValidateMove(pump.GetPosition(), pump));
    }

    [Fact]
    public void A_pump_is_offered_where_no_wall_stands()
    {
        EnterBase();
        // Both posts move to X -9.5, so their wall runs north to south beside the oil store and
        // closes that side to pumps.
        Assert.True(Drag(WestPost, new Vector3(-9.5f, 0, -12.5f)));
        Assert.True(Drag(EastPost, new Vector3(-9.5f, 0, -5.5f)));
        TopDownCameraManager.Pan(new Vector3(-9.5f, 0, -9), 100);
        Idle();
        PlayerBuilding pump = Place(PUMP);
        Assert.True(PlayerBaseMoveManager.ValidateMove(pump.GetPosition(), pump));
    }

    /// <summary>The ground behind its roof already belongs to the land for sale.</summary>
    [Fact]
    public void A_tap_on_the_roof_of_a_building_at_the_fence_offers_no_land()
    {
        EnterBase();
        EnterBaseAgain();
        RunUntil(LoadingScreen.IsHideComplete);
        PlayerBuilding store = Buildings.First(static building => building.GetData().m_Name == "BBuild_MetalStor");
        // Two metres inside the limit of the land that is open at level 0, right at the fence.
        store.SetPosition(store.GetPosition() with { Z = PlayerBaseBounds.GetBuildableLandLimit(0) - 2 });
        Idle();
        Bounds body = store.GetUnit()!.GetBody()!.Value;

        // Aims at 95 percent of the building's height. Seen from above, the ground behind that
        // point lies beyond the fence.
        Tap(store.GetPosition() with { Y = body.Max.Y * .95f });

        Assert.Equal(store, PlayerBaseMoveManager.Instance!.SelectedBuilding);
        Assert.False(TooltipScreen.Get()!.ButtonTT!.IsOpen());
    }

    /// <summary>The building at the other end of the dynamo's beam.</summary>
    private static Unit? GetLit(PlayerBuilding dynamo) =>
        dynamo.GetUnit()!.Object.GetAllBelow<BraskBeamBehaviour>().Single().m_OverrideTargetUnit;

    /// <summary>
    /// A point at Z 100 is clamped to the camera's bounds, so the result is the farthest Z it may
    /// reach. It grows with the land.
    /// </summary>
    private static float FarthestView => TopDownCameraManager.Get()!.ClampPositionToBounds(new Vector3(0, 0, 100)).Z;

    private static BaseAreaBuildingUnlocks NewLand => DBManager.Tables.BuildingUnlocks.GetAtStage(1, Faction.Brask)!;

    private static long Credits => CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit);

    /// <summary>Whether a turret could be built there if the player had the land.</summary>
    private static bool IsFree(Vector3 place) =>
        PlayerBaseConstructionManager.ValidateLocation(place, Quaternion.Identity, BuildingDB.Get(NameId.Of("BDef_MGTurret01"))!, areaUnlock: 1);

    private static PlayerBuilding Find(string fullName) => Buildings.Single(building => building.GetData().m_FullName == fullName);

    private static TankTrapNetworkBehaviour TrapOf(PlayerBuilding post) => post.GetUnit()!.Get<TankTrapNetworkBehaviour>()!;

    /// <summary>The number of walls in each post's chain.</summary>
    private static int[] RowsOfPosts() =>
        [.. Buildings.Select(static building => building.GetUnit()!.Get<TankTrapNetworkBehaviour>())
            .OfType<TankTrapNetworkBehaviour>().Select(static trap => trap.GetNetworkConnectionCount())];

    /// <returns>True if the position is valid.</returns>
    private static bool Drag(PlayerBuilding building, Vector3 place)
    {
        // The building is really moved and stays there even if the place turns out to be invalid.
        building.SetPosition(place);
        return PlayerBaseMoveManager.ValidateMove(place, building);
    }

    /// <summary>Holds a UI element for a moment, drags it to a target and releases it.</summary>
    private void Hold(Transform thing, RectTransform target)
    {
        UnitGarrisonScreen screen = thing.Object.GetAbove<UnitGarrisonScreen>()!;
        Carry(thing, target);
        Input.Inject.Release();
        // The drop is worked off in a later frame, so the caller can check its result only after
        // the drag has ended.
        RunUntil(() => !screen.IsDragging());
    }

    /// <summary>
    /// Starts a drag and moves the card over the target, but leaves the pointer pressed. The caller
    /// has to release it, as Hold does.
    /// </summary>
    private void Carry(Transform thing, RectTransform target)
    {
        UnitGarrisonScreen screen = thing.Object.GetAbove<UnitGarrisonScreen>()!;
        Idle();
        Input.Inject.Move(((RectTransform)thing).ScreenRect.Center);
        Input.Inject.Press();
        // The pointer stays still until the hold is recognised as a drag; only then is it moved.
        RunUntil(screen.IsDragging);
        Input.Inject.Move(target.ScreenRect.Center);
        Host.Step(1 / 30.0);
    }
}
