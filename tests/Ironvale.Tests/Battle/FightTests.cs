/*
 * Plays whole battles without a screen and checks how they are won, ended, settled, recorded and
 * replayed. Most tests take one of two ways in: Begin with Finish runs a fight to its result,
 * while EnterFirstCamp stops as soon as fighting starts and leaves the test to act on the managers
 * by hand. AfterFirstDrop slips an action such as WipeOut or Retreat into a running fight. The
 * managers are reached through static accessors, so a test has to enter a battle before it asks
 * for them.
 */
using System.Collections;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Whole battles, from the loading of the scene to the server's response.</summary>
public sealed class FightTests : WholeGameTest
{
    /// <summary>
    /// The tests derive their own options from this with a with-expression, which copies the record
    /// and leaves the shared one as it is.
    /// </summary>
    private static readonly FightOptions s_FirstCamp = new() { Row = "Camp_B01", Seed = 1, Auto = true };

    /// <summary>
    /// Evaluated anew at each use, so it covers what has been logged up to that moment.
    /// </summary>
    private IEnumerable<string> Errors => Lines.Where(static line => line.Kind >= LogKind.Error).Select(static line => line.Text);

    [Theory]
    [InlineData("Camp_B01")]
    [InlineData("Camp_B02")]
    [InlineData("Camp_B03")]
    [InlineData("Camp_S01")]
    [InlineData("Camp_S02")]
    [InlineData("Camp_S03")]
    public void The_scripted_attacker_wins_the_first_camps(string row)
    {
        FightResult result = Finish(Begin(s_FirstCamp with { Row = row }));

        Assert.Equal((3, "HQ"), (result.Stars, result.Ended));
        // The wallet keeps the best result of a camp as the quantity of its completion key, hence
        // three keys for three stars.
        Assert.Equal(3, PlayerWallet.Get()!.KeyCount(PveMapDB.Get(row)!.m_CompleteID));
    }

