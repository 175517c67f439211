/*
 * Starts the game while its server is under maintenance, then swaps in a working server on the
 * same port and confirms the notice. The game must reach the base from there without a restart.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class MaintenanceTests : WholeGameTest
{
    [Fact]
    public void Players_wait_at_the_notice_and_play_when_the_server_is_back()
    {
        int port = Server.Address.Port;
        Server.Dispose();
        StartServer(port, maintenance: true);
        EntryPrompts.Enabled = false;
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.RegisterMaterials();
        Scenes.Load("GameStart");
        RunUntil(static () => ConfirmationScreen.Instance is { Object.ActiveInTree: true });
        // The connection must be inactive while the notice is shown.
        Assert.Equal((LocUtil.Localize("Text_UI_MaintenanceMode_Title"), false), (ConfirmationScreen.Instance!.TitleText!.Value, GameClientRPC.Instance!.IsActive));

        Server.Dispose();
        StartServer(port);
        ConfirmationScreen.Instance.OnConfirmButtonClicked();
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        // Building something proves that the server takes requests again.
        Finish(Place("BDef_MGTurret"));
    }
}
