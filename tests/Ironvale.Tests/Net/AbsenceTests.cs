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
        WaitForServer();
        string session = GameClientRPC.Instance!.SessionID;
        ComeBackAfter(TimeSpan.FromMinutes(minutes), isEarlyInFrame);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        WaitForServer();
        Assert.Equal(isLoggedInAgain, session != GameClientRPC.Instance.SessionID);
    }
}
