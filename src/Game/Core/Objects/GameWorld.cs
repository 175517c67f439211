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
        ScreenManager.ArrangeSurroundings = HudArranger.Arrange;
    }

    /// <summary>Also registers the model materials. Requires the shaders.</summary>
    public static void RegisterMaterials()
    {
        Register();
        Renderer.Standard = new Material("Brask/Standard/Game");
    }
}
