namespace Ironvale.Game;

/// <summary>
/// Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside. Who would be seen only from behind is also
/// turned a little towards the viewer. Flat ones always face the viewer.
/// </summary>
internal sealed class FigureFacing(Unit unit, bool isFlat)
{
    /// <summary>Fraction of the remaining turn that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    /// <summary>Nearer targets, in metres, have no direction.</summary>
    private const float NEAREST = .3f;

    /// <summary>
    /// The farthest turn towards the viewer, in radians, of those who shoot and who walk. Shots would seem to leave sideways, and feet to slide.
    /// </summary>
    private const float REVEALED_SHOOTING = .52f, REVEALED_WALKING = .5f;

    /// <summary>Radians by which a figure has to look farther to the other side before it shows its other shoulder.</summary>
    private const float LOYALTY = .2f;

    private readonly float m_MostStanding = FigureStance.IsHandToHand(unit) ? ViewerPose.REVEALED : REVEALED_SHOOTING;
    private float m_Reveal;

    /// <summary>Radians to the right, towards its target.</summary>
    public float Aim { get; private set; }

    /// <summary>Radians to the right, as it is drawn.</summary>
    public float Turn => Aim + m_Reveal;

    /// <summary>Whether the viewer sees more of its right side.</summary>
    public bool ShowsRight { get; private set; }

    /// <summary>Radians between the directions in which it and the viewer look.</summary>
    public float FromView { get; private set; }

    public void Update()
    {
        Aim = Approach(Aim, GetWanted());
        if (!isFlat)
            m_Reveal = Approach(m_Reveal, GetReveal());
    }

    private static float Approach(float turn, float wanted)
    {
        const float ARRIVED = .002f;
        float left = MathF.IEEERemainder(wanted - turn, MathF.Tau);
        return MathF.Abs(left) > ARRIVED ? turn + left * Time.Ease(SPEED) : wanted;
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

    private float GetReveal()
    {
        Vector3 forward = unit.GetTransform().Forward;
        float fromView = MathF.IEEERemainder(MathF.Atan2(forward.X, forward.Z) + Aim - ViewerPose.Away, MathF.Tau);
        if (ShowsRight ? fromView < ViewerPose.RIGHT - LOYALTY : fromView > ViewerPose.RIGHT + LOYALTY)
            ShowsRight = !ShowsRight;
        float most = unit.IsMoving() ? REVEALED_WALKING : m_MostStanding, turn = ViewerPose.GetReveal(fromView, most);
        FromView = MathF.Abs(fromView + m_Reveal);
        return ShowsRight ? turn : -turn;
    }

    private static float GetTurn(Vector3 from, Vector3 to) => MathF.Atan2(to.X, to.Z) - MathF.Atan2(from.X, from.Z);

    private static bool IsNear(Vector3 way) => way.X * way.X + way.Z * way.Z < NEAREST * NEAREST;
}
