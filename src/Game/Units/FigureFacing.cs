namespace Ironvale.Game;

/// <summary>Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside.</summary>
internal sealed class FigureFacing(Unit unit)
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
        if (unit.IsMoving() || VictoryConditions.IsDecided() || (unit.GetCurrentAction()?.GetTarget() ?? unit.GetTarget()) is not { } target)
            return 0;
        Vector3 way = target.GetPosition() - unit.GetPosition(), seen = target.GetDrawnPosition() - unit.GetDrawnPosition();
        return IsNear(way) || IsNear(seen) ? 0 : MathF.Atan2(seen.X, seen.Z) - MathF.Atan2(way.X, way.Z);
    }

    private static bool IsNear(Vector3 way) => way.X * way.X + way.Z * way.Z < NEAREST * NEAREST;
}
