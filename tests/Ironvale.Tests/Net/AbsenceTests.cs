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
    public void A_computer_whose_clock_is_set_forward_logs_in_again()
    {
        EnterBase();
        ChangePlayer(player => player.Played.Crates[0] = new Crate { Type = nameof(CargoGrade.Silver), Unlocking = true, StartTime = Server.Clock.Now });
        EnterBaseAgain();
        string session = GameClientRPC.Instance!.SessionID;

        Clock.Ahead += TimeSpan.FromDays(1);
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());

        Assert.False(PlayerWallet.Get()!.GetCrates()[0]!.IsWaitOver);
    }

    /// <summary>Otherwise the server would refuse the completion, and the building would stay in work.</summary>
    [Fact]
    public void A_building_is_completed_on_the_server_although_the_clock_was_set_forward_a_little()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        WaitForServer();
        int id = turret.GetBuildingID();
        float minutes = turret.GetData().m_BuildTime;
        string session = GameClientRPC.Instance!.SessionID;

        Clock.Ahead += TimeSpan.FromSeconds(30);
        RunUntil(() => session != GameClientRPC.Instance.SessionID && GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        Pass(TimeSpan.FromMinutes(minutes));
        RunPastLevelUpsUntil(() => PlayerData.GetPlayerBaseData().GetBuilding(id)!.IsCompleted());
        WaitForServer();
        ChangePlayer(player => Assert.Equal(0, player.Played.Buildings[id].WorkStarted));
    }
}
