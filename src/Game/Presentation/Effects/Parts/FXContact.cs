namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it. Those on
/// buildings lie on the wall or the roof.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>How far from the middle of a figure hits begin, as shares of its height, as it is seen from above, and of its radius.</summary>
    private const float OF_HEIGHT = .28f, OF_RADIUS = .6f;

    /// <summary>Where the struck wall faces; null unless a building was struck.</summary>
    public Vector3? Wall { get; private set; }

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = Vector3.Zero;
        Wall = null;
        Vector3 way = Transform.Forward;
        if (Util.NormalizeXZ(ref way) < Util.EPSILON)
            return;
        if (owner is BuildingUnit building)
            (Transform.Position, Wall) = StruckWall.Find(building, Transform.Position, way);
        else if (owner is Unit unit)
            MoveToEdge(unit, -way);
    }

    private void MoveToEdge(Unit unit, Vector3 back)
    {
        float edge = MathF.Max(unit.GetExtents().Y * OF_HEIGHT, unit.GetHitBoxRadius() * OF_RADIUS) * unit.GetDrawScale();
        Transform.Position = unit.GetDrawnCenter() + back * edge;
    }
}