    [Theory]
    [InlineData(BattleEnding.HQ)]
    [InlineData(BattleEnding.Time)]
    [InlineData(BattleEnding.WipeOut)]
    [InlineData(BattleEnding.Retreat)]
    public void Every_ending_is_settled_exactly_once(BattleEnding ending)
    {
        int settled = 0;
        ServerInterface.OnBattleComplete += _ => settled++;
        // Without the scripted attacker nobody brings down the headquarters, so the clock can run
        // out. The HQ case keeps the attacker and needs no action of its own.
        Fight fight = Begin(s_FirstCamp with { Auto = ending != BattleEnding.Time });
        fight.Run(AfterFirstDrop(fight, ending switch { BattleEnding.WipeOut => WipeOut, BattleEnding.Retreat => Retreat, _ => null }));

        Assert.Equal(ending.ToString(), Finish(fight).Ended);

        VictoryConditions victory = VictoryConditions.Get()!;
        // The battle is over by now. These calls try the other endings on top of it, and the wait
        // beyond MAX_DURATION gives the clock its chance too; neither the count of responses nor
        // the ending may change.
        victory.Retreat();
        victory.StartHQDeath();
        victory.EndHQDeath();
        Idle(VictoryConditions.MAX_DURATION + 1);
        WaitForServer();
        Assert.Equal((1, ending), (settled, victory.Ending));
        RunUntil(static () => World.Find("BattleRewards/Buttons")?.ActiveInTree == true);
        string? reason = World.Find("BattleRewards/Advice/Shortfall")?.Get<Text>()!.Value;
        // Comparing two truths checks both directions: the wipe-out text must appear after a
        // wipe-out and must not appear after another ending. The injury of the hero below is
        // checked in the same way.
        Assert.Equal(ending == BattleEnding.WipeOut, reason == LocUtil.Localize("Text_Defeat_WipeOut"));
        Assert.Equal(ending == BattleEnding.WipeOut, PlayerWallet.Get()!.GetUnitRoster().SafeGetByName("Hero_Grannik")!.IsInjured());
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_win_also_says_that_it_ended_early()
    {
        Fight fight = Begin(s_FirstCamp);
        fight.Run(AfterFirstDrop(fight, static () =>
        {
            // The star is granted by hand before the squad dies, which makes a battle that is won
            // with one star and yet ends as a wipe-out.
            BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1);
            WipeOut();
        }));

        Assert.Equal((1, nameof(BattleEnding.WipeOut)), (Finish(fight).Stars, fight.Result!.Ended));
        RunUntil(static () => World.Find("BattleRewards/Buttons")?.ActiveInTree == true);
        Assert.True(World.Find("BattleRewards/Advice")!.ActiveInTree);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void A_seed_gives_the_same_battle_again_whatever_was_played_before(double framesPerSecond)
    {
        // Both runs of a case use the same frame rate; the recordings at 30 and 60 frames are not
        // compared with each other.
        FightOptions options = s_FirstCamp with { Row = "Camp_S03", Seed = 7 };
        Finish(Begin(options), framesPerSecond);
        string first = WriteReplay();

        // A different camp, left by retreat, comes between the two runs, so that anything it
        // leaves behind in static state would show up as a difference in the second recording.
        Fight abandoned = Fight.Start(s_FirstCamp with { Row = "Camp_B02" });
        abandoned.Run(AfterFirstDrop(abandoned, Retreat));
        Finish(abandoned);
        Finish(Fight.Start(options), framesPerSecond);

        Assert.Equal(first, WriteReplay());
    }

    [Fact]
    public void Among_equally_near_buildings_a_squad_takes_the_turret_first_and_the_headquarters_last()
    {
        EnterFirstCamp();
        UnitManager units = UnitManager.Get()!;
        var away = new Vector3(500, 0, 500);
        // The least wanted is the nearest.
        BuildingRole[] roles = [BuildingRole.HQ, BuildingRole.Resource, BuildingRole.Turret];
        foreach ((int index, BuildingRole role) in roles.Index())
        {
            BuildingUnit building = units.GetAllBuildings().First(building => building!.GetBuildingData()!.m_Role == role)!;
            // Adding the radius of the hit box puts the near edges at 10, 11 and 12 metres for
            // headquarters, resource and turret. A choice by distance alone would thus give the
            // reverse of the expected order.
            building.Transform.Position = away + new Vector3(10 + index + building.GetHitBoxRadius(), 0, 0);
        }

        Unit deckhand = units.SpawnSingle(away, Quaternion.Identity, NameId.Of("Troop_Deckhand01"), RankupData.NO_RANK, Team.Attacker)!;
        // No frame runs between the spawn and the targeting, so the new unit is taken in by hand.
        units.UpdateNewUnits();

        List<BuildingRole> chosen = [];
        // Blacklisting the target makes AutoTarget move on to the next choice. The loop ends when
        // it returns no building, so the expected list of three also shows that the rest of the
        // camp, far away, is not chosen.
        for (BaseTargetingSO targeting = deckhand.GetTargeting()!; targeting.AutoTarget() is BuildingUnit target; targeting.BlackList(target))
            chosen.Add(target.GetBuildingData()!.m_Role);
        Assert.Equal([BuildingRole.Turret, BuildingRole.Resource, BuildingRole.HQ], chosen);
    }

    [Fact]
    public void A_repeated_camp_counts_only_the_stars_beyond_the_best_result()
    {
        EnterFirstCamp();
        int key = BattleInitData.Get().GetPveData()!.m_CompleteID;
        // One key stands for an earlier result of one star. Two objectives are then met, so the
        // retreat must report 2 − 1 = 1 new star and raise the key count to 2.
        PlayerWallet.Get()!.AddKeyWithQuantity(key, 1);
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1);
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction2);

        VictoryConditions.Get()!.Retreat();

