namespace Ironvale.Game;

/// <summary>
/// Figures cover the hits that they take. So those are drawn at the edge of the figure that was struck, on the side of whoever did it.
/// </summary>
public sealed class FXContact : FXInterface
{
    /// <summary>Metres from the middle of a figure to its edge, as a share of its height without flags: it is seen from above.</summary>
    private const float EDGE = .42f;

    public override ExecutionOrder FXOrder => ExecutionOrder.First;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = Vector3.Zero;
        if (owner is not Unit unit || unit is BuildingUnit)
            return;
        Vector3 back = -Transform.Forward;
        if (Util.NormalizeXZ(ref back) > Util.EPSILON)
            Transform.Position = unit.GetDrawnCenter() + back * (MathF.Max(unit.GetExtents().Y * EDGE, unit.GetHitBoxRadius()) * unit.GetDrawScale());
    }
}
