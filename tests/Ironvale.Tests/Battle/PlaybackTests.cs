/*
 * Plays replays in the whole game and checks that they repeat their battle, obey the controls and
 * fail with a notice. Most tests call Watch, which starts the fight and lets a callback write the
 * replay file, then run until the fight is on and look at units or screens. Where a test needs
 * special events, it turns an empty battle from MakeReplay into JSON, replaces single keys and
 * compresses the result. Some then call ReplayProcess themselves, to set up an order of events
 * within one frame that would be hard to time. The rest cover random battles and the store on
 * disk.
 */
using System.Text.Json.Nodes;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Watching replays: the controls, files that can't be played, the store on disk, and random battles played back.</summary>
public sealed class PlaybackTests : WholeGameTest
{
    /// <summary>
    /// Long enough for all the measurements of the speed test, short enough to wait for the end of
    /// the replay.
    /// </summary>
    private const float BATTLE_SECONDS = 12;

    /// <summary>
    /// The callbacks write to this path and the fight's options read from it, so both have to use
    /// the same property.
    /// </summary>
    private static string ReplayFile => Files.Resolve("replay.gz");

    [Fact]
    public void Random_battles_end_without_faults_and_play_back_alike()
    {
        GameWorld.RegisterMaterials();
        var series = new FightSeries();

        // The three rounds share one series and are all played even if one fails. The message
        // begins with the round's arguments, so a failing battle can be identified.
        Assert.All(Enumerable.Range(1, 3), number =>
        {
            SoakRound round = SoakRound.Play(series, number);
            Assert.True(round.Faults.Length == 0, string.Join('\n', [round.Arguments, .. round.Faults]));
        });
    }

    [Fact]
    public void A_replay_has_the_walls_and_the_plane_of_its_battle_whichever_side_its_viewer_plays()
    {
        GameWorld.RegisterMaterials();
        var series = new FightSeries();
        // This raid has to run first, because it records the file that the last Look plays.
        var raid = new FightOptions { Row = "Rival_S06_1", Auto = true, Landings = 0, RecordFile = ReplayFile };

        (int Walls, string Plane) battle = Look(raid);
        // The other raid must bring another plane. Otherwise a replay that always showed the same
        // plane would pass the comparison below.
        Assert.NotEqual(battle.Plane, Look(new FightOptions { Row = "Rival_B06_1", Auto = true, Landings = 0 }).Plane);

        // Rules out that the two battles agree only because neither has any walls.
        Assert.True(battle.Walls > 0);
        Assert.Equal(battle, Look(new FightOptions { ReplayFile = ReplayFile }));

        (int Walls, string Plane) Look(FightOptions options)
        {
            // The counts are read from the managers after the run, so each result has to be taken
            // before the next fight starts.
            HeadlessFight.Run(series.Start(options));
            int walls = UnitManager.Get()!.GetAllBuildings()
                .Count(static building => building?.GetData().m_Name.EndsWith("TrapWall", StringComparison.Ordinal) == true);
            return (walls, SpellManager.Get().GetPlanePrefab()!.Name);
        }
    }

    [Fact]
    public void A_walker_moves_in_every_frame_on_a_fast_monitor_and_the_camera_follows()
    {
        const string START = """{ "PositionX": 3, "PositionZ": -12 }""";
        Fight fight = Watch(static () =>
        {
            JsonNode replay = JsonNode.Parse(Json.Write(MakeReplay()))!;
            replay["SpawnEvents"] = JsonNode.Parse(
                $$"""[{ "UnitID": {{NameId.Of("Troop_Deckhand01")}}, "Team": 1, "InstanceID": -90, "Position": {{START}} }]""");
            // Move lists are keyed by the unit's instance, here the same -90 as in the spawn
            // event. Direction 90 leads along X, the axis that is measured below.
            replay["MoveEvents"] = JsonNode.Parse(
                $$"""{ "-90": { "StartPosition": {{START}}, "List": [{ "Direction": 90, "Distance": 9, "StartTime": 0, "Duration": 600 }] } }""");
            BraskUtil.CompressUsingGZip(replay.ToJsonString(), ReplayFile);
        });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Idle(4);

        Transform walker = UnitManager.Get()!.GetUnit(-90)!.Transform;
        Assert.True(TopDownCameraManager.IsInFreeView(walker.Position));
        for (int frame = 0; frame < 30; frame++)
        {
            float before = walker.Position.X;
            // The step is shorter than that of an ordinary screen. A walker moved only in some of
            // the frames would give 0 in the others and fall below the lower bound, and one that
            // jumped to catch up would exceed the upper one. The bounds stand for about .6 to 1.3
            // metres a second.
            Host.Step(1 / 144.0);
            Assert.InRange(walker.Position.X - before, .004f, .009f);
        }
    }

