namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>How far from the middle of a figure hits begin, as shares of its height, as it is seen from above, and of its radius.</summary>
    private const float OF_HEIGHT = .28f, OF_RADIUS = .6f;

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = Vector3.Zero;
        if (owner is not Unit unit || unit is BuildingUnit)
            return;
        Vector3 back = -Transform.Forward;
        float edge = MathF.Max(unit.GetExtents().Y * OF_HEIGHT, unit.GetHitBoxRadius() * OF_RADIUS) * unit.GetDrawScale();
        if (Util.NormalizeXZ(ref back) > Util.EPSILON)
            Transform.Position = unit.GetDrawnCenter() + back * edge;
    }
}
