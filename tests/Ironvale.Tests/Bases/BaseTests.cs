/*
 * Plays the base as a user would: it places, moves, upgrades and selects buildings, and then
 * checks the scene, the wallet and what is left after a restart. PlayerBaseConstructionManager
 * starts, confirms or cancels a placement, while PlayerBaseMoveManager holds the selected building
 * and takes it to its new place. Many steps take effect some frames later, so tests wait with
 * RunUntil or Idle before they look. EnterBaseAgain reloads the base, which shows what was really
 * saved.
 */
using Ironvale.Game.UI;
using Util = Ironvale.Game.Core.Util;

namespace Ironvale.Tests;

public sealed class BaseTests : WholeGameTest
{
    private static PlayerBaseMoveManager Moves => PlayerBaseMoveManager.Instance!;

    private static PlayerBuilding Headquarters => Buildings.Single(static building => building.IsHQ());

    /// <summary>
    /// Fails unless there is exactly one turret. Tests read it again after the base was reloaded
    /// instead of keeping the old object.
    /// </summary>
    private static PlayerBuilding Turret => Buildings.Single(static building => building.GetData().m_Name == "BDef_MGTurret");

    [Fact]
    public void A_turret_is_paid_built_and_still_there_after_a_restart()
    {
        EnterBase();
        Assert.All(Buildings, building => Assert.NotNull(building.GetUnit()));
        long before = Oil;
        PlayerBuilding turret = Place("BDef_MGTurret");
        Vector3 place = turret.GetPosition();
        Assert.True(Oil < before);
        Assert.NotNull(turret.GetUnit()!.ConstructionSite);
        Assert.False(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")), "There is one builder");

        EnterBaseAgain();
        turret = Turret;
        Assert.True(turret.IsUnderConstruction());
        // The XP for a building is paid when it is finished, so the figure has to be read before
        // that.
        int xp = PlayerWallet.Get()!.GetXP();
        Finish(turret);
        Assert.True(PlayerWallet.Get()!.GetXP() > xp);
        // The building counts as completed before its construction site has left the scene.
        RunUntil(() => turret.GetUnit()!.ConstructionSite == null);

        EnterBaseAgain();
        turret = Turret;
        Assert.True(turret.IsCompleted());
        // Height is left out of the comparison.
        Assert.True(Util.VectorEqualsXZ(place, turret.GetPosition()));
    }

    [Fact]
    public void Pumps_attach_to_their_storage_and_their_output_is_collected_once()
    {
        EnterBase();
        PlayerBuilding pump = Place("BBuild_OilProd");
        PlayerBuilding store = Buildings.Single(building => building.GetData().m_Name == "BBuild_OilStor");
        BuildingAddOnBehaviour slots = store.GetUnit()!.Get<BuildingAddOnBehaviour>()!;
        // The finished pump gets a new unit. This one is kept to recognise the change, and the new
        // unit must be attached to the storage as well.
        BuildingUnitPlayerBase inWork = pump.GetUnit()!;
        Assert.True(slots.IsAttached(inWork));
        // A pump that is still being built produces nothing.
        Assert.Equal(0, PlayerBase.GetProductionRateForType(CurrencyType.Oil));
        Finish(pump);
        RunUntil(() => pump.GetUnit() != inWork);
        Assert.True(slots.IsAttached(pump.GetUnit()!));
        Pass(TimeSpan.FromHours(3));
        RunUntil(() => pump.GetUncollectedProduction() > 0);
        long before = Oil;
        pump.CollectProduction(force: true);
        Assert.True(Oil > before);
        pump.CollectProduction(force: true);
        // Read after the second collection. If that one had added Oil on the client alone, the
        // server's figure after the restart would differ.
        long after = Oil;

        EnterBaseAgain();
        Assert.Equal(after, Oil);

        // On the return from the map, the server's figure arrives before the building has counted the absence.
        WaitForServer();
        pump = Buildings.Single(static building => building.GetData().m_Name == "BBuild_OilProd");
        Pass(TimeSpan.FromHours(1));
        // The hour has passed, but no frame has counted it yet. The server's 7 already covers that
        // time, so the next step must not add the hour's output to it.
        pump.ProcessProductionAttack(new ResourceBuilding { uncollectedResource = 7 });
        Host.Step(1 / 30.0);
        Assert.Equal(7, pump.GetUncollectedProduction());
    }

    /// <summary>A building there could otherwise only be clicked after zooming in.</summary>
    [Fact]
    public void The_view_reaches_every_corner_of_the_base_and_brings_it_out_from_under_the_HUD()
    {
        const float HALF_A_BUILDING = 1.5f;
        EnterBase();
        Display.Resize(1900, 800);
        for (int areas = 0; areas <= BaseLand.MaxAreaLevel; areas++)
        {
            // The camera's limits follow the unlocked land, so the zone is updated after the level
            // is set and before the camera moves.
            PlayerWallet.Get()!.SetAreaUnlockLevel(areas);
            TopDownCameraManager.UpdateZone();
            foreach (Footprint area in new[] { BaseLand.GetLand(areas), BaseLand.GetWater(areas) })
            {
                foreach ((float x, float z) in new[] { (area.MinX, area.MinZ), (area.MinX, area.MaxZ), (area.MaxX, area.MinZ), (area.MaxX, area.MaxZ) })
                {
                    // A building's centre can't lie on the edge of the land, so each corner is
                    // pulled in by half a building: MinX becomes MinX + 1.5, and MaxX becomes MaxX
                    // - 1.5.
                    var corner = new Vector3(
                        Math.Clamp(x, area.MinX + HALF_A_BUILDING, area.MaxX - HALF_A_BUILDING), 0,
                        Math.Clamp(z, area.MinZ + HALF_A_BUILDING, area.MaxZ - HALF_A_BUILDING));
                    TopDownCameraManager.Pan(corner, 3);
                    Idle(2);
                    Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(corner);
                    var pixel = new Vector2(point.X, point.Y);
                    // The corner has to keep 40 pixels from each edge of the screen, which at 1900
                    // by 800 means x from 40 to 1860 and y from 40 to 760.
                    Assert.True(new Rect(40, 40, Display.Width - 80, Display.Height - 80).Contains(pixel), $"{corner} is at {pixel}");
                    Assert.Null(Pointer.FindUI(pixel));
                }
            }
        }
    }

    [Fact]
    public void The_buttons_of_a_building_stay_clear_of_the_HUD_wherever_it_is_on_screen()
    {
        EnterBase();
        PlayerBuilding store = Buildings.First(static building => building.IsStorage());
        Moves.SelectBuilding(store);
        var context = ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!;
        foreach (Vector3 aside in new Vector3[] { new(-16, 0, 8), new(-8, 0, 12), new(0, 0, 12), new(8, 0, 12), new(16, 0, 8) })
        {
            // The camera looks past the building, which thereby appears at a different place on
            // screen in each round.
            TopDownCameraManager.Pan(store.GetPosition() + aside, 10);
            Idle(2);
            Control[] buttons = [.. context.Object.GetAllBelow<Control>()];
            Assert.NotEmpty(buttons);
            foreach (Control button in buttons)
            {
                Rect place = button.Rect.ScreenRect;
                // Three points on the button's diagonal must hit the button itself. Anything of
                // the HUD that covers one of them would be found in its place.
                foreach (float share in new[] { .1f, .5f, .9f })
                    Assert.Equal(button, Pointer.FindUI(place.Position + place.Size * share)?.GetAbove<Control>());
            }
        }
    }

    /// <summary>The button that finishes for Diamonds appears where "Build" was.</summary>
    [Fact]
    public void The_second_of_two_quick_clicks_on_build_spends_no_diamonds()
    {
        EnterBase();
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        var context = ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!;
        RunUntil(() => context.AcceptButton!.Active);
        PlayerBuilding turret = context.Building!;
        Idle();
        context.ButtonAccept();
        // A frame time of 0 lets the button appear while no game time passes, so the click that
        // follows is as quick as the second half of a double click.
        RunUntil(() => context.InstantButton!.Active, frame: 0);
        ClickInstant();
        Assert.True(turret.IsUnderConstruction());

        // After a pause the same click counts. It opens the confirmation, and only confirming that
        // finishes the turret.
        Idle();
        ClickInstant();
        ScreenManager.Get().GetScreen<HardCurrencyConfirmScreen>(ScreenType.HardCurrencyConfirm)!.ButtonConfirm();
        Assert.False(turret.IsUnderConstruction());

        void ClickInstant()
        {
            // The click goes through the input and not straight to the button's handler, so it
            // meets what a player's click would meet.
            Input.Inject.Click(((RectTransform)context.InstantButton!.Transform).ScreenRect.Center);
            RunUntil(static () => !Input.Inject.IsBusy);
        }
    }

    [Fact]
    public void Buildings_move_only_to_where_there_is_room()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        Finish(turret);
        Vector3 start = turret.GetPosition(), free = start + new Vector3(0, 0, 4);
        PlayerBuilding headquarters = Headquarters;

        Moves.SelectBuilding(turret);
        turret.SetPosition(headquarters.GetPosition());
        // Selecting another building ends the turret's move. The place on top of the headquarters
        // is not valid, so the turret goes back.
        Moves.SelectBuilding(headquarters);
        Assert.Equal(start, turret.GetPosition());

        // The strip of beach counts as water.
        Assert.False(PlayerBaseConstructionManager.ValidateLocation(new Vector3(-15, 0, -15), Quaternion.Identity, turret.GetData(), 0, turret));

        Moves.SelectBuilding(turret);
        turret.SetPosition(free);
        // Deselecting ends the move, and the restart shows that the new place was saved.
        Moves.ClearBuildingSelection();
        EnterBaseAgain();
        Assert.Equal(free, Turret.GetPosition());
    }