    [Fact]
    public void A_squad_lands_from_one_barge_and_lights_its_card()
    {
        Fight fight = Watch(static () =>
        {
            JsonNode replay = JsonNode.Parse(Json.Write(MakeReplay("Camp_B05")))!;
            // Two soldiers of one squad land in the same frame, and a hero and a vehicle much
            // later. That makes three cards, of which only the squad's is due when the test looks.
            replay["SpawnEvents"] = new JsonArray(
                Land("Troop_Bosun03", -90, squad: 2, frame: 60), Land("Troop_Bosun03", -91, squad: 2, frame: 60),
                Land("Hero_Grannik03", -92, Unit.NO_SQUAD, frame: 900), Land("Veh_Trundle03", -93, Unit.NO_SQUAD, frame: 960));
            // An event without any fields and a unit with an empty list of hits: playback has to
            // get past both.
            replay["SpellEvents"] = JsonNode.Parse("[{}]");
            replay["HitEvents"] = JsonNode.Parse("""{ "-90": [] }""");
            BraskUtil.CompressUsingGZip(replay.ToJsonString(), ReplayFile);
        });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Transform[] cards = [.. World.All<ReplayCard>().Select(static card => card.Transform)];
        Assert.Equal([1, 1, 1], cards.Select(static card => card.LocalScale.X));
        Idle(1.5);

        // Two soldiers but one barge, since they share squad and frame. One card has grown from
        // its scale of 1, and the later two haven't.
        Assert.Single(World.All<LandingBarge>());
        Assert.Single(cards, static card => card.LocalScale.X > 1);

        // The lowest bit of the id places neighbours a metre apart: -90 gives 11 and -91 gives 12,
        // as the lowest bit of a negative odd number is set too.
        static JsonNode? Land(string card, int id, int squad, int frame) => JsonNode.Parse(
            $$"""
            { "UnitID": {{NameId.Of(card)}}, "Team": 1, "SquadID": {{squad}}, "InstanceID": {{id}}, "Frame": {{frame}},
              "Position": { "PositionX": {{11 + (id & 1)}}, "PositionZ": 0 } }
            """);
    }

