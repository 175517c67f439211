/*
 * Measures whether repeated battles slow the game down or leave memory behind. Run prepares a base
 * and a squad once, then for each battle opens the map, measures memory, times the way into the
 * scouting view and has the battle played to its rewards. Waiting outside battles goes through
 * StepUntil, which follows the real clock, whereas Fight steps the battle itself at a fixed rate.
 * The game's state carries over from one battle to the next.
 */
using System.Diagnostics;
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>Goes from the map into a battle and back, again and again, and prints the wait for the scouting view and the memory left over.</summary>
internal static class LoopRun
{
    private const int PLAYER_LEVEL = 15, CARD_LEVEL = 12;

    /// <summary>
    /// The first entry must be the hero, as EnterBase equips it separately.
    /// </summary>
    private static readonly string[] s_Squad = ["Hero_Grannik", "Troop_Deckhand", "Troop_Bosun", "Troop_Lobber", "Air_Postcopter", "Veh_Trundle"];

    /// <summary>They repeat, so that from the second round on nothing is downloaded or cached any more. "s-" is a simulated player.</summary>
    private static readonly string[] s_Targets = ["Camp_B03", "s-150", "Camp_B06", "s-300", "Camp_B10"];

    public static int Run(Options options, HostOptions hostOptions)
    {
        using var host = new BenchHost(hostOptions);
        int errors = 0;
        // Subscribed before the base is entered, so errors while starting also make the exit code
        // 1.
        Log.Line += (_, _, kind) => errors += kind >= LogKind.Error ? 1 : 0;
        EnterBase();
        Display.VerticalSync = false;
        // The frames option counts battles here. With five targets, the sixth battle has index 5,
        // and 5 % 5 = 0 leads back to the first.
        for (int battle = 0; battle < options.Frames; battle++)
        {
            string target = s_Targets[battle % s_Targets.Length];
            WorldMapBattleNode node = OpenMap(target);
            string memory = MemoryUse.Measure();
            // Processor time adds up over all threads, so it can exceed the seconds waited. Both
            // readings end before Fight, which keeps the battle out of them.
            TimeSpan workBefore = Environment.CpuUsage.TotalTime;
            var wait = Stopwatch.StartNew();
            node.Use();
            StepUntil(static () => GameFlowManager.InBattle() && !GameFlowManager.IsChangingModes());
            double seconds = wait.Elapsed.TotalSeconds;
            double work = (Environment.CpuUsage.TotalTime - workBefore).TotalSeconds;
            Fight();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{battle + 1,2} {target,-8} on the map {memory}; scouting after {seconds:F2} s ({work:F2} s of all cores)"));
        }

        return errors > 0 ? 1 : 0;
    }

    /// <summary>Starts the game as a player does, and equips a squad that wins everywhere.</summary>
    private static void EnterBase()
    {
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        EntryPrompts.Enabled = false;
        Scenes.Load("Bootstrap");
        StepUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        World.First<InstallScreen>()?.ButtonDestroy();
        ServerInterface.SetProgress(Faction.Brask, PLAYER_LEVEL, key: 0);
        Array.ForEach(s_Squad, static card => ServerInterface.GiveCard(card, 0, CARD_LEVEL));
        StepUntil(static () => !GameClientRPC.Instance!.IsBusy);
        GameClientRPC.ResetConnection();
        StepUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());

        // Read only after the gifts have gone through and the base is ready again, since the cards
        // to equip are looked up by name in it.
        Roster<RosterUnit> cards = PlayerWallet.Get()!.GetUnitRoster();
        PreBattleManager.SetEquippedHero(cards.SafeGetByName(s_Squad[0]));
        // Unit slots start at 0 without the hero: index 1 goes to slot 0, and index 5 to slot 4.
        for (int slot = 1; slot < s_Squad.Length; slot++)
            PreBattleManager.SetEquippedUnit(cards.SafeGetByName(s_Squad[slot]), slot - 1);
    }

    private static WorldMapBattleNode OpenMap(string target)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        PveMapData? camp = PveMapDB.Get(target);
        // A target that is no known camp is taken for a simulated player. Either way the server is
        // told before the map opens.
        if (camp == null)
            ServerInterface.UserPVP(target);
        else
            ServerInterface.SetProgress(wallet.GetPlayerFaction(), wallet.GetPlayerLevel(), camp.m_RequiredCompleteID);
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        StepUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        // A camp's node is built from its data, but a player's is taken from the map, which must
        // therefore have loaded.
        return camp != null
            ? new WorldMapCampNode(MapNodeDB.Get(camp.m_NodeID)!, camp)
            : (WorldMapBattleNode)WorldMapManager.Get()!.GetAreaOfType<WorldMapPVPNode>()!.Node.Item!;
    }

    private static void Fight()
    {
        TutorialHUD.Get()?.Stop();
        PreBattleManager.Get()!.EquipCards();
        StepUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
        VictoryConditions victory = VictoryConditions.Get()!;
        victory.Object.Add<ScriptedAttacker>();
        // Steps have a fixed length and no pause, so game time can outrun the clock; hence
        // transfers are awaited before each.
        while (victory.Ending == BattleEnding.None)
        {
            WebTransfer.WaitForAll();
            Host.Step(HeadlessFight.STEP);
        }

        StepUntil(static () => World.Find("BattleRewards/Buttons") is { ActiveInTree: true });
        TutorialHUD.Get()?.Stop();
    }

    /// <summary>Runs in real time, as a player's game does.</summary>
    private static void StepUntil(Func<bool> test)
    {
        // The test comes first, so no frame runs if it already holds. After more than a minute the
        // exception ends the whole run.
        for (Stopwatch frame = Stopwatch.StartNew(), total = Stopwatch.StartNew(); !test();)
        {
            if (total.Elapsed.TotalMinutes > 1)
                throw new TimeoutException($"Stuck in mode {GameFlowManager.GetMode()}");
            Thread.Sleep(1);
            // Covers the previous step as well as the sleep, because the clock restarts before
            // stepping: 20 ms of work and 1 ms of sleep make the next step about .021 s.
            double elapsed = frame.Elapsed.TotalSeconds;
            frame.Restart();
            Host.Step(elapsed);
        }
    }
}
