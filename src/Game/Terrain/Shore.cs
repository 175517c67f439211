namespace Ironvale.Game;

/// <summary>Classifies points as land, water or blocked.</summary>
public static partial class Shore
{
    private static readonly List<WorldCollider> s_WaterColliders = [];
    private static readonly List<WorldCollider> s_ObstacleColliders = [];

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
    public static bool IsPointOnWater2(Vector2 point) => s_WaterColliders.Exists(area => area.Contains(point));

    public static bool IsPointOnWater(Vector3 point) => IsPointOnWater2(new Vector2(point.X, point.Z));

    public static bool IsPointOnLand2(Vector2 point) => !IsPointOnWater2(point);

    public static bool IsPointOnLand(Vector3 point) => !IsPointOnWater(point);

    public static MovementElement GetElement2(Vector2 point) => IsPointOnWater2(point) ? MovementElement.Sea : MovementElement.Land;

    public static MovementElement GetElement(Vector3 point) => GetElement2(new Vector2(point.X, point.Z));

    /// <summary>Returns the element under a long unit; Both if its front and back differ.</summary>
    public static MovementElement GetElement(Transform transform, float hitBoxRadius)
    {
        Vector3 reach = transform.Forward * hitBoxRadius;
        MovementElement front = GetElement(transform.Position + reach), back = GetElement(transform.Position - reach);
        return front == back ? front : MovementElement.Both;
    }

    public static bool IsBlocked2(Vector2 point) => s_ObstacleColliders.Exists(area => area.Contains(point));

    public static bool IsBlocked(Vector3 point) => IsBlocked2(new Vector2(point.X, point.Z));

    /// <summary>Whether a unit of this radius fits there entirely.</summary>
    public static bool IsValidDestination(Vector2 point, float radius, MovementElement element) =>
        !Array.Exists(s_CircleTestOffsets, offset => IsBlocked2(point + offset * radius))
        && Array.TrueForAll(s_CircleTestOffsets, offset => BraskUtil.CanPathToElement(element, GetElement2(point + offset * radius)));
}