    /// <summary>
    /// At high speed the end of an action can be due in the same frame as its event, and comes first. What appears far away or later was
    /// summoned by somebody else.
    /// </summary>
    [Theory]
    [InlineData(0, 100, true)]
    [InlineData(25, 100, false)]
    [InlineData(0, 150, false)]
    public void A_unit_that_is_cut_short_in_playback_still_summons_what_it_did_in_the_battle(float distance, int born, bool hasSummoned)
    {
        const int CALLER = -90, CALLED = -91, SQUAD = 7;
        Fight fight = Watch(() =>
        {
            JsonNode replay = JsonNode.Parse(Json.Write(MakeReplay("Camp_B05")))!;
            int card = NameId.Of("Troop_Signaller05");
            replay["InitData"]!["m_Cards"] = JsonNode.Parse($$"""[{ "ID": {{card}}, "Rank": 2, "Source": 1 }]""");
            replay["SpawnEvents"] = JsonNode.Parse(
                $$"""[{ "UnitID": {{card}}, "Rank": 2, "Team": 1, "SquadID": {{SQUAD}}, "InstanceID": {{CALLER}} }]""");
            // The summoned unit has no spawn event. Its move list alone tells where it started and
            // when it was born, and these two values decide whether it belongs to the caller.
            replay["MoveEvents"] = JsonNode.Parse(
                $$"""{ "{{CALLED}}": { "StartPosition": { "PositionX": {{distance}} }, "Born": {{born}}, "List": [] } }""");
            BraskUtil.CompressUsingGZip(replay.ToJsonString(), ReplayFile);
        });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Idle(2);

        Unit caller = UnitManager.Get()!.GetUnit(CALLER)!;
        // Starts the summoning by hand and ends it two lines later with no frame in between, so
        // its own event can't have come. Nobody may have appeared before the end; whoever is owed
        // then appears at the end itself.
        caller.GetProcessor().ReplayProcess(caller.GetAction<SummonAction2>()!.GetIndex(), null);
        Assert.Null(UnitManager.Get()!.GetUnit(CALLED));
        caller.GetProcessor().ReplayProcess(ReplayDataProcess.END_OF_ACTION, null);

        // The new unit also has to be in the caller's squad. At distance 0 and born at 100 both
        // ids are listed; 25 metres away or born at 150, the caller stands alone.
        Assert.Equal(hasSummoned ? [CALLER, CALLED] : [CALLER], UnitManager.Get()!.GetSquad(SQUAD).Select(static unit => unit.GetID()));
    }

    /// <summary>Both barracks lack guards here. In the battle, the first one made up for a loss of the second, whose guards have another level.</summary>
    [Fact]
    public void Barracks_make_up_for_the_same_loss_in_playback_as_in_the_battle()
    {
        // Buildings are numbered from 1 in the order of the list below, so 2 is the first
        // barracks.
        const int BARRACKS = 2, GUARD = -91;
        int card = NameId.Of("Troop_Intern09");
        Fight fight = Watch(() =>
        {
            ReplayData replay = MakeReplay();
            replay.InitData!.SetPvp(true);
            replay.InitData.SetMapFaction(Faction.Skarn);
            (string Card, float X)[] buildings = [("SBuild_HQ05", -12), ("SDef_Barracks01", 0), ("SDef_Barracks05", 12)];
            for (int i = 0; i < buildings.Length; i++)
                replay.InitData.GetOpponentData().AddBuilding(new OpponentData.Building(i + 1, NameId.Of(buildings[i].Card), buildings[i].X, 0));
            // The guard is known only from what he did and from his move list, whose UnitID holds
            // his card. That card is the one to be spawned.
            replay.AddProcessEvent(new ReplayDataProcess(GUARD, frame: 120));
            replay.MoveEvents[GUARD] = new ReplayDataMoveList { UnitID = card };
            replay.Save(ReplayFile);
        });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Idle(2);

        Unit barracks = UnitManager.Get()!.GetUnit(BARRACKS)!;
        // The first barracks is told to spawn and finish at once. The guard must have the recorded
        // card and not one chosen by this barracks; if nobody appears, the null fails the
        // comparison as well.
        barracks.GetProcessor().ReplayProcess(barracks.GetAction<SpawnBuildingAction2>()!.GetIndex(), null);
        barracks.GetProcessor().ReplayProcess(ReplayDataProcess.END_OF_ACTION, null);

        Assert.Equal(card, UnitManager.Get()!.GetUnit(GUARD)?.GetData().GetID());
    }

    /// <summary>At high speed, what a unit did after a reset begins before the unit has noticed the reset.</summary>
    [Fact]
    public void An_order_in_playback_does_not_end_what_the_unit_did_next()
    {
        Fight fight = Watch(static () => MakeReplay().Save(ReplayFile));
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Idle(1);
        // The list may hold empty places, hence the check for null. Any unit with an attack will
        // do.
        Unit unit = UnitManager.Get()!.GetUnitList().First(static unit => unit?.GetAction<AttackAction2>() != null)!;
        AttackAction2 attack = unit.GetAction<AttackAction2>()!;

        // Both calls happen before the next frame, so the reset is still pending when the attack
        // begins. If it were carried out afterwards, it would end the attack that it came before.
        unit.ResetAI(UnitProcess.Priority.Medium);
        unit.GetProcessor().ReplayProcess(attack.GetIndex(), null);
        Idle(.1);

        Assert.Same(attack, unit.GetCurrentAction());
    }

