/*
 * Runs the real game against a server to follow a raid from the fight to the replay its victim
 * sees. In one test a child process fights for a simulated raider during an absence; in the other
 * the game itself attacks as a second player and then logs in as the defender. MoveIn and Change
 * edit the stored player on the server, so the running game sees the result only after a new
 * login. Both tests end in AssertReplayShows, which plays the downloaded replay and compares it
 * with the stored raid.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Raids from the battle to the replay that the defender watches.</summary>
public sealed class WatchedRaidTests : WholeGameTest
{
    private const string NODE = "PVP_Z1_A2_N1";

    /// <summary>The child process has a low priority, and a test machine is busy.</summary>
    private const int PATIENCE = 480;

    protected override RaidCommand RaidCommand => new("dotnet", WalkTests.Program, "--raid") { Timeout = TimeSpan.FromSeconds(PATIENCE) };

    [Fact]
    public void After_a_day_away_the_game_has_fought_a_raid_on_the_players_own_layout()
    {
        string userId = MoveIn(Faction.Brask, hqLevel: 3, trophies: 600);
        Pass(TimeSpan.FromHours(15));
        RestartGame();
        EnterBase();

        // The game settles the raids as soon as it hears that they are over, so the player is read until then.
        Player before = Read(userId);
        // Keeps the last state that still lists raids: a later reading with an empty list does not
        // replace it. The wait ends once such a state is known and no siege is left, so all raids
        // of the absence are in it.
        RunUntil(
            () =>
            {
                Player now = Read(userId);
                if (now.Played.Raids.Count > 0)
                    before = now;
                return before.Played.Raids.Count > 0 && now.Played.Siege == null;
            },
            PATIENCE);
        Raid[] raids = [.. before.Played.Raids];
        RunPastLevelUpsUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked));
        WaitForServer();

        Assert.Equal(before.Wallet[FactionCurrency.Oil] - raids.Sum(raid => raid.Oil), Read(userId).Wallet[FactionCurrency.Oil]);
        // Trophies is added with its sign, so a defeat lowers the 600.
        Assert.Equal(600 + raids.Sum(raid => raid.Trophies), PlayerWallet.Get()!.GetTrophies());
        // Two raids can destroy the same building, hence Distinct. Both sides are sorted because
        // the sequences are compared item by item.
        Assert.Equal(
            raids.SelectMany(raid => raid.Destroyed).Distinct().Order(),
            Buildings.Where(building => building.IsDamaged()).Select(building => building.GetBuildingID()).Order());
        AssertReplayShows(raids[^1]);
    }

    [Fact]
    public void One_player_attacks_the_base_of_another_who_then_watches_that_battle()
    {
        // The password is read now, as LogInAs overwrites it with that of the other player.
        string defender = MoveIn(Faction.Skarn, hqLevel: 2, trophies: 100), password = AccountsManager.GetBraskPlayerPassword();
        using var other = new ScriptedPlayer(Server.Address, KEY);
        // Runs on another thread, so this one can go on stepping the game in RunUntil.
        Task named = Task.Run(async () => (await other.Login(), await other.Send(Routes.USER_SET_USERNAME, new { newName = "Ann" })));
        RunUntil(() => named.IsCompleted);
        LogInAs(other.UserId, other.Password);
        // Places the defender on the node directly, from the state just stored, so the attack does
        // not depend on whom the server would choose.
        Change(other.UserId, (data, attacker) => attacker.Played.Invasions[NODE] = new Invasion
        {
            Opponent = Opponent.Of(DBManager.Tables, PlayerStore.Load(data, defender)!, attacker, Server.Clock.Now),
        });
        Attack();
        // The replay must be stored before the attacker leaves, or the defender would have nothing
        // to watch.
        RunUntil(() => Server.Ledger.Run(data => data.First<int>("select count(*) from replay")).Result == 1);

        Raid raid = Assert.Single(Read(defender)[Faction.Skarn].Raids);
        LogInAs(defender, password);
        AssertReplayShows(raid);
    }

    private string MoveIn(Faction faction, int hqLevel, int trophies)
    {
        // The user ID is known only after the first login, so the base is entered before the
        // player is changed.
        EnterBase();
        string userId = PlayerWallet.Get()!.GetUserID();
        Change(userId, (_, player) =>
        {
            player.Faction = faction;
            // Oil is a separate currency for each faction, so the amount goes to the one the
            // chosen side uses.
            player.Wallet.Amounts[(int)Currencies.ConvertCurrency(CurrencyType.Oil, faction)] = 9000;
            LivingWorldTest.MoveIn(player, new GeneratedBase(faction, hqLevel, Variant: 2), trophies, Server.Clock.Now);
        });
        return userId;
    }

    private void LogInAs(string userId, string password)
    {
        // Lets requests of the present player finish first. The new identity is set after the
        // restart and before EnterBase, which logs in with it.
        WaitForServer();
        RestartGame();
        Host.Services.UseLocalIdentity(userId);
        AccountsManager.SetBraskPlayerID(userId);
        AccountsManager.SetBraskPlayerPassword(password);
        EnterBase();
    }

    private void Attack()
    {
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        // The node has an item only once the map has received its invaders.
        RunUntil(static () => !GameFlowManager.IsChangingModes() && WorldMapManager.Get()?.GetNode(NODE)?.Item != null);
        WorldMapManager.Get()!.GetNode(NODE)!.Item!.Use();
        BattleInitData battle = BattleInitData.Get();
        string[] squad = ["Troop_Deckhand01", "Troop_Bosun01"];
        battle.SetSoldiers([.. squad.Select(static name => new BattleInitData.BattleCard(NameId.Of(name), 0, BattleInitData.BattleCardSource.Self))]);
        battle.SetSpells([NameId.Of("Sp_Gen_Flare01")]);
        battle.SetSkipPreBattle(true);
        // Cards, spell and the skipped preparation must be set by now, since the battle starts
        // from them.
        ServerInterface.Get()!.StartPvp();
        RunUntil(static () => !GameFlowManager.IsChangingModes() && BattleTimer.Get() is { IsDoneLoading: true });
        WaitForServer();

        VictoryConditions victory = VictoryConditions.Get()!;
        victory.Object.Add<ScriptedAttacker>();
        while (victory.Ending == BattleEnding.None)
        {
            // Each step advances the game by a fixed time, however fast the machine is. Waiting
            // for transfers here keeps that time from running ahead of the server's replies.
            WebTransfer.WaitForAll();
            Host.Step(HeadlessFight.STEP);
        }
    }

    private void AssertReplayShows(Raid raid)
    {
        // Taken before the replay starts, while the player's own base is still loaded.
        int[] own = [.. Buildings.Select(building => building.GetBuildingID()).Order()];
        ReplayDownloader replays = ReplayDownloader.Instance!;
        // Uses a download that is already known, and asks for the address only if there is none.
        ReplayInfo download = replays.GetReplayInfo(raid.ReplayId, raid.AttackerId) ?? replays.TryGetReplayURL(raid.ReplayId, raid.AttackerId)!;
        RunUntil(download.IsDone);

        string file = ReplayDownloader.GetReplayFullPath(ReplayDownloader.GetReplayKey(raid.ReplayId, raid.AttackerId));
        FightResult watched = HeadlessFight.Run(Fight.Start(new FightOptions { ReplayFile = file }));

        Assert.Equal((raid.Stars, 0), (watched.Stars, watched.Errors));
        Assert.Equal(own, OpponentData.Get().GetBuildings().Select(building => building.InstanceID).Order());
        Assert.Equal(raid.AttackerName, BattleInitData.Get().GetAttackerName());
        // A raid without stars brings no Oil, however much of the storage was destroyed. Otherwise
        // the loot is worked out again from the replay and must match the stored amount.
        float destroyed = raid.Stars == 0 ? 0 : ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.OilStor);
        Assert.Equal(raid.Oil, RaidLoot.GetWon((int)BattleInitData.Get().GetCurrency(CurrencyType.Oil), destroyed));
    }

    private Player Read(string userId) => Server.Ledger.Run(data => PlayerStore.Load(data, userId)!).Result;

    /// <summary>
    /// Waits until the player is saved, so a login right after it reads the new state. Only this
    /// player is written back; others loaded through the transaction are not.
    /// </summary>
    private void Change(string userId, Action<Transaction, Player> change) => Server.Ledger.Run(data =>
    {
        Player player = PlayerStore.Load(data, userId)!;
        change(data, player);
        PlayerStore.Save(data, player);
    }).Wait();
}
