namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it. Those on
/// buildings lie on the walls, which are narrower than what shots hit.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>How far from the middle of a figure hits begin, as shares of its height, as it is seen from above, and of its radius.</summary>
    private const float OF_HEIGHT = .28f, OF_RADIUS = .6f;

    /// <summary>How far from the middle of a building most walls stand, as a share of its plot's half.</summary>
    private const float WALLS = .78f;

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = Vector3.Zero;
        if (owner is BuildingUnit building)
            Transform.Position = MoveToWalls(building, Transform.Position);
        else if (owner is Unit unit)
            MoveToEdge(unit);
    }

    private static Vector3 MoveToWalls(BuildingUnit building, Vector3 place)
    {
        Vector3 middle = building.GetGridPosition();
        Vector2 reach = building.GetDimensions() / 2 * WALLS;
        return new Vector3(
            Math.Clamp(place.X, middle.X - reach.X, middle.X + reach.X), place.Y, Math.Clamp(place.Z, middle.Z - reach.Y, middle.Z + reach.Y));
    }

    private void MoveToEdge(Unit unit)
    {
        Vector3 back = -Transform.Forward;
        float edge = MathF.Max(unit.GetExtents().Y * OF_HEIGHT, unit.GetHitBoxRadius() * OF_RADIUS) * unit.GetDrawScale();
        if (Util.NormalizeXZ(ref back) > Util.EPSILON)
            Transform.Position = unit.GetDrawnCenter() + back * edge;
    }
}
