/*
 * Replaces the server under a running game by one with newer content and follows the player to the
 * new version. Begin brings the game to the base, and ReplaceServer swaps the server. One test
 * waits for the poll to announce the change, the other runs into missing content first; both end
 * on bundle version 2.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class ContentUpdateTests : WholeGameTest
{
    /// <summary>The server is replaced while somebody plays; the game finds out at its next poll.</summary>
    [Fact]
    public void New_content_is_announced_at_a_quiet_moment_and_then_loaded()
    {
        Begin();
        string session = GameClientRPC.Instance!.SessionID;
        ReplaceServer();

        ScreenManager.Get().OpenScreen(ScreenType.Leaderboard);
        Pass(TimeSpan.FromSeconds(GlobalTunableDB.Instance.EndpointPollingPeriod + 1));
        Idle(5);
        // The poll is due by now, but the open leaderboard holds the announcement back.
        Assert.False(IsAnnounced());
        ScreenManager.Get().CloseScreen(ScreenType.Leaderboard);
        RunUntil(IsAnnounced);
        Assert.Equal((LocUtil.Localize("Text_UI_NewAssets_Title"), false), (ConfirmationScreen.Instance!.TitleText!.Value, GameClientRPC.Instance.IsActive));

        ConfirmationScreen.Instance.OnConfirmButtonClicked();
        // The player is at home before confirming too, so only a changed session shows that the
        // reload has happened.
        RunUntil(() => GameClientRPC.Instance.SessionID != session && IsAtHome());
        Assert.Equal(2, EndpointManager.GetBundleVersionFromCurrentEndpoint());
        Finish(Place("BDef_MGTurret"));
    }

    /// <summary>The old content is gone before the next poll, and the mode needs a bundle that was not downloaded yet.</summary>
    [Fact]
    public void A_mode_whose_content_is_gone_leads_to_the_new_content()
    {
        Begin();
        ReplaceServer();
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(ServerScreen.IsOpen);
        ServerScreen.Get()!.ButtonAccept();
        RunUntil(IsAtHome);
        Assert.Equal(2, EndpointManager.GetBundleVersionFromCurrentEndpoint());
    }

    private void Begin()
    {
        EntryPrompts.Enabled = false;
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.RegisterMaterials();
        Scenes.Load("GameStart");
        RunUntil(IsAtHome);
    }

    private void ReplaceServer()
    {
        // The port is read before the disposal and used again, because the running game still
        // looks for its server there.
        int port = Server.Address.Port;
        Server.Dispose();
        StartServer(port, contentVersion: 2);
    }

    private static bool IsAnnounced() => ConfirmationScreen.Instance is { Object.ActiveInTree: true };

    private static bool IsAtHome() => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes();
}
