/*
 * Swaps the server under a game that is starting, at home or in a battle, and checks which notice
 * appears and where it leads. ReplaceServer restarts on the same port with other options, and
 * PassPollingPeriod makes the game ask for them. Planned news appears on the ConfirmationScreen,
 * which IsAnnounced looks for, while failed requests and downloads open the ServerScreen. Begin
 * only starts loading, so each test must then run frames until the state it needs.
 */
using System.Text;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The server is under maintenance, or is replaced by one with new content.</summary>
public sealed class ServerUpdateTests : WholeGameTest
{
    /// <summary>
    /// Linked bundles would spare the game the very downloads that these tests let fail.
    /// </summary>
    protected override bool SharesBundles => false;

    [Fact]
    public void Players_wait_at_the_notice_and_play_when_the_server_is_back()
    {
        ReplaceServer(maintenance: true);
        Begin();
        RunUntil(IsAnnounced);
        AssertNotice("Text_UI_MaintenanceMode_Title");

        ReplaceServer();
        ConfirmationScreen.Instance!.OnConfirmButtonClicked();
        RunUntil(IsAtHome);
        Finish(Place("BDef_MGTurret"));
    }

    [Fact]
    public void Maintenance_interrupts_the_game_for_as_long_as_it_lasts()
    {
        Begin();
        RunUntil(IsAtHome);
        string id = PlayerWallet.Get()!.GetUserID();
        ReplaceServer(maintenance: true);
        PassPollingPeriod();
        RunUntil(IsAnnounced);
        AssertNotice("Text_UI_MaintenanceMode_Title");

        ConfirmationScreen.Instance!.OnConfirmButtonClicked();
        // The old notice must be seen to close first; otherwise the next wait would end at once on
        // the notice that was just confirmed.
        RunUntil(static () => !IsAnnounced());
        RunUntil(IsAnnounced);
        ReplaceServer();
        ConfirmationScreen.Instance.OnConfirmButtonClicked();
        RunUntil(IsAtHome);
        Assert.Equal(id, PlayerWallet.Get()!.GetUserID());
        Finish(Place("BDef_MGTurret"));
    }

    [Fact]
    public void New_content_is_announced_at_a_quiet_moment_and_then_loaded()
    {
        Begin();
        RunUntil(IsAtHome);
        string session = GameClientRPC.Instance!.SessionID;
        ReplaceServer(contentVersion: 2);

        // An open screen is no quiet moment, so the notice must hold back although the poll is
        // due.
        ScreenManager.Get().OpenScreen(ScreenType.Leaderboard);
        PassPollingPeriod();
        Idle(5);
        Assert.False(IsAnnounced());
        ScreenManager.Get().CloseScreen(ScreenType.Leaderboard);
        // Entering the base anew gives the game the occasion to announce what it has learnt.
        GameFlowManager.SetGameMode(GameMode.Base);
        RunUntil(IsAnnounced);
        Assert.True(IsAtHome());
        AssertNotice("Text_UI_NewAssets_Title");

        // Another notice in its place would leave the game without a server.
        Assert.True(Util.IsAnyMenuOpen());
        ConfirmationScreen.Instance!.OnConfirmButtonClicked();
        // Both parts are needed, as the game is still at home in its old session right after the
        // click.
        RunUntil(() => GameClientRPC.Instance.SessionID != session && IsAtHome());
        Assert.Equal(2, EndpointManager.GetBundleVersionFromCurrentEndpoint());
        Finish(Place("BDef_MGTurret"));
    }

    [Fact]
    public void A_battle_is_fought_to_its_end_before_the_new_content_comes()
    {
        Begin();
        RunUntil(IsAtHome);
        BattleInitData.Get().CheatSetupBattle("Camp_B01");
        GameFlowManager.SetGameMode(GameMode.Battle);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle && !GameFlowManager.IsChangingModes());
        ReplaceServer(contentVersion: 2);
        PassPollingPeriod();
        Idle(10);
        // The poll has passed, but the battle must not be interrupted.
        Assert.False(IsAnnounced());

        VictoryConditions.Get()!.Retreat();
        WaitForServer();