    /// <summary>The last building that was moved is still selected when the player closes the game.</summary>
    [Fact]
    public void A_building_stays_where_it_was_dropped_when_the_game_ends()
    {
        PlayerBuilding turret = SelectFinishedTurret();
        Vector3 start = turret.GetPosition();

        // The headquarters hides what is dropped onto it.
        DragSelected(Headquarters.GetPosition());
        Assert.False(PlayerBaseMoveManager.ValidateMove(turret.GetPosition(), turret));

        // The end of another job shows the selection again.
        Buildings.First(static building => building.IsStorage()).ChangeBuilding();
        Idle(.2);
        Assert.True(ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!.BlockedSign!.Object.Active);
        DragSelected(start + new Vector3(0, 0, 4));
        Vector3 dropped = turret.GetPosition();
        // The turret is still selected, and nothing deselects it before the restart. Its place
        // must have been saved when it was dropped.
        Assert.Equal((true, turret), (PlayerBaseMoveManager.ValidateMove(dropped, turret), Moves.SelectedBuilding));
        Assert.NotEqual(start, dropped);

        EnterBaseAgain();
        Assert.Equal(dropped, Turret.GetPosition());
    }

    [Fact]
    public void A_building_dropped_in_a_bad_place_returns_to_the_last_good_one()
    {
        PlayerBuilding turret = SelectFinishedTurret();
        Vector3 start = turret.GetPosition();
        DragSelected(start + new Vector3(0, 0, 4));
        Vector3 dropped = turret.GetPosition();
        DragSelected(Headquarters.GetPosition());
        // The way back leads to the last valid drop and not to the place where the turret stood
        // when it was selected.
        Moves.ClearBuildingSelection();

        Assert.NotEqual(start, dropped);
        Assert.Equal(dropped, turret.GetPosition());
    }