    /// <summary>Its model would lean towards any other target, however far away that is.</summary>
    [Fact]
    public void A_unit_in_playback_aims_at_what_it_attacked_in_the_battle()
    {
        const int SOLDIER = -90;
        Fight fight = Watch(static () =>
        {
            JsonNode replay = JsonNode.Parse(Json.Write(MakeReplay("Camp_B05")))!;
            replay["SpawnEvents"] = JsonNode.Parse($$"""[{ "UnitID": {{NameId.Of("Troop_Bosun03")}}, "Team": 1, "InstanceID": {{SOLDIER}} }]""");
            BraskUtil.CompressUsingGZip(replay.ToJsonString(), ReplayFile);
        });
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        Idle(1);
        Unit soldier = UnitManager.Get()!.GetUnit(SOLDIER)!;
        // The farthest building is the one that a search for something near would not choose, so
        // finding it as the target afterwards can only come from the playback.
        Unit farthest = UnitManager.Get()!.GetAllBuildings().MaxBy(building => Vector3.Distance(building!.GetPosition(), soldier.GetPosition()))!;

        soldier.GetProcessor().ReplayProcess(soldier.GetAction<MeleeAttackAction2>()!.GetIndex(), farthest);
        Idle(.5);
        // The target has to outlast the action: half a second after the end the soldier must still
        // aim at the same building.
        soldier.GetProcessor().ReplayProcess(ReplayDataProcess.END_OF_ACTION, null);
        Idle(.5);

        Assert.Same(farthest, soldier.GetTarget());
    }

