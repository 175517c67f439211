namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it. Those on
/// buildings lie flat on the wall or the roof: it is the plane of their x and y axes.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>How far from the middle of a figure hits begin, as shares of its height, as it is seen from above, and of its radius.</summary>
    private const float OF_HEIGHT = .28f, OF_RADIUS = .6f;

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        Vector3 way = Transform.Forward;
        if (Util.NormalizeXZ(ref way) < Util.EPSILON)
            return;
        if (owner is BuildingUnit building)
            LieOn(StruckWall.Find(building, Transform.Position, way));
        else if (owner is Unit unit)
            MoveToEdge(unit, -way);
    }

    private void LieOn((Vector3 Place, Vector3 Facing) wall)
    {
        Transform.Position = wall.Place;
        Transform.Rotation = Maths.Look(-wall.Facing, Vector3.UnitY);
    }

    private void MoveToEdge(Unit unit, Vector3 back)
    {
        float edge = MathF.Max(unit.GetExtents().Y * OF_HEIGHT, unit.GetHitBoxRadius() * OF_RADIUS) * unit.GetDrawScale();
        Transform.Position = unit.GetDrawnCenter() + back * edge;
    }
}
