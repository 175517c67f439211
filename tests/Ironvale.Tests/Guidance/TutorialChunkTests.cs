/*
 * Plays single tutorial lessons in a running game with its own server and checks when each one
 * starts, waits, gives way or ends. A test enters the base, shapes the stored player with
 * ChangePlayer and calls Forget, which removes lesson keys and enters the base again so that those
 * lessons are open once more. Follow then lets a scripted player carry out the steps until a
 * condition holds, while Idle and a look at TutorialChunkPlayer.IsPlaying show that nothing has
 * started. Logged lines gather in Lines, where ErrorsIn finds what went wrong without stopping a
 * lesson.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Tests;

/// <summary>Single chunks, played on an account that has finished the rest of the tutorial.</summary>
public sealed class TutorialChunkTests : WholeGameTest
{
    /// <summary>The keys of Ironvale's camps.</summary>
    private const int FIRST_CAMP = 30001, SECOND_CAMP = 30002;

    /// <summary>
    /// Relies on LogKind being ordered by severity, so everything from Error upwards counts. It
    /// returns the texts and not a number, so a failed check shows what was logged.
    /// </summary>
    private static IEnumerable<string> ErrorsIn(List<(LogKind Kind, string Text)> lines) =>
        lines.Where(static line => line.Kind >= LogKind.Error).Select(static line => line.Text);

    /// <summary>
    /// All five tips are open at once, and each visit to the base may play only one of them.
    /// </summary>
    [Fact]
    public void Each_later_tip_plays_once_when_its_time_has_come()
    {
        TutorialKey[] tips =
        [
            TutorialKey.TipPostHero, TutorialKey.TipDeployUnit, TutorialKey.OffRails_HeroOutpost, TutorialKey.OffRails_RankUpUnit,
            TutorialKey.OffRails_PVPRankUp,
        ];
        EnterBase();
        Forget(tips);
        // The account does not meet the conditions yet, so forgetting the keys alone must start
        // nothing.
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());

        ServerInterface.GiveAllItems();
        ServerInterface.GiveCard("Sea_Tug", 1, 1);
        WaitForServer();
        ChangePlayer(static player =>
        {
            (player.Played.Trophies, player.Played.Tier) = (200, 2);
            // The headquarters is changed in place by its type. Adding a second one would break
            // the searches that expect a single headquarters.
            player.Played.Buildings.Values.First(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ03";
            player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_HeroPost01"))!, 3, -3, 0);
            player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_Radar03"))!, 20, 20, 0);
        });
        EnterBaseAgain();
        // The count of finished tips must equal the number of the visit: 1 after the first, 5
        // after the last. Two tips in one visit would show up here, either by missing the exact
        // count or by playing during the idle time that follows.
        for (int visit = 1; visit <= tips.Length; visit++)
        {
            Follow(() => tips.Count(TutorialManager.IsFinished) == visit);
            Idle(2);
            Assert.False(TutorialChunkPlayer.IsPlaying());
            EnterBaseAgain();
        }

        Assert.Empty(ErrorsIn(Lines));
    }

    /// <summary>The lesson would look for the building where it is not, with the input locked.</summary>
    [Fact]
    public void A_lesson_about_a_building_waits_until_the_player_is_on_its_island()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            player.Played.Buildings.Values.First(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ03";
            player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_HeroPost01"))!, 3, -3, 0);
            player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_Radar03"))!, 20, 20, 0);
            player.Belongings.Cards["Sea_Lien"] = new Card();
            // The faction changes last, after the buildings have been added, so the player owns
            // what the lessons are about but is on another island when Forget enters the base
            // again.
            player.Faction = Faction.Skarn;
        });
        Forget(TutorialKey.TipPostHero, TutorialKey.TipDeployUnit, TutorialKey.OffRails_HeroOutpost);
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());
    }

    /// <summary>The garrison screen takes a click on the posted hero as an order to leave.</summary>
    [Fact]
    public void The_lesson_of_the_hero_post_leaves_a_posted_hero_alone()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            // The hero is at the post before the lesson opens, so the usual step of posting one
            // has nothing left to do.
            player.Played.Hero = "Hero_Grannik";
            player.AddBuilding(DBManager.Tables.Buildings.Get(NameId.Of("BBuild_HeroPost01"))!, 3, -3, 0);
        });
        Forget(TutorialKey.OffRails_HeroOutpost);
        // The lesson has to finish and not just stay away; otherwise its key would remain open for
        // this player.
        Follow(static () => TutorialManager.IsFinished(TutorialKey.OffRails_HeroOutpost));
        Idle();
        Assert.False(ScreenManager.Get().IsScreenOpen(ScreenType.GarrisonScreen));
        Assert.Equal("Hero_Grannik", Posts.Hero);
    }

    /// <summary>
    /// Goes through three visits: without a store page nothing plays, with one the popup opens, and
    /// after Later the next visit stays quiet although the player has not rated.
    /// </summary>
    [Fact]
    public void A_player_is_asked_for_a_rating_only_where_there_is_a_page_for_it_and_not_again_after_later()
    {
        EnterBase();
        Give("Troop_Signaller", 1);
        Forget(TutorialKey.RatedUs, TutorialKey.OffRails_RateUsPopupCargo);
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());

        // The page is static state that outlives the test, so the finally block resets it even
        // when a check in between fails.
        App.StorePage = "https://localhost/";
        try
        {
            EnterBaseAgain();
            RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.RateUsPopup));
            Idle();
            Do("RateUsPopup*/Popup/Panel/Buttons/Later");
            PlayerWallet wallet = PlayerWallet.Get()!;
            // Later sets the key of the popup but not that of the rating. The first keeps the
            // question from coming back, the second would claim a rating that was never given.
            Assert.True(wallet.HasTutorialKey(TutorialKey.OffRails_RateUsPopupCargo) && !wallet.HasTutorialKey(TutorialKey.RatedUs));
            EnterBaseAgain();
            Idle(2);
            Assert.False(TutorialChunkPlayer.IsPlaying());
        }
        finally
        {
            App.StorePage = "";
        }
    }

    /// <summary>The lesson leads to the cards, which cancels the placement. Its condition can come true in the store.</summary>
    [Fact]
    public void A_lesson_waits_until_a_new_building_has_its_place()
    {
        EnterBase();
        Forget(TutorialKey.OffRails_RankUpUnit);
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("", StorePage.Defence, CurrencyType.None);
        Idle();
        // The items arrive while the store is open, so the lesson's condition comes true there and
        // not on entering the base.
        ServerInterface.GiveAllItems();
        WaitForServer();
        Do("Store/Page/Defence/Offers/BDef_MGTurret/Build");
        Idle(2);
        // Both halves are needed: the placement must still be pending, and no lesson may be
        // playing beside it.
        Assert.True(Construction.ConstructionPending && !TutorialChunkPlayer.IsPlaying());

        // Cancelling ends the placement, and the lesson must then start without another visit to
        // the base.
        Do("BuildingContext/Frame/Buttons/Cancel");
        Follow(static () => TutorialManager.IsFinished(TutorialKey.OffRails_RankUpUnit));
    }

    /// <summary>The question would cover what the lesson points at, and the lesson the question's buttons.</summary>
    [Fact]
    public void A_lesson_waits_for_the_answer_to_a_question()
    {
        EnterBase();
        Forget(TutorialKey.OffRails_RankUpUnit);
        // The question is on screen before the items arrive, so it is already waiting for an
        // answer when the lesson's condition comes true.
        NeedCurrencyScreen.Prompt(CurrencyType.Oil, 9_999_999);
        ServerInterface.GiveAllItems();
        WaitForServer();
        PlayerBaseMoveManager.Instance!.SelectBuilding(Buildings.Single(static building => building.IsHQ()));
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());

        // Escape closes the question. The lesson has to follow in the same visit, which shows that
        // it was postponed and not dropped.
        Input.Inject.Press(Key.Escape);
        Follow(static () => TutorialManager.IsFinished(TutorialKey.OffRails_RankUpUnit));
    }

    /// <summary>
    /// Stops the server just before the building is accepted, brings it back at the same port and
    /// checks that the lesson is completed with exactly one turret bought.
    /// </summary>
    [Fact]
    public void A_connection_lost_at_the_purchase_leads_back_to_the_same_lesson()
    {
        EnterBase();
        Forget(TutorialKey.FirstBuilding);
        // The follower stops as soon as the accept button is the current step, so the purchase
        // itself is the next thing it does.
        Follow(static () => TutorialChunkPlayer.Get()!.GetCurrentChunk()?.GetCurrentStep() is ButtonStep { m_ButtonType: TutorialButton.BuildingAccept });
        WaitForServer();
        // The port has to be read before the server is disposed, because the game will look for
        // the new server at the same address.
        int port = Server.Address.Port;
        Server.Dispose();
        // The follower goes on without a server. Its purchase cannot be answered, and this ends
        // when the screen about the lost connection opens.
        Follow(ServerScreen.IsOpen);

        StartServer(port);
        Idle();
        Gesture.Click(ServerScreen.Get()!.AcceptButton!.Rect.ScreenRect.Center).Perform();
        RunUntil(GameFlowManager.IsChangingModes);
        // Waits for the end of the mode change as well, because entering the base again must not
        // start in the middle of one.
        Follow(static () => !GameFlowManager.IsChangingModes() && TutorialManager.IsFinished(TutorialKey.FirstBuilding));
        Lines.Clear();
        EnterBaseAgain();
        // Entering the base again shows what the server has stored. Exactly one turret means that
        // the purchase was neither lost nor made twice.
        Assert.Single(Buildings, static building => building.GetData().m_Name == "BDef_MGTurret");
    }

    /// <summary>
    /// Both lessons lead through the same HUD button. Taking it away must end the lesson with one
    /// logged error instead of leaving the player locked in.
    /// </summary>
    [Theory]
    [InlineData(TutorialKey.ResupplyUnit, TutorialButton.BaseHUDUnits)]
    [InlineData(TutorialKey.OffRails_RankUpUnit, TutorialButton.BaseHUDUnits)]
    public void A_step_without_its_target_says_so_and_frees_the_input(TutorialKey lesson, TutorialButton target)
    {
        EnterBase();
        ServerInterface.GiveAllItems();
        WaitForServer();
        // An injured unit gives the resupply lesson its occasion, while the items above do so for
        // the rank lesson.
        ChangePlayer(static player => player.Belongings.Cards["Troop_Bosun"].Injured = ServerTime.UtcNowTimestamp);
        Forget(lesson);
        Follow(static () => TutorialChunkPlayer.IsPlaying());
        // The condition has a side effect on purpose: each time it is polled it clears the
        // registered buttons, so the lesson does not find its target between two polls either.
        Follow(() =>
        {
            // A HUD that is shown again would bring it back.
            TutorialManager.Get()!.ClearButtons();
            return !GameFlowManager.IsChangingModes() && TutorialManager.IsFinished(lesson);
        });
        Idle();
        // Missing, or disabled if the HUD is just coming back
        Assert.Contains($"its target {target} is ", Assert.Single(ErrorsIn(Lines)));
        // The blocker and the intercepted input are separate locks. Either one left on would keep
        // the player from doing anything after the lesson has gone.
        Assert.False(TutorialInputBlocker.Get()!.m_IsBlocking || InterceptInputBehaviour.IgnoreInput());
    }

    [Fact]
    public void A_lesson_does_not_interrupt_the_story()
    {
        // Looks for a Skarn map that brings a dialogue to the base, so the test depends on no
        // particular camp.
        PveMapData camp = DBManager.Tables.PveMaps.GetValues().First(static map => map.m_BaseDialogueCoreID.Length > 0 && map.m_Faction == Faction.Skarn);
        EnterBase();
        WaitForServer();
        ChangePlayer(player =>
        {
            (player.Played.Trophies, player.Played.Tier) = (200, 2);
            // Completes the camp which that map requires, so that its dialogue is due at the next
            // visit.
            player.Belongings.Keys[camp.m_RequiredCompleteID] = 3;
        });
        Forget(TutorialKey.OffRails_PVPRankUp);
        // Comparing with false also covers a missing HUD: null is not false, so this waits until
        // the HUD exists and a conversation is really running.
        RunUntil(static () => TutorialHUD.Get()?.IsConvoDone() == false);
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());
        // Once the conversation is over, the waiting lesson has to start by itself in the same
        // visit.
        SkipConversation();
        Follow(static () => TutorialManager.IsFinished(TutorialKey.OffRails_PVPRankUp));
    }

    /// <summary>
    /// An invitation points at something but forces nothing. The test takes other paths, by
    /// shortcut, tap and queued screen, and expects each to work and the invitation to return
    /// afterwards.
    /// </summary>
    [Fact]
    public void An_invitation_leaves_everything_else_to_the_player()
    {
        EnterBase();
        Forget(TutorialKey.LastOnRailsChunk);
        Follow(IsInviting);
        Idle();
        // The hole is the part of the blocker that is left open around the target, so it has to
        // exist whenever the invitation is shown.
        Assert.NotNull(TutorialInputBlocker.Get()!.Hole);

        GoToManager.Instance.GoTo("GoTo_HQ", "");
        Idle(2);
        // The shortcut makes the invitation step back, so the tap below reaches the building as it
        // would without a lesson.
        Assert.False(IsInviting());
        PlayerBuilding target = Buildings.Single(static building => building.IsHQ());
        Tap(target.GetUnit()!.GetCenter());
        Assert.Same(target, PlayerBaseMoveManager.Instance!.SelectedBuilding);
        // With the selection gone nothing else occupies the player, and the invitation must come
        // back together with its hole.
        PlayerBaseMoveManager.Instance.ClearBuildingSelection();
        Idle();
        Assert.True(IsInviting());
        Assert.NotNull(TutorialInputBlocker.Get()!.Hole);

        // A queued screen must open although the invitation is showing; if lessons held back the
        // queue, it would stay closed.
        ScreenManager.Get().EnqueueScreen(ScreenType.Achievements);
        Idle();
        Assert.True(ScreenManager.Get().IsScreenOpen(ScreenType.Achievements));
        Assert.Empty(ErrorsIn(Lines));
    }

    [Fact]
    public void The_way_to_the_first_camp_keeps_the_area_that_a_shortcut_has_selected()
    {
        EnterBase();
        ChangePlayer(static player => player.AddBuilding(BuildingDB.Get(NameId.Of("BBuild_Radar04"))!, 20, 20, 0));
        Forget(TutorialKey.LastOnRailsChunk);
        // The invitation has to be up before the shortcut is used, so that the lesson is under way
        // when the player reaches the map by another route.
        Follow(IsInviting);
        AchievableData task = MissionDB.Get("Mission_OpenArea")!;
        GoToManager.Instance.GoTo(task.GoToID, task.ID);
        RunUntil(static () => WorldMapManager.Get()?.SelectedArea != null);
        // Keeps the object itself, because the last check compares identity: selecting another
        // area, or none, fails it.
        WorldArea chosen = WorldMapManager.Get()!.SelectedArea!;

        // No follower is at work here: the lesson must finish on the map without a further click,
        // or that click could change the selected area.
        RunUntil(static () => TutorialManager.IsFinished(TutorialKey.LastOnRailsChunk));
        Assert.Same(chosen, WorldMapManager.Get()!.SelectedArea);
    }

    [Fact]
    public void A_replay_is_not_interrupted_by_the_lesson_that_waits_at_home()
    {
        EnterBase();
        Forget(TutorialKey.LastOnRailsChunk);
        Follow(IsInviting);
        var battle = new BattleInitData();
        battle.CheatSetupBattle("Camp_B01");
        battle.SetBattleTime(60);
        // Watch reports whether the replay could start. Without this check, a refused replay would
        // only show up as a long wait below.
        Assert.True(ReplayManager.Watch(new ReplayData { InitData = battle }));
        RunUntil(static () => GameFlowManager.InReplay() && !GameFlowManager.IsChangingModes());
        Idle(2);
        // The key is still missing, so the lesson remains open. Only being in a replay keeps it
        // from playing here.
        Assert.False(TutorialChunkPlayer.IsPlaying());
    }

    [Fact]
    public void Whoever_scouts_the_last_guided_battle_and_leaves_has_finished_the_lessons()
    {
        EnterBase();
        WaitForServer();
        // Only the key of the last guided battle is removed, so the restarted game takes up the
        // tutorial at that battle.
        ChangePlayer(static player => player.Belongings.Keys.Remove((int)TutorialKey.ThirdBattleBrask));
        // The game starts over from its first scene instead of through EnterBase, because the
        // start itself has to choose the way into the unfinished battle.
        RestartGame();
        AccountsManager.SetGDPRAccepted();
        Scenes.Load("Bootstrap");
        RunUntil(static () => TutorialHUD.Get()?.IsConvoDone() == false);
        SkipConversation();
        Do("Scout*/Back");
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        Idle();
        // The mail button belongs to the full HUD, which shows that the guided part is over. If it
        // cannot be found the value is null, and that fails the check as well.
        Assert.True(World.Find("NonCombatHUD/Left/Mail")?.ActiveInTree);
    }

    [Fact]
    public void A_crate_that_has_to_be_started_is_explained_as_soon_as_it_waits()
    {
        EnterBase();
        // The crate is given a type only, so it lies in the first place without having been
        // started.
        ChangePlayer(static player => player.Played.Crates[0] = new Crate { Type = nameof(CargoGrade.Bronze) });
        Forget(TutorialKey.TipStartCrate);
        // Starting the crate is the aim of the lesson, but its steps may go on afterwards. Waiting
        // for both catches a lesson that never ends.
        Follow(static () => PlayerWallet.Get()!.AreAnyCratesUnlocking() && !TutorialChunkPlayer.IsPlaying());
        Assert.Empty(ErrorsIn(Lines));
    }

    [Fact]
    public void A_player_who_leaves_the_first_crate_alone_is_not_taught_again_on_the_map()
    {
        EnterBase();
        ChangePlayer(static player => player.Played.Crates[0] = new Crate { Type = nameof(CargoGrade.Bronze) });
        Forget(TutorialKey.TipStartCrate);
        // Stops at the invitation, so the follower does not start the crate; the player closes the
        // menu instead and leaves for the map.
        Follow(IsInviting);
        ScreenManager.Get().CloseScreen(ScreenType.CargoMenu);
        Idle(.5);
        WorldMapButton.ClickedMap();
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        Idle();
        Assert.False(TutorialChunkPlayer.IsPlaying());
    }

    /// <summary>The place before the stores may be taken, also by the turret itself.</summary>
    [Theory]
    [InlineData(-7, -17, null)]
    [InlineData(-7, -17, "BBuild_OilProd01")]
    [InlineData(12, -16, null)]
    public void After_a_raid_the_player_moves_a_turret_to_the_stores(int x, int z, string? neighbour)
    {
        EnterBase();
        ChangePlayer(player =>
        {
            // In the third case the turret itself stands at (12, -16), the place before the
            // stores.
            player.AddBuilding(BuildingDB.Get(NameId.Of("BDef_MGTurret01"))!, x, z, 0);
            // In the second case an oil producer occupies that place, so the lesson has to find
            // another one close by.
            if (neighbour != null)
                player.AddBuilding(BuildingDB.Get(NameId.Of(neighbour))!, 12, -16, 0);
        });
        Forget(TutorialKey.MoveBuilding);
        Idle(2);
        // No store is damaged yet, so a turret alone must not start the lesson.
        Assert.False(TutorialChunkPlayer.IsPlaying());

        Buildings.First(static building => building.GetData().m_Name == "BBuild_MetalStor").DamageBuilding();
        // There is no new visit after the damage. A screen is only opened and closed again, and
        // the lesson has to notice the damage on the return to the base.
        ScreenManager.Get().OpenScreen(ScreenType.Achievements);
        Idle();
        Input.Inject.Press(Key.Escape);
        Vector3 before = Buildings.Single(static building => building.GetData().m_Name == "BDef_MGTurret").GetPosition();
        Follow(static () => TutorialManager.IsFinished(TutorialKey.MoveBuilding));
        Vector3 after = Buildings.Single(static building => building.GetData().m_Name == "BDef_MGTurret").GetPosition();
        Assert.NotEqual(before, after);
        // A turret left at (-7, -17) would be about 19 away and fail. In the third case the
        // distance starts at 0, so only the comparison above proves that the turret was moved.
        Assert.InRange(Vector3.Distance(new Vector3(12, 0, -16), after), 0, 6);
        Assert.Empty(ErrorsIn(Lines));
    }

    /// <summary>The page would open at the missions.</summary>
    [Fact]
    public void The_lesson_of_the_first_reward_finds_it()
    {
        EnterBase();
        ChangePlayer(static player => player.Belongings.Keys[SECOND_CAMP] = 3);
        Forget(TutorialKey.AchievementChunk);
        Follow(static () => TutorialManager.IsFinished(TutorialKey.AchievementChunk));
        Assert.Empty(ErrorsIn(Lines));
    }

    [Fact]
    public void The_lesson_of_the_first_rank_finds_its_card_in_a_collection_left_on_another_filter()
    {
        EnterBase();
        Forget(TutorialKey.OffRails_RankUpUnit);
        var cards = ScreenManager.Get().OpenScreen<UnitCollectionSelector>(ScreenType.UnitCollectionGrid)!;
        Idle();
        // The Spell filter hides the unit that the lesson wants to show. It is set before the
        // items arrive and stays when the collection is closed.
        cards.Filter!.SetFilter(CardFilter.Spell);
        ServerInterface.GiveAllItems();
        WaitForServer();
        cards.Close();
        Follow(static () => TutorialManager.IsFinished(TutorialKey.OffRails_RankUpUnit));
        Assert.Empty(ErrorsIn(Lines));
    }

    [Fact]
    public void The_lesson_of_the_first_level_waits_for_a_unit_in_view_and_spares_those_who_know()
    {
        EnterBase();
        Forget(TutorialKey.UpgradeUnitChunk);
        // The filter must survive closing and reopening, because OpenCards below relies on it to
        // keep the units out of view.
        OpenCards().Filter!.SetFilter(CardFilter.Spell);
        Give("Sp_B_Mail", 10);
        Give("Troop_Deckhand", 4);
        OpenCards();
        // The Deckhand could be levelled but is filtered out, and the spell does not count as a
        // unit, so the lesson has to wait.
        Assert.False(TutorialChunkPlayer.IsPlaying());

        OpenCards().Filter!.SetFilter(CardFilter.All);
        OpenCards();
        Follow(static () => TutorialManager.IsFinished(TutorialKey.UpgradeUnitChunk));
        Assert.Equal(["Troop_Deckhand"], GetLevelledCards());

        // The Bosun can be levelled now and the lesson is open again, but the Deckhand's level
        // proves that the player knows how.
        Give("Troop_Bosun", 4);
        Forget(TutorialKey.UpgradeUnitChunk);
        OpenCards();
        // RunUntil takes no steps for the player, so the lesson has to finish by itself, and the
        // Bosun must still be at its first level afterwards.
        RunUntil(static () => TutorialManager.IsFinished(TutorialKey.UpgradeUnitChunk));
        Assert.Equal(["Troop_Deckhand"], GetLevelledCards());
        Assert.Empty(ErrorsIn(Lines));

        // Closes the collection first, because the lesson is looked for when the screen opens and
        // a screen that is already open would not open anew.
        UnitCollectionSelector OpenCards()
        {
            ScreenManager.Get().CloseScreen(ScreenType.UnitCollectionGrid);
            Idle();
            var cards = ScreenManager.Get().OpenScreen<UnitCollectionSelector>(ScreenType.UnitCollectionGrid)!;
            Idle();
            return cards;
        }

        static IEnumerable<string> GetLevelledCards() => UnitCollectionSelector.FilterPanels(CardFilter.All)
            .Where(static card => card.GetLevel() > 1).Select(static card => card.GetSquadData().m_Name);
    }

    /// <summary>The device remembers the page, also for the next player. Each opening lists the packs anew. They need no free crate place.</summary>
    [Fact]
    public void The_lesson_of_the_first_pack_finds_it_in_a_store_left_on_another_page()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            // Fills all four crate places, so a pack that needed a free one could not be taken.
            for (int place = 0; place < 4; place++)
                player.Played.Crates[place] = new Crate { Type = nameof(CargoGrade.Bronze) };
        });
        Forget(TutorialKey.ShopPack);
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)!.Initialize("");
        Idle();
        Do("Store/Page/Tabs/Resources");
        // The camp is completed in the wallet while the store shows another page, so closing the
        // store is what lets the lesson begin.
        PlayerWallet.Get()!.AddKeyWithQuantity(FIRST_CAMP, 3);
        ScreenManager.Get().CloseScreen(ScreenType.Store);
        Follow(static () => PlayerWallet.Get()!.HasTutorialKey(TutorialKey.ShopPack));
        Assert.Empty(ErrorsIn(Lines));
    }

    [Fact]
    public void A_player_who_acts_before_the_lessons_gets_their_gifts_without_them()
    {
        TutorialKey[] lessons = [TutorialKey.RadarUnitBrask, TutorialKey.UpgradeBuildingChunk, TutorialKey.ShopPack, TutorialKey.ResupplyUnit];
        EnterBase();
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);
        // Does beforehand what the lessons teach: a higher headquarters, a radar, a completed camp
        // and a bought welcome pack.
        ChangePlayer(static player =>
        {
            player.Played.Buildings.Values.First(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ02";
            player.AddBuilding(BuildingDB.Get(NameId.Of("BBuild_Radar01"))!, 20, 20, 0);
            player.Belongings.Keys[FIRST_CAMP] = 3;
            player.Belongings.Purchases["Pack_Welcome"] = new PurchaseCount(0, 1);
        });
        Forget(lessons);
        // No follower runs, so a lesson that waited for a click would never finish and the test
        // would fail.
        RunPastLevelUpsUntil(() => Array.TrueForAll(lessons, TutorialManager.IsFinished));
        WaitForServer();
        Assert.Equal(diamonds + 55, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.HardCurrency));

        EnterBaseAgain();
        // The second visit must leave the balance alone. A gift handed out again would raise it
        // above the 55.
        Assert.Equal(diamonds + 55, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.HardCurrency));
        string[] gifts = [];
        // Copies the list out of the stored player. The comparison is exact, so a missing, doubled
        // or differently ordered gift fails.
        ChangePlayer(player => gifts = [.. player.Belongings.Gifts]);
        Assert.Equal(["Gift_105_Diamonds", "Gift_210_Diamonds", "Gift_210_Oil", "Gift_320_Metal", "Gift_321_Oil"], gifts);
    }

    /// <summary>The gift came in an earlier visit, before the game was closed.</summary>
    [Fact]
    public void The_lesson_of_the_first_pack_waits_for_a_player_who_has_spent_its_gift()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            player.Belongings.Keys[FIRST_CAMP] = 3;
            player.Belongings.Gifts.Add("Gift_105_Diamonds");
            player.Belongings.Modifiers.Add(new DisplayModifier(0, (int)TutorialKey.ShopPack, -50));
            // With the gift recorded as received, 49 is one short of the 50 at which the lesson
            // starts further down.
            player.Wallet.Amounts[0] = 49;
        });
        Forget(TutorialKey.ShopPack);
        Idle(2);
        Assert.False(TutorialChunkPlayer.IsPlaying());

        ChangePlayer(static player => player.Wallet.Amounts[0] = 50);
        EnterBaseAgain();
        Follow(static () => PlayerWallet.Get()!.HasTutorialKey(TutorialKey.ShopPack));
        Assert.Empty(ErrorsIn(Lines));
    }

    /// <summary>
    /// Every missing link gives false, from the chunk player down to the step. The step must also
    /// have started, since it can be current before it shows anything.
    /// </summary>
    private static bool IsInviting() => TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep() is InviteStep step && step.IsStarted();

    /// <summary>
    /// Removes the keys on the server's side and enters the base again, because the running game
    /// would otherwise go on with the keys it has loaded. The wait comes first so that requests
    /// still under way do not mix with the change.
    /// </summary>
    private void Forget(params TutorialKey[] keys)
    {
        WaitForServer();
        ChangePlayer(player => Array.ForEach(keys, key => player.Belongings.Keys.Remove((int)key)));
        EnterBaseAgain();
    }

    /// <summary>
    /// Runs the follower beside the game until its condition holds, and closes level-up screens
    /// meanwhile. If the follower fails, the message lists the errors and the tutorial's own log
    /// lines, which tell at which step it got stuck.
    /// </summary>
    private void Follow(Func<bool> until)
    {
        RoutineHandle player = GameFlowManager.Get().Run(new TutorialFollower(Faction.Brask).Follow(until));
        RunPastLevelUpsUntil(() => !player.Running);
        Assert.False(
            player.Failed,
            string.Join("\n", Lines.Where(static line => line.Kind >= LogKind.Error || line.Text.StartsWith("[Tutorial", StringComparison.Ordinal))));
    }
}
