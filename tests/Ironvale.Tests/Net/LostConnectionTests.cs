/*
 * Takes the server away at different moments and checks what the player is told and what survives.
 * An outage is made by disposing Server, and its end by StartServer on the same port, so the
 * game's address stays valid and the data folder keeps the accounts. ServerScreen is the notice
 * that the tests wait for. Two tests use a LossyLine instead, to break single downloads while the
 * server stays up.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class LostConnectionTests : WholeGameTest
{
    /// <summary>
    /// With bundles linked from earlier tests, the hero and the crate might not be downloaded at
    /// all, and the faults below would never strike.
    /// </summary>
    protected override bool SharesBundles => false;

    [Fact]
    public void An_unreachable_server_shows_the_notice_and_returns_to_the_login_without_loss()
    {
        EnterBase();
        string id = PlayerWallet.Get()!.GetUserID();
        string session = GameClientRPC.Instance!.SessionID;
        ServerInterface.ChangeName("Captain Rook", static _ => true);
        PlayerBuilding turret = Place("BDef_MGTurret");
        WaitForServer();
        long oil = Oil;
        // The port must be read before the server is disposed, as the restart needs the same one.
        int port = Server.Address.Port;
        Server.Dispose();

        // Counts replies to the second rename. It must stay 0, because that request is given up
        // with the old session and not sent after the new login.
        int answers = 0;
        ServerInterface.ChangeName("Nobody", _ => ++answers > 0);
        ServerInterface.GetAchievementList();
        RunUntil(ServerScreen.IsOpen);
        Assert.False(GameClientRPC.Instance.IsActive);
        // The notice comes after exactly this many requeues, though two requests were waiting.
        Assert.Equal(GameClientRPC.MAX_RETRY, Lines.Count(static line => line.Text.Contains("Requeuing message", StringComparison.Ordinal)));

        StartServer(port);
        ServerScreen.Get()!.ButtonAccept();
        // The mode alone would not do, since the game was in the base before; the changed session
        // proves a new login.
        RunUntil(() => GameClientRPC.Instance.SessionID != session && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        Assert.Equal((id, "Captain Rook", oil, 0), (PlayerWallet.Get()!.GetUserID(), PlayerWallet.Get()!.GetPlayerName(), Oil, answers));
        Assert.Contains(Buildings, building => building.GetBuildingID() == turret.GetBuildingID() && building.IsUnderConstruction());
    }

    /// <summary>
    /// Goes through three outages in one session: before the battle has loaded the notice appears,
    /// during the fight the game retries silently, and after the retreat the notice appears again.
    /// </summary>
    [Fact]
    public void A_battle_outlasts_any_absence_of_the_server_and_only_a_notice_before_or_after_it_says_so()
    {
        EnterBase();
        string session = GameClientRPC.Instance!.SessionID;
        BattleInitData.Get().CheatSetupBattle("Camp_B01");
        PreBattleManager.SetEquippedHero(PlayerWallet.Get()!.GetUnitRoster().SafeGetByName("Hero_Grannik"));
        GameFlowManager.SetGameMode(GameMode.Battle);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle && !GameFlowManager.IsChangingModes());
        WaitForServer();
        int port = Server.Address.Port;
        Server.Dispose();
        ServerInterface.GetAchievementList();
        RunUntil(ServerScreen.IsOpen);
        StartServer(port);
        // Nobody presses the button here; the notice must close by itself once a retry succeeds.
        RunUntil(static () => !ServerScreen.IsOpen());

        PreBattleManager.Get()!.EquipCards();
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
        WaitForServer();
        Server.Dispose();
        // Requeues from the first outage would otherwise count towards the number awaited below.
        Lines.Clear();
        ServerInterface.GetAchievementList();
        // Going beyond MAX_RETRY shows that the limit which opens the notice elsewhere does not
        // apply in a battle.
        RunUntil(() => Lines.Count(static line => line.Text.Contains("Requeuing message", StringComparison.Ordinal)) > GameClientRPC.MAX_RETRY);
        Assert.False(ServerScreen.IsOpen());

        // With this stub in place, the next notice must give the full disk as its reason.
        EndpointManager.EmbeddedServer = new ServerWithoutRoom();
        VictoryConditions.Get()!.Retreat();
        RunUntil(ServerScreen.IsOpen);
        Assert.Equal(ServerWithoutRoom.REASON, ServerScreen.Get()!.MessageText!.Value);
        StartServer(port);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.BattleRewards) && !ServerScreen.IsOpen());

        // An unchanged session means that the battle's result was delivered without a new login.
        Assert.Equal((GameMode.Battle, session), (GameFlowManager.GetMode(), GameClientRPC.Instance.SessionID));
    }

    /// <summary>The chat notices the loss long before the player would have to log in again.</summary>
    [Fact]
    public void The_chat_shows_what_it_could_not_send()
    {
        EnterBase();
        // This changes only the server's record, so the base is entered again to bring the balance
        // into the game.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 500, "test"));
        EnterBaseAgain();
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1, description = "Soup first" });
        WaitForServer();
        ScreenManager.Get().OpenScreen(ScreenType.Social);
        RunUntil(static () => AllianceChatManager.IsConnected);
        int port = Server.Address.Port;

        Server.Dispose();
        AllianceChatManager.Instance.SendMessage("Soup is on");
        // The pattern demands exactly one visible row with this message, so a duplicate fails as
        // well.
        RunUntil(static () => FindTimes("Soup is on") is [{ Value: "not sent" }]);
        // The mark's length differs between languages, so each one is checked for fitting into the
        // row.
        foreach (string language in Languages.Codes)
        {
            LocUtil.SetLanguage(language);
            World.All<ChatEntry>().ForEach(static row => row.Refresh());
            Text time = Assert.Single(FindTimes("Soup is on"));
            Assert.False(time.IsClipped(), time.Value);
        }

        LocUtil.SetLanguage("en");
        StartServer(port);
        // A colon means that a time has replaced the mark. The message was thus delivered after
        // the restart without being sent again by the test.
        RunUntil(static () => FindTimes("Soup is on") is [var time] && time.Value.Contains(':', StringComparison.Ordinal));

        // Finds the visible chat rows that contain the given message and returns the text named
        // Time from each.
        static Text[] FindTimes(string line) =>
        [
            .. World.All<ChatEntry>().Where(static row => row.Object.ActiveInTree).Select(static row => row.Object.GetAllBelow<Text>())
                .Where(texts => texts.Exists(text => text.Value == line)).Select(static texts => texts.Single(static text => text.Object.Name == "Time")),
        ];
    }

    /// <summary>The squad's bundles may not have been downloaded before.</summary>
    [Fact]
    public void A_squad_that_cannot_be_downloaded_is_told_and_fights_after_a_retry()
    {
        using var line = new LossyLine(Server.Address) { Trouble = ("/soldier/hero_grannik", Mishap.CutShort) };
        RestartGame(line.Address);
        EnterBase();
        BattleInitData.Get().CheatSetupBattle("Camp_B01");
        PreBattleManager.SetEquippedHero(PlayerWallet.Get()!.GetUnitRoster().SafeGetByName("Hero_Grannik"));
        GameFlowManager.SetGameMode(GameMode.Battle);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle && !GameFlowManager.IsChangingModes());
        PreBattleManager.Get()!.EquipCards();
        RunUntil(ServerScreen.IsOpen);

        // The default has a null path, so the line passes everything on intact and the retry can
        // succeed.
        line.Trouble = default;
        ServerScreen.Get()!.ButtonAccept();
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
    }

    /// <summary>A crate's model is only loaded when it is opened.</summary>
    [Fact]
    public void A_crate_that_cannot_be_downloaded_is_told_and_opens_after_a_retry()
    {
        using var line = new LossyLine(Server.Address) { Trouble = ("/model/cargo_free", Mishap.CutShort) };
        RestartGame(line.Address);
        EnterBase();
        WaitForServer();
        CargoManager.OpenTimedCargo(PlayerWallet.Get()!.GetFreeCrate(queued: false)!, null);
        RunUntil(ServerScreen.IsOpen);

        line.Trouble = default;
        ServerScreen.Get()!.ButtonAccept();
        // The sequence can only be awaited to its end here because the accepted retry has fetched
        // the model.
        RunUntil(static () => World.First<CargoDropSequence>()!.IsSequenceComplete());
    }

    [Fact]
    public void A_request_waits_until_the_player_has_made_room_on_the_disk()
    {
        EnterBase();
        // Set before the outage, so that the notice names the disk instead of a lost connection.
        EndpointManager.EmbeddedServer = new ServerWithoutRoom();
        string session = GameClientRPC.Instance!.SessionID;
        int port = Server.Address.Port, answers = 0;
        Server.Dispose();
        ServerInterface.ChangeName("Captain Rook", _ => ++answers > 0);
        RunUntil(ServerScreen.IsOpen);
        Assert.Equal(ServerWithoutRoom.REASON, ServerScreen.Get()!.MessageText!.Value);

        StartServer(port);
        ServerScreen.Get()!.ButtonAccept();
        // The original rename is answered; the test doesn't send it a second time.
        RunUntil(() => answers > 0);

        // Unlike after an ordinary outage, accepting this notice keeps the session and its waiting
        // request.
        Assert.Equal(session, GameClientRPC.Instance.SessionID);
    }

    [Fact]
    public void A_player_whose_account_logs_in_elsewhere_is_told_so()
    {
        EnterBase();
        using var elsewhere = new ScriptedPlayer(Server.Address, KEY);
        object account = new { userid = PlayerWallet.Get()!.GetUserID(), password = AccountsManager.GetBraskPlayerPassword() };
        var login = elsewhere.Send(Routes.USER_LOGIN, account);
        // The game keeps running frames while the second device logs in.
        RunUntil(() => login.IsCompleted);

        // The game needs a request of its own to hear that its session has been displaced.
        ServerInterface.GetAchievementList();
        RunUntil(ServerScreen.IsOpen);

        Assert.Equal(LocUtil.Localize("Text_Error_OtherDevice"), ServerScreen.Get()!.MessageText!.Value);
    }

    /// <summary>
    /// Reports a full disk and nothing else: the other two sources of messages return null, and
    /// Start does nothing because the tests start the server themselves.
    /// </summary>
    private sealed class ServerWithoutRoom : IEmbeddedServer
    {
        public const string REASON = "The disk is full";

        public string? Failure => null;

        public void Start()
        {
        }

        public string FindFullDisk() => REASON;

        public string? TakeNotice() => null;
    }
}
