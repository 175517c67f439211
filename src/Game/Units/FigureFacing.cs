namespace Ironvale.Game;

/// <summary>
/// Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside. Flat ones always face the viewer.
/// </summary>
internal sealed class FigureFacing(Unit unit, bool isFlat)
{
    /// <summary>Fraction of the remaining turn that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    /// <summary>Nearer targets, in metres, have no direction.</summary>
    private const float NEAREST = .3f;

    /// <summary>Radians to the right.</summary>
    public float Turn { get; private set; }

    public void Update()
    {
        const float ARRIVED = .002f;
        float wanted = GetWanted(), left = MathF.IEEERemainder(wanted - Turn, MathF.Tau);
        Turn = MathF.Abs(left) > ARRIVED ? Turn + left * Time.Ease(SPEED) : wanted;
    }

    private float GetWanted()
    {
        if (isFlat)
            return GetTurn(unit.GetTransform().Forward, GameView.TowardsCamera);
        if (unit.IsMoving() || VictoryConditions.IsDecided() || (unit.GetCurrentAction()?.GetTarget() ?? unit.GetTarget()) is not { } target)
            return 0;
        Vector3 way = target.GetPosition() - unit.GetPosition(), seen = target.GetDrawnPosition() - unit.GetDrawnPosition();
        return IsNear(way) || IsNear(seen) ? 0 : GetTurn(way, seen);
    }

    private static float GetTurn(Vector3 from, Vector3 to) => MathF.Atan2(to.X, to.Z) - MathF.Atan2(from.X, from.Z);

    private static bool IsNear(Vector3 way) => way.X * way.X + way.Z * way.Z < NEAREST * NEAREST;
}