    /// <summary>A raid report, a new level or a crate may come at any moment.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_would_deselect_a_building_waits_until_the_player_has_dropped_it(bool isCrate)
    {
        EnterBase();
        PlayerBuilding held = Place("BDef_MGTurret");
        Finish(held);
        Idle(2);
        Moves.SelectBuilding(held);
        Idle(2);
        Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(held.GetPosition());
        Input.Inject.Move(new Vector2(point.X, point.Y));
        Input.Inject.Press();
        // Pressing and holding is enough to start a drag; the pointer doesn't have to move.
        RunUntil(static () => Moves.IsDragging);

        if (isCrate)
            CargoManager.StartCargoSequence("test", new CargoOpenedResult { cargoCoreID = CargoShipmentContentsDB.GetValues()[0].m_CoreID });
        else
            ScreenManager.Get().EnqueueScreen(ScreenType.LoginReward);
        Idle();
        // The crate or screen was requested, but it may neither end the drag nor take the
        // selection away.
        Assert.Equal((true, held), (Moves.IsDragging, Moves.SelectedBuilding));

        Input.Inject.Release();
        // What was held back must follow after the release and not be lost.
        RunUntil(() => isCrate ? CargoManager.IsCargoSequenceActive : ScreenManager.Get().IsScreenOpen(ScreenType.LoginReward));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_building_moved_before_it_has_a_server_id_keeps_its_position(bool leavesForOtherSide)
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBase();
        Finish(Place("BBuild_Radar"));
        WaitForServer();
        PlayerBuilding radar = Buildings.Single(static building => building.GetData().m_Name == "BBuild_Radar");
        // Two attempts to report the new turret fail. This keeps it without a server ID long
        // enough to be moved in that state.
        line.Losing = ("/user_base/start_construction", 2);
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        RunUntil(() => Moves.SelectedBuilding?.GetUnit() != null);
        PlayerBuilding turret = Moves.SelectedBuilding!;
        Vector3 left = new(3, 0, -6), free = left + new Vector3(0, 0, 5);
        turret.SetPosition(left);
        Construction.ConfirmConstruction();
        Moves.ConfirmBuildingPlacement();
        RunUntil(turret.IsUnderConstruction);
        turret.SetPosition(free);
        // Selecting the radar completes the turret's move, so the spot it left is free for the
        // radar.
        Moves.SelectBuilding(radar);
        radar.SetPosition(left);
        Moves.ClearBuildingSelection();
        // Makes sure that the turret really was moved without an ID and that the radar got the
        // spot. If the turret's move were lost now, both buildings would claim the same place.
        Assert.Equal((false, left), (turret.HasServerID, radar.GetPosition()));
        if (leavesForOtherSide)
            PlayerInfo.ButtonChangeFaction();

        EnterBaseAgain();
        // Asks for the Brask buildings by faction, because in one of the two cases the player has
        // gone over to the other side.
        List<PlayerBuilding> buildings = PlayerData.GetPlayerBaseData().GetBuildings(Faction.Brask);
        Assert.Equal(free, buildings.Single(static building => building.GetData().m_Name == "BDef_MGTurret").GetPosition());
        Assert.Equal(left, buildings.Single(static building => building.GetData().m_Name == "BBuild_Radar").GetPosition());
    }

