/*
 * Ties the engine and the foundation code to this game by filling in their static registries and
 * hooks. Register adds the assemblies, then the layers, then the hooks. RegisterMaterials calls
 * Register itself before setting the graphics state, so a caller needs only one of the two.
 */
using System.Reflection;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Registers the game with the engine before anything is loaded.</summary>
public static class GameWorld
{
    /// <summary>The assemblies whose classes content may name, besides the engine's.</summary>
    public static IReadOnlyList<Assembly> Assemblies { get; } = [typeof(GameLayers).Assembly, typeof(GameWorld).Assembly];

    public static void Register()
    {
        foreach (Assembly assembly in Assemblies)
            Types.Add(assembly);
        GameLayers.Define();
        ConnectFeatures();
    }

    /// <summary>Also registers the model materials. Requires the shaders.</summary>
    public static void RegisterMaterials()
    {
        Register();
        Renderer.Standard = new Material("Brask/Standard/Game");
        Shader.SetGlobal("_Grain", SurfaceGrain.Texture);
    }

    /// <summary>Sets the functions through which the foundation uses features.</summary>
    private static void ConnectFeatures()
    {
        // These assignments let the foundation call features without referring to them. A new hook
        // of that kind belongs here, so that it is set before anything is loaded.
        AndroidBackButton.IsBlocked = TutorialChunkPlayer.BlocksBackKey;
        AndroidBackButton.OfferToConversation = TutorialHUD.TakeBackKey;
        CameraZones.FindCurrent = MapView.FindZone;
        EndpointManager.GetGameStatus = ServerInterface.GetGameStatus;
        GameClientRPC.IsFighting = VictoryConditions.IsFighting;
        Modes.Force = GameFlowManager.ForceGameMode;
        Modes.Request = GameFlowManager.SetGameMode;
        PlayerNameConverter.Display = AccountsManager.GetDisplayName;
        // The lambda looks up the manager on each call, so a replaced Instance is picked up.
        // Binding its method directly would hold on to the instance present at registration.
        Prices.CanAfford = static (type, price) => CurrencyManager.Instance.CanAffordCost(type, price);
        RPCRequestBase.GetWallet = static () => CurrencyManager.Instance;
        ScreenManager.ArrangeSurroundings = HudArranger.Arrange;
        ScreenManager.IsCrateOpening = static () => CargoManager.IsCargoSequenceActive;
        // Either reason alone holds the queue: something has the player's attention, or the
        // tutorial is on rails.
        ScreenManager.IsQueueHeld = static () => PlayerAttention.IsTaken() || TutorialManager.IsOnRails();
        SpriteLoader.GetBattleCards = static () => BattleInitData.Get().GetCardIDs();
        Island.Village.FindWalls = TTNetwork.GetWalls;
    }
}