        Assert.Equal((1, 2), (BattleStats.NewStars, PlayerWallet.Get()!.KeyCount(key)));
    }

    [Fact]
    public void A_building_pays_its_action_points_in_steps_as_it_loses_health()
    {
        EnterFirstCamp();
        BuildingUnit headquarters = UnitManager.Get()!.GetAllBuildings().First(static building => building!.GetBuildingData()!.IsHQ())!;
        // Health that has to be lost for one action point. The first hit stops 1 short of it and
        // pays nothing; the second adds 2, which crosses the step and pays a single point.
        float step = headquarters.GetHealth().GetMaxHealth() / headquarters.GetBuildingData()!.m_APValue;
        ActionPoints points = ActionPoints.Get()!;
        points.SetAP(0);

        // Nothing regenerates during the countdown.
        HitManager.ApplyHit(new Hit(null, headquarters, new AttackInfo(step - 1)));
        Idle(3);
        Assert.Equal(0, points.GetActionPoints());
        HitManager.ApplyHit(new Hit(null, headquarters, new AttackInfo(2)));
        Idle(4);
        Assert.Equal(1, points.GetActionPoints());

        // An award must not cost the point that has just arrived.
        points.AddAP();
        points.GenerateAP(1, headquarters.GetRootTransform());
        Idle(4);
        // One point from the damage, one from AddAP and one from GenerateAP make three; the wait
        // lets the last one arrive.
        Assert.Equal(3, points.GetActionPoints());
    }

    [Fact]
    public void Stars_come_with_the_shown_destruction_even_while_every_building_stands()
    {
        EnterFirstCamp();
        // Half of its health leaves each building standing, yet it has to be enough for the first
        // star and too little for the second. The loop runs over a copy, so hits cannot disturb
        // the list under it.
        foreach (BuildingUnit? building in UnitManager.Get()!.GetAllBuildings().ToArray())
            HitManager.ApplyHit(new Hit(null, building, new AttackInfo(building!.GetHealth().GetMaxHealth() / 2)));

        Assert.True(BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1));
        Assert.False(BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction2));
    }

    [Fact]
    public void What_still_hits_after_the_end_changes_nothing()
    {
        EnterFirstCamp();
        int hits = 0;
        // Hooked up before the retreat, so a count of 0 shows that the later hits were turned away
        // and not merely missed.
        HitManager.OnHit += _ => hits++;
        VictoryConditions.Get()!.Retreat();
        foreach (BuildingUnit? building in UnitManager.Get()!.GetAllBuildings().ToArray())
            HitManager.ApplyHit(new Hit(null, building, new AttackInfo(AttackInfo.FATAL)));

        Assert.Equal((0, 0), (hits, BattleStats.StarsEarned));
        Assert.Equal(0, ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building));
    }

    [Fact]
    public void A_building_that_falls_in_the_last_frame_is_reported()
    {
        BuildingUnit? last = null;
        Fight fight = Begin(s_FirstCamp with { Row = "Rival_S06_1" });
        fight.Run(AfterFirstDrop(fight, () =>
        {
            // Takes the first building whose ID is not negative. The fatal hit and the retreat
            // follow in the same call with no frame between them, so the loss has to be recorded
            // at once or it is missing from the report.
            last = UnitManager.Get()!.GetAllBuildings().Find(static building => building?.GetID() >= 0);
            HitManager.ApplyHit(new Hit(null, last, new AttackInfo(AttackInfo.FATAL)));
            VictoryConditions.Get()!.Retreat();
        }));

        Finish(fight);
        Assert.Contains(last!.GetID(), BattleStats.GetDestroyedBuildings());
    }

    [Fact]
    public void A_raid_on_a_player_reports_the_buildings_it_destroyed_and_can_be_watched_from_the_server()
    {
        EnterFirstCamp();
        Messages.BattleRewards? rewards = null;
        ServerInterface.OnBattleComplete += response => rewards = response;
        List<PlayerBuilding> buildings = PlayerData.GetPlayerBaseData().GetBuildings(Faction.Skarn);
        BattleInitData battle = BattleInitData.Get();
        // The battle data must be complete before StartPvp and the change of mode. The player
        // raids a copy of their own base, under their own user ID as the opponent.
        battle.SetPvp(true);
        battle.SetSkipPreBattle(true);
        battle.SetMapFaction(Faction.Skarn);
        battle.SetNode("PVP_Z1_A8_N1");
        battle.SetPvpOpponentID(PlayerWallet.Get()!.GetUserID());
        buildings.ForEach(static building => OpponentData.Get().AddBuilding(new OpponentData.Building(building)));
        ServerInterface.SelfPVP();
        ServerInterface.Get()!.StartPvp();
        GameFlowManager.SetGameModeInternal(GameMode.Battle);
        RunUntil(static () => !GameFlowManager.IsChangingModes(), 120, frame: 0);

        World.Create("Attacker").Add<ScriptedAttacker>();
        RunUntil(() => rewards != null, 120);

        // A building counts as fallen when its unit is dead or no longer found: a missing unit
        // yields null, which also differs from false. Both lists are sorted because the order of
        // destruction does not matter.
        IEnumerable<int> fallen = buildings.Select(static building => building.GetBuildingID())
            .Where(static id => UnitManager.Get()!.GetUnit(id)?.GetHealth().IsDead() != false);
        Assert.Equal(fallen.Order(), BattleStats.GetDestroyedBuildings().Order());
        Assert.True(rewards!.rewards!["trophies"] > 0);

        int stars = BattleStats.StarsEarned;
        string attacker = PlayerWallet.Get()!.GetUserID();
        // Waits for the compressed recording to leave the disk, then for the request for its
        // address to finish; the replay is read only after that.
        RunUntil(static () => !Files.Exists(ReplayDownloader.COMPRESSED_FILE_FULLPATH));
        RunUntil(ReplayDownloader.Instance!.TryGetReplayURL(rewards.replay_id, attacker)!.IsDone);
        Assert.NotNull(ReplayDownloader.GetReplayDataFromFile(rewards.replay_id, attacker));
        string file = ReplayDownloader.GetReplayFullPath(ReplayDownloader.GetReplayKey(rewards.replay_id, attacker));
        Assert.Equal(stars, Finish(Fight.Start(new FightOptions { ReplayFile = file })).Stars);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_replay_has_the_deaths_and_stars_of_its_battle()
    {
        string file = Files.Resolve("fight.gz");
        // The battle writes its recording to the file, which the second fight then plays back
        // instead of being fought.
        FightResult battle = Finish(Begin(s_FirstCamp with { Row = "Camp_B03", Spells = ["Sp_B_Mail02"], RecordFile = file }));

        FightResult replay = Finish(Fight.Start(new FightOptions { ReplayFile = file }));

        Assert.Equal((battle.Stars, battle.Deaths), (replay.Stars, replay.Deaths));
        Assert.DoesNotContain(Lines, static line => line.Text.Contains("Player.OnEvent()", StringComparison.Ordinal));
    }

    [Fact]
    public void A_battle_loads_from_downloaded_bundles_and_leads_back()
    {
        EnterBase();

        // Starts the fight directly, past Begin and its call of RegisterMaterials.
        Assert.Equal(3, Finish(Fight.Start(s_FirstCamp)).Stars);

        GameFlowManager.SetGameMode(GameMode.Base);
        RunUntil(static () => !GameFlowManager.IsChangingModes());
        Assert.Empty(Errors);
    }

    private static Fight Begin(FightOptions options)
    {
        GameWorld.RegisterMaterials();
        return FightStart.Begin(options);
    }

    /// <summary>
    /// A routine for Fight.Run. It waits until the fight is on and a leader exists, lets three more
    /// seconds pass and then acts once; with a null action it does nothing more.
    /// </summary>
    private static IEnumerator AfterFirstDrop(Fight fight, Action? act)
    {
        yield return Wait.Until(() => fight.IsFighting && UnitManager.Get()!.GetLeader() != null);
        yield return Wait.Seconds(3);
        act?.Invoke();
    }

    private static void WipeOut()
    {
        // The list is copied before the hits, since deaths may change the one the manager holds.
        foreach (Unit unit in UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(static unit => unit.GetTeam() == Team.Attacker).ToList())
            HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(1e6f)));
        ActionPoints.Get()!.SetAP(0);
    }

    /// <summary>
    /// Goes through the handler of the retreat button, which it calls twice, rather than through
    /// VictoryConditions.
    /// </summary>
    private static void Retreat()
    {
        UnitHUD hud = ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)!;
        hud.OnRetreatClicked();
        hud.OnRetreatClicked();
    }

    /// <summary>Every spawn, hit and step of the battle just fought.</summary>
    private static string WriteReplay()
    {
        ReplayData replay = RecordManager.Instance!.GetReplayData();
        return Json.Write(new { replay.SpawnEvents, replay.HitEvents, replay.MoveEvents });
    }

    /// <summary>
    /// With Auto off no scripted attacker plays, so what happens after the return is up to the
    /// test.
    /// </summary>
    private void EnterFirstCamp()
    {
        Fight fight = Begin(s_FirstCamp with { Auto = false });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
    }

    /// <summary>
    /// Takes frames per second but hands on the length of a step, so 30 becomes 1/30 s and the
    /// default comes back to HeadlessFight.STEP. It also fails the test if an error has been logged
    /// by the end.
    /// </summary>
    private FightResult Finish(Fight fight, double framesPerSecond = 1 / HeadlessFight.STEP)
    {
        FightResult result = HeadlessFight.Run(fight, 1 / framesPerSecond);
        Assert.Empty(Errors);
        return result;
    }
}