    [Fact]
    public void Work_takes_no_longer_when_the_clock_is_set_back()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        WaitForServer();
        Pass(TimeSpan.FromDays(-1));
        // The jump in time makes the game load the base again. The wait ends when the old turret
        // object is gone and the mode change is over.
        RunUntil(() => !Buildings.Contains(turret) && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        turret = Turret;
        // The build time is in minutes and the remaining time in seconds. Measured against the
        // clock that was set back, the turret would need another 86,400 seconds.
        Assert.InRange(turret.GetConstructionTime(), 1, turret.GetData().m_BuildTime * 60);
    }

    [Fact]
    public void A_tap_selects_a_building_and_a_tap_on_the_grass_deselects_it()
    {
        EnterBase();

        // On the first visit the story covers everything.
        EnterBaseAgain();
        // Until the loading screen is gone, it would lie between the taps and the base.
        RunUntil(LoadingScreen.IsHideComplete);
        PlayerBuilding store = Buildings.Single(building => building.GetData().m_Name == "BBuild_MetalStor");
        Click(store.GetPosition());
        Tap(store.GetPosition());
        Assert.Equal(store, Moves.SelectedBuilding);
        Assert.Equal(UnitSelection.HighlightColor.Selected, store.GetUnit()!.Get<BuildingSelection>()!.Color);
        Tap(store.GetPosition() + new Vector3(0, 0, 6));
        Assert.Null(Moves.SelectedBuilding);
    }

