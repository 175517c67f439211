using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Registers the game with the engine before anything is loaded.</summary>
public static class GameWorld
{
    public static void Register()
    {
        Types.Add(typeof(GameLayers).Assembly);
        Types.Add(typeof(GameWorld).Assembly);
        GameLayers.Define();
        ConnectScreens();
    }

    /// <summary>Also registers the model materials. Requires the shaders.</summary>
    public static void RegisterMaterials()
    {
        Register();
        Renderer.Standard = new Material("Brask/Standard/Game");
    }

    /// <summary>Screens, camera and sprites depend on features that they don't know.</summary>
    private static void ConnectScreens()
    {
        AndroidBackButton.IsBlocked = TutorialChunkPlayer.BlocksBackKey;
        AndroidBackButton.OfferToConversation = TutorialHUD.TakeBackKey;
        CameraZones.FindCurrent = MapView.FindZone;
        ScreenManager.IsCrateOpening = static () => CargoManager.IsCargoSequenceActive;
        ScreenManager.IsQueueHeld = static () => PlayerAttention.IsTaken() || TutorialManager.IsOnRails();
        ServerScreen.WriteBugReport = DebugUtil.GetDebugInfo;
        SpriteLoader.GetLentCards = static () => BattleInitData.Get().GetCardIDs();
    }
}
