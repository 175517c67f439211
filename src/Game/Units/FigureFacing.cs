namespace Ironvale.Game;

/// <summary>
/// Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside. Others who would be seen only from behind are
/// turned a little towards the viewer. Flat ones always face the viewer.
/// </summary>
internal sealed class FigureFacing(Unit unit, bool isFlat)
{
    /// <summary>Nearer targets, in metres, have no direction.</summary>
    private const float NEAREST = .3f;

    private readonly FigureReveal m_Reveal = new();

    /// <summary>Whether it stands and has somebody to fight.</summary>
    public bool HasTarget { get; private set; }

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
            m_Reveal.Update(ViewerPose.GetHeading(unit.GetTransform()) + Aim, GetMostReveal());
    }

    private float GetMostReveal() => HasTarget ? ViewerPose.REVEALED_FIGHTING : unit.IsMoving() ? ViewerPose.REVEALED_WALKING : ViewerPose.REVEALED;

    private float GetWanted()
    {
        if (isFlat)
            return GetTurn(unit.GetTransform().Forward, GameView.TowardsCamera);
        Unit? target = unit.IsMoving() || VictoryConditions.IsDecided() ? null : unit.GetCurrentAction()?.GetTarget() ?? unit.GetTarget();
        HasTarget = target != null;
        if (target == null)
            return 0;
        Vector3 way = target.GetPosition() - unit.GetPosition(), seen = target.GetDrawnPosition() - unit.GetDrawnPosition();
        return IsNear(way) || IsNear(seen) ? 0 : GetTurn(way, seen);
    }

    private static float GetTurn(Vector3 from, Vector3 to) => MathF.Atan2(to.X, to.Z) - MathF.Atan2(from.X, from.Z);

    private static bool IsNear(Vector3 way) => way.X * way.X + way.Z * way.Z < NEAREST * NEAREST;
}
