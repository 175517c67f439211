/*
 * Checks that the game recovers when time jumps, because the computer slept or its clock was
 * changed. A new SessionID is the sign of a new login, so the tests note the old one and wait
 * until it differs, the mode is Base and no change of mode is running. The ID alone would not do,
 * as it can change while the base is still loading. State is prepared and checked on the server
 * through ChangePlayer, and a game that is already running needs EnterBaseAgain to see it.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class AbsenceTests : WholeGameTest
{
    /// <summary>The computer sleeps with the game open: no frames run, and only the return is noticed.</summary>
    [Theory]
    [InlineData(5, false, false)]
    [InlineData(25, false, true)]
    [InlineData(25, true, true)]
    public void A_long_absence_ends_in_a_new_login(int minutes, bool isEarlyInFrame, bool isLoggedInAgain)
    {
        EnterBase();
        string session = GameClientRPC.Instance!.SessionID;
        // This open question shows whether the scene was kept: it is still there after 5 minutes,
        // and gone after 25, when the new login has rebuilt the base.
        ConfirmationScreen question = World.Copy(Resources.Load<Template>("Popups/ConfirmationScreen")!).Get<ConfirmationScreen>()!;
        PlayerInfo.OnFactionChangeClicked();
        ComeBackAfter(TimeSpan.FromMinutes(minutes), isEarlyInFrame);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        WaitForServer();
        Assert.Equal(isLoggedInAgain, session != GameClientRPC.Instance.SessionID);
        Assert.Equal(!isLoggedInAgain, question.Object.ActiveInTree);
    }

    /// <summary>Otherwise its crates would seem ready, and the server would charge Diamonds for the rest of their time.</summary>
    [Fact]
    public void A_computer_whose_clock_is_set_forward_or_back_logs_in_again()
    {
        EnterBase();
        // The wait starts at the server's present time, so the crate is far from ready when the
        // computer's clock jumps a day.
        ChangePlayer(player => player.Played.Crates[0] = new Crate { Type = nameof(CargoGrade.Silver), Unlocking = true, StartTime = Server.Clock.Now });
        EnterBaseAgain();
        string session = GameClientRPC.Instance!.SessionID;

        Clock.Ahead += TimeSpan.FromDays(1);
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());

        // The game must judge the wait by the server's time, by which hardly any of it has passed.
        Assert.False(PlayerWallet.Get()!.GetCrates()[0]!.IsWaitOver);

        // Noted again, since the second jump must bring a login of its own.
        session = GameClientRPC.Instance!.SessionID;
        Clock.Ahead -= TimeSpan.FromDays(1);
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        // Three seconds either way leave room for the time the login takes.
        Assert.InRange(ServerTime.UtcNowTimestamp - Server.Clock.Now, -3, 3);
    }

    /// <summary>Otherwise the server would refuse the completion, and the building would stay in work.</summary>
    [Fact]
    public void A_building_is_completed_on_the_server_although_the_clock_was_set_forward_a_little()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        WaitForServer();
        int id = turret.GetBuildingID();
        // Read before the jump, together with the ID, because the new login loads the base again.
        float minutes = turret.GetData().m_BuildTime;
        string session = GameClientRPC.Instance!.SessionID;

        // Even 30 seconds are enough for a new login. If the game kept that lead, it would report
        // the turret as finished 30 seconds too early for the server.
        Clock.Ahead += TimeSpan.FromSeconds(30);
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        Pass(TimeSpan.FromMinutes(minutes));
        // Looked up by ID, as the turret object from before the login may no longer belong to the
        // base.
        RunPastLevelUpsUntil(() => PlayerData.GetPlayerBaseData().GetBuilding(id)!.IsCompleted());
        WaitForServer();
        // Zero means that no work is going on, so the server has accepted the completion.
        ChangePlayer(player => Assert.Equal(0, player.Played.Buildings[id].WorkStarted));
    }

    /// <summary>
    /// Game and server often share a computer, whose clock may have a wrong date or the time of another system. A session ends after 30 days.
    /// </summary>
    [Theory]
    [InlineData(8)]
    [InlineData(30 * 24 - 1)]
    public void Everything_goes_on_after_the_computers_clock_was_ahead(int hours)
    {
        EnterBase();
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 500, "test"));
        EnterBaseAgain();
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1, description = "Soup first" });
        PassOnline(TimeSpan.FromHours(9));
        RunUntil(static () => AllianceChatManager.IsConnected);

        // Moves ahead by 8 hours or by 719, one hour less than the 30 days of a session. The
        // message, the request and the turret that follow all get times that lie in the future
        // once the clock is set back.
        Pass(TimeSpan.FromHours(hours));
        WaitForServer();
        AllianceChatManager.Instance.SendMessage("Ahead");
        AskForCards();
        int turret = Place("BDef_MGTurret").GetBuildingID();
        WaitForServer();

        string session = GameClientRPC.Instance!.SessionID;
        Pass(TimeSpan.FromHours(-hours));
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        WaitForServer();
        RunUntil(static () => AllianceChatManager.IsConnected);
        AllianceChatManager.Instance.SendMessage("After");
        RunUntil(static () => ListOwnLines().Contains("After"));
        EnterBaseAgain();
        // Exactly these two lines in this order, although "Ahead" was sent at a later clock time
        // than "After".
        RunUntil(static () => ListOwnLines() is ["Ahead", "After"]);
        // The request made ahead of time still stands and has not been doubled by the new login.
        Assert.True(PlayerWallet.Get()!.PlayerHasDonationRequest());
        Assert.Equal(1, CountRequests());

        // Work that began in what is now the future must still come to an end.
        Finish(PlayerData.GetPlayerBaseData().GetBuilding(turret)!);
        ChangePlayer(player => Assert.Equal(0, player.Played.Buildings[turret].WorkStarted));
        // The wait is the one for an alliance of level 1. After it the old request is over and a
        // second one is accepted, so a start in the future does not block the player.
        PassOnline(TimeSpan.FromHours(AllianceDonationLimitsDB.Get(1)!.m_RequestCooldownHrs));
        Assert.False(PlayerWallet.Get()!.PlayerHasDonationRequest());
        AskForCards();
        Assert.Equal(2, CountRequests());
        Assert.True(PlayerWallet.Get()!.GetFreeCrate(queued: true)!.IsWaitOver);

        void AskForCards()
        {
            ServerInterface.StartDonationRequest(PlayerWallet.Get()!.GetRosterItemByName("Troop_Deckhand")!.GetID());
            WaitForServer();
        }

        // Counts all rows of the player, including requests that are over, which is why the second
        // one gives 2.
        int CountRequests() => Server.Ledger.Run(data =>
            data.First<int>("select count(*) from donation where userid = @id", new { id = PlayerWallet.Get()!.GetUserID() })).GetAwaiter().GetResult();

        // The cached messages come newest first, so they are reversed into the order of sending.
        static string[] ListOwnLines() =>
            [.. AllianceChatManager.Instance.GetSortedCachedMessages().Where(static line => line.IsOwn()).Select(static line => line.Message).Reverse()];
    }
}
