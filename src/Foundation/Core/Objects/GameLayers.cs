namespace Ironvale.Game;

/// <summary>The game's object layers.</summary>
public static class GameLayers
{
    public const string PATHFINDING_WATER = "PathfindingWater";
    public const string PATHFINDING_BEACH = "PathfindingBeach";
    public const string PATHFINDING_OBSTACLE = "PathfindingObstacle";

    /// <summary>Call before loading anything that uses them.</summary>
    public static void Define() => Layers.Define(
        "UI", "HUD", "Clouds", "Hex", "UIUnit", "UIBuilding", "ShadowCaster", "ShadowCaster2", PATHFINDING_WATER, PATHFINDING_BEACH, PATHFINDING_OBSTACLE);
}
