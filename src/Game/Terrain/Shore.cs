using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>Classifies points as land, water or blocked.</summary>
public static partial class Shore
{
    private static readonly AreaIndex s_WaterColliders = new();
    private static readonly AreaIndex s_ObstacleColliders = new();

    /// <summary>The centre of a circle and four points on its edge.</summary>
    private static readonly Vector2[] s_CircleTestOffsets = [new(0, 0), new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    static Shore() => Host.OnReset(Reset);

    public static void AddWater(Collider collider) => s_WaterColliders.Add(new WorldCollider(collider));

    public static void AddObstacle(Collider collider) => s_ObstacleColliders.Add(new WorldCollider(collider));

    /// <summary>Called on every game mode change.</summary>
    public static void Reset()
    {
        s_WaterColliders.Clear();
        s_ObstacleColliders.Clear();
    }

    /// <param name="point">x and z.</param>
    public static bool IsPointOnWater2(Vector2 point) => s_WaterColliders.Contains(point);

    public static bool IsPointOnWater(Vector3 point) => IsPointOnWater2(Util.Vector3To2(point));

    public static bool IsPointOnLand2(Vector2 point) => !IsPointOnWater2(point);

    public static bool IsPointOnLand(Vector3 point) => !IsPointOnWater(point);

    public static bool IsTileWater(Tile tile) => IsPointOnWater2(tile.GetPosition2());

    public static bool IsTileLand(Tile tile) => !IsTileWater(tile);

    public static MovementElement GetElement2(Vector2 point) => IsPointOnWater2(point) ? MovementElement.Sea : MovementElement.Land;

    public static MovementElement GetElement(Vector3 point) => GetElement2(Util.Vector3To2(point));

    public static MovementElement GetTileElement(Tile tile) => GetElement2(tile.GetPosition2());

    /// <summary>Both when the unit's front and back are on different elements.</summary>
    public static MovementElement GetUnitElement(Unit unit)
    {
        Vector3 position = unit.GetPosition(), reach = unit.GetTransform().Forward * unit.GetHitBoxRadius();
        MovementElement front = GetElement(position + reach), back = GetElement(position - reach);
        return front == back ? front : MovementElement.Both;
    }

    public static bool IsBlocked2(Vector2 point) => s_ObstacleColliders.Contains(point);

    public static bool IsBlocked(Vector3 point) => IsBlocked2(Util.Vector3To2(point));

    /// <summary>Whether a circle lies clear of obstacles and wholly on ground that the element can reach.</summary>
    public static bool IsValidDestination(Vector2 point, float radius, MovementElement element)
    {
        foreach (Vector2 offset in s_CircleTestOffsets)
        {
            Vector2 sample = point + offset * radius;
            if (IsBlocked2(sample) || !BraskUtil.CanPathToElement(element, GetElement2(sample)))
                return false;
        }

        return true;
    }
}
