namespace Ironvale.Game;

/// <summary>
/// Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside. Who would be seen only from behind is also
/// turned a little towards the viewer. Flat ones always face the viewer.
/// </summary>
internal sealed class FigureFacing(Unit unit, bool isFlat)
{
    /// <summary>Nearer targets, in metres, have no direction.</summary>
    private const float NEAREST = .3f;

    /// <summary>The farthest turn towards the viewer, in radians, of those who shoot. Shots would seem to leave sideways.</summary>
    private const float REVEALED_SHOOTING = .52f;

    private readonly float m_MostStanding = FigureStance.IsHandToHand(unit) ? ViewerPose.REVEALED : REVEALED_SHOOTING;
    private readonly FigureReveal m_Reveal = new();

    /// <summary>Radians to the right, towards its target.</summary>
    public float Aim { get; private set; }

    /// <summary>Radians to the right, as it is drawn.</summary>
    public float Turn => Aim + m_Reveal.Turn;

    /// <inheritdoc cref="FigureReveal.ShowsRight"/>
    public bool ShowsRight => m_Reveal.ShowsRight;

    public void Update()
    {
        Aim = FigureReveal.Approach(Aim, GetWanted());
        if (!isFlat)
            m_Reveal.Update(ViewerPose.GetHeading(unit.GetTransform()) + Aim, unit.IsMoving() ? ViewerPose.REVEALED_WALKING : m_MostStanding);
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
