/*
 * Starts the game from its bootstrap scene under failures of the network, the server, the disk and
 * the stored login, and expects it to reach the base in the end. Tests usually prepare the fault,
 * call Begin, and let Watch run the game until a condition holds. Watch also records the loading
 * bar, which some tests then check for steps backwards. Faults on the line need a restart with its
 * address first, and must be cleared before the retry is pressed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Startup when something goes wrong.</summary>
public sealed class StartTests : WholeGameTest
{
    /// <summary>
    /// One sample for each poll in Watch, across all waits of a test. Equal to its own sorted copy
    /// means that the bar never went back.
    /// </summary>
    private readonly List<float> m_Bar = [];

    protected override bool SharesBundles => false;

    [Theory]
    [InlineData("/endpoints/", Mishap.Silence)]
    [InlineData("/endpoints/", Mishap.Damage)]
    [InlineData("/game_status/get_list", Mishap.CutShort)]
    [InlineData("/AndroidDataABM", Mishap.Missing)]
    [InlineData("/AndroidDataABM", Mishap.Damage)]
    [InlineData("/AndroidDataABM/bin", Mishap.Silence)]
    [InlineData("/AndroidDataABM/bin", Mishap.Damage)]
    [InlineData("/user/createAndLogin", Mishap.CutShort)]
    [InlineData("/gamestate/shared", Mishap.Damage)]
    public void Every_startup_failure_is_shown_and_a_retry_succeeds(string path, Mishap mishap)
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        line.Trouble = (path, mishap);
        Begin();
        Watch(ServerScreen.IsOpen);

        // Cleared before the button is pressed, or the retry would run into the same fault.
        line.Trouble = default;
        ServerScreen.Get()!.ButtonAccept();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base);
        Assert.Equal(m_Bar.Order(), m_Bar);
        // A retry that repeated a login already completed would leave a second line here.
        Assert.Single(Lines, static line => line.Text.Contains("Login: Successful", StringComparison.Ordinal));
    }

    [Fact]
    public void Interrupted_mode_changes_end_in_the_last_requested_mode()
    {
        Begin();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameClientRPC.Instance!.IsBusy);
        bool hasQueueSurvived = false;
        // Queued just before the mode is forced; the change has to discard it.
        ScreenManager.Get().EnqueueScreen(ScreenType.FREE1, onOpen: _ => hasQueueSurvived = true);
        GameFlowManager.ForceGameMode(GameMode.Login);
        // Waits until the login has a request under way, so that the second forced change
        // interrupts it midway.
        Watch(static () => GameClientRPC.Instance!.IsBusy);
        GameFlowManager.ForceGameMode(GameMode.Login);
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base);
        Input.Inject.Press(Key.Escape);
        // The second request follows at once. The hotfix mode leads back to the base by itself,
        // which is why the wait below is for the base.
        GameFlowManager.SetGameMode(GameMode.Base);
        GameFlowManager.SetGameMode(GameMode.Hotfix);
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 60);

        Assert.Equal(m_Bar.Order(), m_Bar);
        Assert.Equal(1, m_Bar[^1]);
        // Gives a screen that was wrongly kept in the queue time to open.
        Idle();
        Assert.False(hasQueueSurvived);
        // Takes the mode from the third word of matching log lines: "x Transition Base completed"
        // yields Base. Interrupted changes log no completion and so must not appear.
        Assert.Equal([GameMode.Login, GameMode.Base, GameMode.Hotfix, GameMode.Base], Lines
            .Select(static line => line.Text.Split(' '))
            .Where(static words => words is [_, "Transition", _, "completed", ..])
            .Select(static words => Enum.Parse<GameMode>(words[2])));
    }

    /// <summary>Pending loads must not end up in the next mode.</summary>
    [Fact]
    public void Scenes_of_an_aborted_mode_are_never_loaded()
    {
        const int FRAMES = 8;
        Begin();
        // Aborts after 0 to 7 extra steps of a thirtieth of a second, to hit the loading at
        // different points. Each round starts at home again, where the forced login has led.
        for (int frame = 0; frame < FRAMES; frame++)
        {
            Watch(IsAtHome, 60);
            GameFlowManager.SetGameMode(GameMode.Base);
            Watch(static () => Scenes.All is [{ Name: "Empty" }] && BraskABM.Instance.IsLoading);
            for (int i = 0; i < frame; i++)
                Host.Step(1 / 30.0);
            GameFlowManager.ForceGameMode(GameMode.Login);
            Watch(static () => GameClientRPC.Instance!.IsBusy);
            Assert.Equal(["Empty"], Scenes.All.Select(static scene => scene.Name));
        }
    }

    [Fact]
    public void Scenes_of_an_aborted_mode_are_not_started()
    {
        Begin();
        Watch(IsAtHome, 60);
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        // The flag may still be set from the previous load, so it has to be seen falling before
        // its rise means the new one.
        Watch(static () => !LoadingManager.Get().IsPostLoad);
        Watch(static () => LoadingManager.Get().IsPostLoad);
        GameFlowManager.ForceGameMode(GameMode.Login);
        // Only what is logged after the abort counts.
        Lines.Clear();
        Watch(static () => GameClientRPC.Instance!.IsBusy);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    /// <summary>
    /// The server is down just when the game looks up the linked account; later, a password is lost, and another dropped by the server.
    /// </summary>
    [Fact]
    public void A_device_that_cannot_log_in_by_itself_finds_the_players_account()
    {
        Begin();
        Watch(IsAtHome, 60);
        string id = AccountsManager.GetBraskPlayerID();
        using var line = new LossyLine(Server.Address);

        // The device forgets its account, so the ID compared below can only come from the linked
        // account.
        AccountsManager.SetBraskPlayerID("");
        RestartGame(line.Address);
        line.Trouble = ("/social_link/get", Mishap.CutShort);
        Begin();
        Watch(ServerScreen.IsOpen);
        line.Trouble = default;
        ServerScreen.Get()!.ButtonAccept();
        Watch(IsAtHome, 60);
        Assert.Equal(id, AccountsManager.GetBraskPlayerID());

        foreach (string password in (string[])["", "no longer valid"])
        {
            AccountsManager.SetBraskPlayerPassword(password);
            RestartGame();
            Begin();
            Watch(IsAtHome, 60);
            Assert.Equal(id, AccountsManager.GetBraskPlayerID());
        }

        // No password can be stored.
        Directory.Delete(Files.Resolve("protected"), recursive: true);
        Assert.True(Files.Write("protected", []));
        RestartGame();
        Begin();
        Watch(IsAtHome, 60);
        Assert.Equal(id, AccountsManager.GetBraskPlayerID());
    }

    /// <summary>The account is not linked to any identity, and its password is lost.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_account_is_restored_on_an_embedded_server_and_replaced_elsewhere(bool isOwnWorld)
    {
        // The server started for each test is replaced by one of the wanted kind.
        Server.Dispose();
        StartServer(isPlayersOwn: isOwnWorld);
        RestartGame();
        // Off during the first start, so that the account is created without a link; switched on
        // again before the second.
        AccountsManager.SetSocialLinkingEnabled(false);
        Begin();
        Watch(IsAtHome, 60);
        string id = AccountsManager.GetBraskPlayerID();

        AccountsManager.SetSocialLinkingEnabled(true);
        AccountsManager.SetBraskPlayerPassword("");
        RestartGame();
        Begin();
        Watch(IsAtHome, 60);
        // On the player's own server the ID must stay the same; elsewhere it must differ.
        Assert.Equal(isOwnWorld, AccountsManager.GetBraskPlayerID() == id);
        Assert.NotEmpty(Buildings);
    }

    [Fact]
    public void The_game_starts_without_disk_space_for_downloads()
    {
        // A file takes the name of the download folder, so no bundle can be stored.
        Assert.True(Files.Write("bundles", []));
        Begin();
        Watch(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 60);
        Assert.NotEmpty(Buildings);
    }

    [Fact]
    public void The_games_own_server_starts_once_the_player_has_removed_what_prevented_it()
    {
        // A file stands where the server needs its folder, and the error shown must name that
        // path.
        string folder = Files.Resolve("own"), obstacle = Path.Combine(folder, "server");
        Directory.CreateDirectory(folder);
        File.WriteAllText(obstacle, "");
        EndpointManager.EndpointURL = "";
        using var server = new OwnServer(folder, () => new LocalServer(folder, isDeveloper: true, skipTutorial: true));
        EndpointManager.EmbeddedServer = server;
        server.Start();
        GameStartManager.InitializeLanuages();
        Begin();
        Watch(ServerScreen.IsOpen);
        Assert.Contains(obstacle, ServerScreen.Get()!.MessageText!.Value, StringComparison.Ordinal);

        File.Delete(obstacle);
        ServerScreen.Get()!.ButtonAccept();
        Watch(IsAtHome, 60);
    }

    /// <summary>
    /// The mode alone changes too early: the transition and the requests must have ended as well.
    /// </summary>
    private static bool IsAtHome() =>
        GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes() && !GameClientRPC.Instance!.IsBusy;

    /// <summary>Like the real program, starts without tables until its content has loaded.</summary>
    private static void Begin()
    {
        DBManager.Source = null;
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.RegisterMaterials();
        // Comes last, since loading this scene sets the start going.
        Scenes.Load("Bootstrap");
    }

    /// <summary>
    /// Samples the bar before each test, so the frame that meets the condition is recorded too.
    /// </summary>
    private void Watch(Func<bool> test, double seconds = 20) => RunUntil(
        () =>
        {
            m_Bar.Add(GameFlowManager.Progress.Percent);
            return test();
        },
        seconds);
}
