using System.Reflection;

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
        Modes.Request = GameFlowManager.SetGameMode;
        Modes.Force = GameFlowManager.ForceGameMode;
    }

    /// <summary>Also registers the model materials. Requires the shaders.</summary>
    public static void RegisterMaterials()
    {
        Register();
        Renderer.Standard = new Material("Brask/Standard/Game");
    }
}