    /// <summary>The arrows around a selected building reach over what stands beside it.</summary>
    [Fact]
    public void A_tap_beside_the_selected_building_selects_its_neighbour()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        Finish(turret);
        EnterBaseAgain();
        RunUntil(LoadingScreen.IsHideComplete);
        turret = Turret;
        PlayerBuilding store = Buildings.Single(building => building.GetData().m_Name == "BBuild_MetalStor");
        // The sum of the two half sizes is the distance at which the buildings touch without
        // overlapping: depths of 4 and 2 give 3. Size.Y is the extent along Z.
        Vector2 size = store.GetUnit()!.GetDimensions() / 2 + turret.GetUnit()!.GetDimensions() / 2;
        turret.SetPosition(store.GetPosition() + new Vector3(0, 0, -size.Y));
        Tap(store.GetPosition());
        Assert.Equal(store, Moves.SelectedBuilding);

        // The store is selected now, and its arrows reach over the turret. The tap must still go
        // to the turret.
        Tap(turret.GetPosition());
        Assert.Equal(turret, Moves.SelectedBuilding);
    }

    [Fact]
    public void The_headquarters_grows_and_new_land_brings_its_buildings()
    {
        EnterBase();
        PlayerBuilding headquarters = Headquarters;
        BuildingUnitPlayerBase old = headquarters.GetUnit()!;
        long before = Oil;
        headquarters.ConfirmUpgrade();
        Assert.True(headquarters.IsUnderConstruction());
        // The building's data already describes level 2 while the work goes on, but the player's
        // headquarters level rises only when it is finished.
        Assert.Equal((2, 1), (headquarters.GetData().m_Level, BraskUtil.GetPlayerHQLevel()));
        Assert.True(Oil < before);
        WaitForServer();
        Finish(headquarters);
        // The upgraded headquarters gets a new unit, so the wait is for another object than the
        // one kept above.
        RunUntil(() => headquarters.GetUnit() != old && headquarters.GetUnit()!.ConstructionSite == null);

        int count = Buildings.Count;
        PlayerWallet.Get()!.SetAreaUnlockLevel(1);
        Grant(Faction.Brask, 1, 501);
        // Area 1 brings two buildings, with the IDs 501 and 502.
        RunUntil(() => Buildings.Count == count + 2);
        Assert.Equal(new Vector3(-6, 0, 9), PlayerData.GetPlayerBaseData().GetBuilding(501)!.GetPosition());
        Grant(Faction.Brask, 2, 503);
        // Grant passes two IDs here as well, but only one building is added for area 2.
        RunUntil(() => Buildings.Count == count + 3);
        Assert.Null(World.Find("Marker_PowerRange"));

        // The response may arrive after the player has switched factions.
        Grant(Faction.Skarn, 1, 505);
        Assert.Equal(5, PlayerData.GetPlayerBaseData().GetBuildings(Faction.Skarn).Count);

        // Tank traps are placed in a row: the next placement starts as soon as one is confirmed.
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_TankTrap01")));
        // Confirming a wall starts the next placement at once, and the loop ends when no further
        // one is pending. The unit of each new wall has to exist before it can be confirmed.
        while (Construction.ConstructionPending)
        {
            RunUntil(() => Moves.SelectedBuilding?.GetUnit() != null);
            Construction.ConfirmConstruction();
            Moves.ConfirmBuildingPlacement();
        }

        // The last one is still selected when the player leaves.
        int[] rows = [.. RowsOfTraps()];
        Assert.Equal(6, rows.Length);
        EnterBaseAgain();
        Assert.Equal(2, BraskUtil.GetPlayerHQLevel());
        Assert.Equal(rows, RowsOfTraps());
    }

    [Fact]
    public void A_cancelled_placement_leaves_nothing_and_an_unknown_building_is_skipped()
    {
        EnterBase();
        int count = Buildings.Count;
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        Assert.False(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")), "The second of two quick clicks does nothing");
        Assert.False(ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)!.UpgradeButton!.Active, "It doesn't even stand yet");
        // The placement is cancelled only after its unit has appeared, so there is something in
        // the scene to remove.
        RunUntil(() => Moves.SelectedBuilding?.GetUnit() != null);
        Construction.CancelConstruction();
        Assert.Equal((count, false), (Buildings.Count, Construction.ConstructionPending));

        var unknown = new PlayerBuilding();
        // No building of this type is known, so the base must leave it out and keep its count.
        unknown.InitializeFromUpdate(99, new BuildingUpdate { buildingType = "BDef_Trebuchet01", state = "1" });
        PlayerData.GetPlayerBaseData().AddBuilding(unknown, Faction.Brask);
        Assert.Equal(count, Buildings.Count);

        // Switching factions cancels it, too.
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        RunUntil(() => Moves.SelectedBuilding?.GetUnit() != null);
        PlayerInfo.ButtonChangeFaction();
        // The player is on the other side now, so the count is taken from the Brask list.
        Assert.Equal(count, PlayerData.GetPlayerBaseData().GetBuildings(Faction.Brask).Count);
    }

    [Fact]
    public void A_placement_cancelled_while_it_is_held_takes_its_grid_and_buttons_with_it()
    {
        EnterBase();
        StartPlacement();
        Idle(2);
        Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(Moves.SelectedBuilding!.GetPosition());
        Input.Inject.Move(new Vector2(point.X, point.Y));
        Input.Inject.Press();
        // The grid has to be visible first, otherwise its absence at the end would prove nothing.
        RunUntil(static () => Moves.IsMoving && World.All<BuildGridOverlay>().Exists(static grid => grid.IsShown));

        // The button is still held down when the placement disappears. The release that follows
        // has nothing left to drop and must not bring the grid or the buttons back.
        Construction.CancelConstruction();
        Input.Inject.Release();
        Idle(.2);

        Assert.DoesNotContain(World.All<BuildGridOverlay>(), static grid => grid.IsShown);
        Assert.False(ScreenManager.Get().IsScreenOpen(ScreenType.BuildingContext));
    }

    [Fact]
    public void Escape_closes_the_explanation_of_a_resource_and_only_then_cancels_the_placement()
    {
        EnterBase();
        StartPlacement();
        Idle();
        ResourceCanvas.Get()!.OilCurrencyBar!.Button!.Press();
        Idle();

        // The first Escape closes only the explanation, so the placement is still pending. The
        // second one cancels the placement.
        foreach (bool isPlacing in new[] { true, false })
        {
            Input.Inject.Press(Key.Escape);
            Idle();
            Assert.Equal((false, isPlacing), (ResourceCanvas.Get()!.Tooltip!.IsOpen(), Construction.ConstructionPending));
        }
    }

    [Fact]
    public void No_further_wall_is_placed_when_the_oil_is_spent()
    {
        const int PAID = 2;
        int wall = NameId.Of("BDef_TankTrap01");
        LogIn();
        ChangePlayer(player =>
        {
            player.Played.Buildings.Values.Single(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ02";
            // Sets the balance to the price of exactly two walls by booking the difference: at a
            // price of 100 and a balance of 500, that would be -300.
            player.Wallet.Change(FactionCurrency.Oil, (PAID * BuildingDB.Get(wall)!.m_CostResourceOil) - player.Wallet[FactionCurrency.Oil], "test");
        });
        RestartGame();
        EnterBase();
        Assert.True(Construction.ConstructBuilding(wall));
        for (int placed = 1; placed <= PAID; placed++)
        {
            RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
            Construction.ConfirmConstruction();
            // After the first wall the next placement starts by itself. After the second the Oil
            // is gone and none may start.
            Assert.Equal(placed < PAID, Construction.ConstructionPending);
        }
    }

    /// <summary>The arrows around a selected building can be dragged; its scene object only exists after the selection.</summary>
    [Fact]
    public void A_new_building_is_picked_up_by_its_arrows()
    {
        EnterBase();
        StartPlacement();

        BuildingUnitPlayerBase unit = Moves.SelectedBuilding!.GetUnit()!;
        foreach (int side in (int[])[1, 3])
        {
            Vector3 arrow = BuildingSelection.GetArrowPosition(unit, side);
            // Aims half a unit beyond the arrow's position, away from the building, so the hit
            // can't come from the building itself.
            Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(arrow + (Vector3.Normalize(arrow - unit.Transform.Position) * .5f));
            Assert.True(Moves.IsOverSelection(new Vector2(point.X, point.Y)), $"The arrow on side {side}");
        }
    }

    /// <summary>The last job's XP often completes a level while the player already places the next building.</summary>
    [Fact]
    public void A_new_level_is_celebrated_after_the_placement()
    {
        EnterBase();
        StartPlacement();
        // The total XP for level 2 is enough to lift a new player above level 1.
        PlayerWallet.Get()!.AwardXP((int)PlayerProgressionDB.Get(2)!.m_TotalXP);
        RunUntil(static () => PlayerWallet.Get()!.GetPlayerLevel() > 1);
        // The check falls into the placement and must not interrupt it. The screen opens once the
        // placement is cancelled, without a second check.
        PlayerInfoScreen.Get()!.CheckLevel();
        Idle();

        Assert.True(Construction.ConstructionPending);
        Construction.CancelConstruction();
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerProgression));
    }

    /// <summary>Everything that is still open lies in front of the crate.</summary>
    [Fact]
    public void A_crate_opens_without_the_buttons_of_a_selected_building()
    {
        EnterBase();
        Moves.SelectBuilding(Buildings[0]);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.BuildingContext));

        // No frame passes between this call and the assertion, so the buttons must be closed by
        // the call itself.
        CargoManager.StartCargoSequence(nameof(CargoGrade.Bronze), onCleanup: null);

        Assert.False(ScreenManager.Get().IsScreenOpen(ScreenType.BuildingContext));
    }

    private void StartPlacement()
    {
        Assert.True(Construction.ConstructBuilding(NameId.Of("BDef_MGTurret01")));
        // The building is selected before its unit exists, and callers need the unit.
        RunUntil(static () => Moves.SelectedBuilding?.GetUnit() != null);
    }

    /// <summary>On the first visit the story covers everything, so the base is entered twice.</summary>
    private PlayerBuilding SelectFinishedTurret()
    {
        EnterBase();
        Finish(Place("BDef_MGTurret"));
        EnterBaseAgain();
        RunUntil(LoadingScreen.IsHideComplete);
        Moves.SelectBuilding(Turret);
        Idle(2);
        return Turret;
    }

    /// <summary>
    /// Drags the selected building with the pointer, in eight steps and with a pause before each. A
    /// drag of 4 units advances by half a unit per step. The button is still held for a moment at
    /// the end, so the building has arrived before it is dropped.
    /// </summary>
    private void DragSelected(Vector3 to)
    {
        Vector3 from = Moves.SelectedBuilding!.GetPosition();
        Input.Inject.Move(PointOf(from));
        Input.Inject.Press();
        for (int step = 1; step <= 8; step++)
        {
            Idle(.1);
            Input.Inject.Move(PointOf(Vector3.Lerp(from, to, step / 8f)));
        }

        Idle(.2);
        Input.Inject.Release();
        Idle(.2);

        // The point is worked out anew for each step, so it stays right if the camera has moved
        // during the drag.
        static Vector2 PointOf(Vector3 place)
        {
            Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(place);
            return new Vector2(point.X, point.Y);
        }
    }

    /// <summary>
    /// Acts like the server's answer to an unlocked area. The second building gets the next ID, so
    /// calls in one test need IDs at least two apart.
    /// </summary>
    private static void Grant(Faction faction, int landArea, int id) => PlayerBaseConstructionManager.SpawnAreaBuildings(
        DBManager.Tables.BuildingUnlocks.GetAtStage(landArea, faction)!,
        new AreaUnlock { areaUnlock1 = new() { buildingID = id }, areaUnlock2 = new() { buildingID = id + 1 } });

    /// <summary>The number of walls in each tank trap's chain.</summary>
    private static IEnumerable<int> RowsOfTraps() =>
        Buildings.Select(static building => building.GetUnit()!.Get<TankTrapNetworkBehaviour>())
            .OfType<TankTrapNetworkBehaviour>().Select(static trap => trap.GetNetworkConnectionCount()).Order();
}