    [Fact]
    public void Pause_and_speed_drive_the_playback_and_are_undone_by_leaving()
    {
        Fight fight = Watch(static () => MakeReplay().Save(ReplayFile));
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        ReplayHUD hud = ReplayHUD.Get()!;

        // Each measurement plays for half a second, so the eight speeds use up (1 + 2 + 4 + 1 + 0
        // + 0 + 2 + 4) / 2 = 7 of the battle's 12 seconds. More clicks have to fit into the rest.
        List<int> speeds = [MeasureSpeed()];
        Action speed = hud.OnClickedPlaySpeedButton, pause = hud.OnClickedPlayAndStopButton;
        foreach (Action click in new[] { speed, speed, speed, pause, speed, pause, speed })
        {
            click();
            speeds.Add(MeasureSpeed());
        }

        // The button goes round from 1 to 2 to 4 and back to 1. A click during the pause measures
        // 0 but still counts: on resuming the speed is 2, and the next click gives 4.
        Assert.Equal([1, 2, 4, 1, 0, 0, 2, 4], speeds);
        RunUntil(() => hud.Object.GetAllBelow<Text>().Exists(static text => text.Value == LocUtil.Localize("Text_Replay_Ends")));
        // Leaves while paused, which is the case where a time scale of 0 could be carried into the
        // base.
        pause();
        hud.OnClickedMapButton();
        WaitForBase();
        Assert.Equal(1, Time.Scale);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    /// <summary>
    /// The cases in order: a file cut short, a unit with an unknown card, a hit that is null and a
    /// map that doesn't exist.
    /// </summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData("SpawnEvents", """[{ "UnitID": 12345, "Team": 1, "InstanceID": -90 }]""")]
    [InlineData("HitEvents", """{ "-1": [null] }""")]
    [InlineData("InitData", """{ "m_PveDataID": "Camp_B01", "m_EnemyMapName": "Atlantis" }""")]
    public void A_replay_that_is_cut_off_or_damaged_shows_a_notice_that_leads_to_the_base(string? key, string? damage)
    {
        Fight fight = Watch(() =>
        {
            JsonNode replay = JsonNode.Parse(Json.Write(MakeReplay()))!;
            if (key != null)
                replay[key] = JsonNode.Parse(damage!);
            BraskUtil.CompressUsingGZip(replay.ToJsonString(), ReplayFile);
            // The cut is made in the compressed file, so it has to be written whole first. The 100
            // bytes that stay can't be unpacked completely.
            if (key == null)
                Files.Write(ReplayFile, Files.Read(ReplayFile)![..100]);
        });
        RunUntil(() => fight.IsOver, 120, frame: 0);

        Assert.True(ServerScreen.IsOpen());
        Assert.Equal(LocUtil.Localize("Text_ERROR_ReplayMessage"), ServerScreen.Get()!.MessageText!.Value);
        ServerScreen.Get()!.ButtonAccept();
        WaitForBase();
        // Errors may be logged here, since the replay is damaged, but an exception must not get as
        // far as the log.
        Assert.DoesNotContain(Lines, static line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void The_store_keeps_only_this_versions_files_and_survives_a_failed_upload()
    {
        string folder = ReplayDownloader.SAVE_FILE_PATH;
        // In order: a file in another version's folder, a proper one of this version, one whose
        // name has no number, and the fixed path of the compressed replay. The last check lists
        // them in the same order.
        string[] files = ["Replay/0.0.old/ann_1.gz", $"{folder}/bob_7.gz", $"{folder}/stray.gz", ReplayDownloader.COMPRESSED_FILE_FULLPATH];
        Array.ForEach(files, static file => Files.Write(file, [1]));
        EnterBase();
        ReplayDownloader store = ReplayDownloader.Instance!;

        Assert.True(store.GetReplayInfo(7, "bob")!.IsDone());
        // No address is given for a replay that is already on disk, nor for a name that would lead
        // out of the folder. Only the third request gets one.
        Assert.Null(store.TryGetReplayURL(7, "bob"));
        Assert.Null(store.TryGetReplayURL(8, "../bob"));
        Assert.NotNull(store.TryGetReplayURL(8, "bob"));
        WaitForServer();
        // With nothing to keep, bob's file goes and the earlier request is forgotten, so the same
        // replay can be asked for again.
        ReplayDownloader.ClearExceptfor([]);
        Assert.NotNull(store.TryGetReplayURL(8, "bob"));
        Assert.Equal([false, false, true, true], files.Select(Files.Exists));

        // The server refuses a replay of a battle that never took place.
        for (int failures = 1; failures <= 2; failures++)
        {
            store.TrySaveReplay(99, MakeReplay());
            RunUntil(() => Lines.Count(static line => line.Text.StartsWith("OnTrySaveReplay is error", StringComparison.Ordinal)) == failures);
        }

        // After both refusals a replay can still be loaded, and the game really changes over to
        // watching it.
        Assert.True(ReplayDownloader.LoadReplay());
        RunUntil(static () => GameFlowManager.InReplay() && !GameFlowManager.IsChangingModes(), 120, frame: 0);
    }

    /// <summary>A battle in which nothing happens.</summary>
    private static ReplayData MakeReplay(string camp = "Camp_B01")
    {
        var battle = new BattleInitData();
        battle.CheatSetupBattle(camp);
        battle.SetBattleTime(BATTLE_SECONDS);
        return new ReplayData { InitData = battle };
    }

    /// <summary>The file is written after the start, which opens the design tables, and read after the login.</summary>
    private static Fight Watch(Action write)
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(new FightOptions { ReplayFile = ReplayFile });
        write();
        return fight;
    }

    /// <summary>
    /// Divides the replay's progress by the real time that passed, so 1.02 seconds in .51 give 2.
    /// Rounding absorbs the frame at either end, and a paused replay gives 0.
    /// </summary>
    private int MeasureSpeed()
    {
        ReplayManager player = World.First<ReplayManager>()!;
        float played = player.Seconds;
        double now = Time.RealNow;
        Idle(.5);
        return (int)Math.Round((player.Seconds - played) / (Time.RealNow - now));
    }

    /// <summary>
    /// The mode alone isn't enough: it has to be the base and the change of modes has to be over
    /// before a test looks at the result.
    /// </summary>
    private void WaitForBase() => RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 120);
}