        // The way home may need a bundle that is gone.
        GameFlowManager.SetGameMode(GameMode.Base);
        // Both outcomes are valid: the poll's news may come first, or a missing bundle may fail
        // first. Either button must lead to version 2.
        RunUntil(static () => IsAnnounced() || ServerScreen.IsOpen());
        if (ServerScreen.IsOpen())
            ServerScreen.Get()!.ButtonAccept();
        else
            ConfirmationScreen.Instance!.OnConfirmButtonClicked();
        RunUntil(static () => IsAtHome() && EndpointManager.GetBundleVersionFromCurrentEndpoint() == 2);
    }

    /// <summary>The old content is gone before the next poll, and the mode needs a bundle that was not downloaded yet.</summary>
    [Fact]
    public void A_mode_whose_content_is_gone_leads_to_the_new_content()
    {
        Begin();
        RunUntil(IsAtHome);
        ReplaceServer(contentVersion: 2);
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        AcceptNewContent();
    }

    /// <summary>The old content is gone before its first download.</summary>
    [Fact]
    public void A_start_whose_content_is_gone_leads_to_the_new_content()
    {
        Begin();
        // By now the game has read the endpoints of version 1. Replacing the server sooner would
        // let it start with version 2 straight away.
        RunUntil(static () => EndpointManager.Instance is { Initialized: true });
        ReplaceServer(contentVersion: 2);
        AcceptNewContent();
    }

    [Fact]
    public void The_notice_of_failed_downloads_goes_when_they_succeed()
    {
        Begin();
        // Waiting for this log line lets the outage strike while the content is being loaded, not
        // before.
        RunUntil(() => Lines.Exists(static line => line.Text.Contains("Initialize asset source", StringComparison.Ordinal)));
        int port = Server.Address.Port;
        Server.Dispose();
        RunUntil(ServerScreen.IsOpen);
        StartServer(port);
        // No button is pressed, so the downloads must be retried behind the open notice.
        RunUntil(IsAtHome);
        Assert.False(ServerScreen.IsOpen());
    }

    [Fact]
    public void A_game_of_another_build_is_told_to_update_wherever_it_meets_the_new_server()
    {
        int own = SettingsData.Instance!.GetTeamCityBuildNum();
        // Build 0 is what ReplaceServer passes by default, so a game with that number could not be
        // told apart from an unset one.
        Assert.NotEqual(0, own);
        ReplaceServer(build: own);
        Begin();
        RunUntil(IsAtHome);

        // Content and build both change, and the notice about the build must win over the one
        // about new content.
        ReplaceServer(contentVersion: 2, build: own + 1);
        PassPollingPeriod();
        RunUntil(IsAnnounced);
        AssertNotice("Text_UI_VersionExpired_Title");

        // The first half met the new build by polling; this half meets it at the start.
        RestartGame();
        Begin();
        RunUntil(IsAnnounced);
        AssertNotice("Text_UI_VersionExpired_Title");
    }

    [Fact]
    public void A_task_that_only_the_new_content_knows_leads_to_that_content()
    {
        Begin();
        RunUntil(IsAtHome);
        // Only the game gets the older sheets. The server was started with its own and still knows
        // the mission.
        DBManager.Source = new OldSheets(DBManager.Source!);
        DBManager.Clear();
        // The mission list will now name a task that the game's tables lack.
        ChangePlayer(static player => player.Belongings.Missions.Missions[OldSheets.MISSING] = new TaskProgress());

        ServerInterface.GetMissionList();
        RunUntil(ServerScreen.IsOpen);
        ServerScreen.Get()!.ButtonAccept();
        // The game may still count as at home right after the click, so it runs on a little before
        // the result is judged.
        Idle();
        RunUntil(static () => IsAtHome() || ServerScreen.IsOpen());
        Assert.False(ServerScreen.IsOpen());
    }

    /// <summary>
    /// Settles the prompts and the opening battle in advance, so that loading the scene leads to
    /// the base without any input.
    /// </summary>
    private static void Begin()
    {
        EntryPrompts.Enabled = false;
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.RegisterMaterials();
        Scenes.Load("GameStart");
    }

    /// <summary>
    /// The port has to be read before disposal. The data folder stays the same, so accounts outlive
    /// the change.
    /// </summary>
    private void ReplaceServer(bool maintenance = false, int contentVersion = 1, int build = 0)
    {
        int port = Server.Address.Port;
        Server.Dispose();
        StartServer(port, maintenance, contentVersion: contentVersion, build: build);
    }

    /// <summary>Accepts the notice that the old content is gone.</summary>
    private void AcceptNewContent()
    {
        RunUntil(ServerScreen.IsOpen);
        ServerScreen.Get()!.ButtonAccept();
        RunUntil(IsAtHome);
        Assert.Equal(2, EndpointManager.GetBundleVersionFromCurrentEndpoint());
    }

    /// <summary>
    /// One second more than the period, so that the next poll is surely due.
    /// </summary>
    private void PassPollingPeriod() => Pass(TimeSpan.FromSeconds(GlobalTunableDB.Instance.EndpointPollingPeriod + 1));

    private static bool IsAtHome() => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes();

    /// <summary>
    /// Also false while the screen doesn't exist yet, so it can be awaited from the first frame.
    /// </summary>
    private static bool IsAnnounced() => ConfirmationScreen.Instance is { Object.ActiveInTree: true };

    /// <summary>
    /// Compares title and connection together: each of these notices must leave the connection
    /// inactive.
    /// </summary>
    private static void AssertNotice(string title) =>
        Assert.Equal((LocUtil.Localize(title), false), (ConfirmationScreen.Instance!.TitleText!.Value, GameClientRPC.Instance!.IsActive));

    /// <summary>The design data from before a mission was added.</summary>
    private sealed class OldSheets(ISheetSource now) : ISheetSource
    {
        public const string MISSING = "Mission_Boats";

        /// <summary>
        /// Latin-1 maps every byte to one character and back, so the rest of the sheet survives
        /// unchanged. Both names have 13 characters, so no length or offset in the data shifts.
        /// </summary>
        public byte[]? Read(string sheetName) => now.Read(sheetName) is { } sheet
            ? Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(sheet).Replace(MISSING, "Mission_Ships", StringComparison.Ordinal))
            : null;
    }
}
