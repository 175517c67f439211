namespace Ironvale.Game;

/// <summary>Tells the engine what it has to know of the game before anything is loaded.</summary>
public static class GameWorld
{
    public static void Register()
    {
        Types.Add(typeof(GameWorld).Assembly);
        GameLayers.Define();
    }

    /// <summary>Also, what models are made of. Needs the shaders.</summary>
    public static void RegisterMaterials()
    {
        Register();
        Renderer.Standard = new Material("Brask/Standard/Game");
    }
}
