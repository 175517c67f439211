using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Unit ranges and building footprints.</summary>
public static partial class BraskUtil
{
    /// <summary>The height at which land buildings are placed.</summary>
    public const float SKIRT_HEIGHT = 0.2f;

    /// <summary>A unit within this distance counts as having arrived.</summary>
    private const float REACHED = 0.2f;

    private const float RANGE_MARGIN = 0.01f;

    public static bool UnitsInRange(Unit one, Unit other, float range, bool precise = false) =>
        InRange(one.GetPosition(), other.GetPosition(), one.GetHitBoxRadius() + other.GetHitBoxRadius() + (2 * REACHED) + range, precise);

    public static bool UnitInRange(Vector3 point, Unit unit, float range, bool precise = false) =>
        InRange(point, unit.GetPosition(), unit.GetHitBoxRadius() + REACHED + range, precise);

    /// <summary>Returns the joint that a model's animation moves, or the transform itself if there is none.</summary>
    public static Transform GetMotionRoot(Transform transform) =>
        transform.FindDeep("bn_motionRoot01") ?? transform.FindDeep("bn_root01")
        ?? transform.Object.GetBelow<FakeMotionRoot>()?.Transform ?? transform;

    public static Vector3 ClampPositionToGrid(Vector3 position, int width, int depth) =>
        new(BuildGrid.ClampCoordinateToGrid(position.X, width), position.Y, BuildGrid.ClampCoordinateToGrid(position.Z, depth));

    /// <summary>Width and depth in cells.</summary>
    public static Vector2 GetDimensions(this BuildingData row) => new(row.GetGridWidth(), row.GetGridDepth());

    /// <summary>Width and depth along the world axes after a rotation. Whole cells, or else neighbours that touch would overlap.</summary>
    public static Vector2 GridDimensionsToWorld(Vector2 size, Quaternion rotation) =>
        Vector2.Round(Vector2.Abs(Util.Rotate2D(size, Maths.ToEuler(rotation).Y * MathF.PI / 180)));

    public static Vector3 ScreenToGround(Vector2 screenPosition) => Util.ScreenToGround(screenPosition, GetMainCamera());

    public static Vector3 ViewportToGround(Vector2 viewportPosition) => Util.ViewportToGround(viewportPosition, GetMainCamera());

    private static bool InRange(Vector3 from, Vector3 to, float reach, bool precise)
    {
        reach += precise ? 0 : RANGE_MARGIN;
        return Util.SqrDistanceXZ(from, to) < reach * reach;
    }
}
