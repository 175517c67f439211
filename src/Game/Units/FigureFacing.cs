namespace Ironvale.Game;

/// <summary>
/// Turns a figure that stands and fights to where its target is drawn, as both may be drawn aside. Others who would be seen only from behind are
/// turned a little towards the viewer. Flat ones always face the viewer.
/// </summary>
internal sealed class FigureFacing(Unit unit, bool isFlat, bool shoots)
{
    /// <summary>Nearer targets, in metres, have no direction.</summary>
    private const float NEAREST = .3f;

    /// <summary>
    /// Radians to the right by which shooters turn from a target on the viewer's side. Seen from the front, they would seem to look at the viewer, with
    /// the weapon before their chest.
    /// </summary>
    private const float SIDEWAYS = .95f;

    private readonly FigureReveal m_Reveal = new();

    /// <summary>Radians from north to where it is drawn to look while it looks at something.</summary>
    private float? m_Heading;

    /// <summary>See <see cref="SIDEWAYS"/>.</summary>
    private float m_Side;

    /// <summary>Whether it stands and has somebody to fight.</summary>
    public bool HasTarget { get; private set; }

    /// <summary>Radians to the right, towards its target.</summary>
    public float Aim { get; private set; }

    /// <summary>Radians to the right, as it is drawn.</summary>
    public float Turn => Aim + m_Reveal.Turn + m_Side;

    /// <summary>Radians between the directions to its target and to the viewer.</summary>
    public float Aside { get; private set; }

    /// <summary>By how many radians its chest turns further to the right.</summary>
    public float Twist => m_Reveal.Turn * ViewerPose.TWIST;

    /// <inheritdoc cref="FigureReveal.ShowsRight"/>
    public bool ShowsRight => m_Reveal.ShowsRight;

    public void Update()
    {
        float heading = ViewerPose.GetHeading(unit.GetTransform());
        if (FindHeading() is { } wanted)
        {
            // Units turn much faster than what is drawn of them, and may look elsewhere between two strikes.
            m_Heading = FigureReveal.Approach(m_Heading ?? heading + Aim, wanted);
            Aim = MathF.IEEERemainder(m_Heading.Value - heading, MathF.Tau);
        }
        else
        {
            m_Heading = null;
            Aim = FigureReveal.Approach(Aim, 0);
        }

        Aside = MathF.Abs(MathF.IEEERemainder(heading + Aim - ViewerPose.Heading, MathF.Tau));
        m_Side = FigureReveal.Approach(m_Side, shoots && HasTarget ? SIDEWAYS * MathF.Max(MathF.Cos(Aside), 0) : 0);
        if (!isFlat)
            m_Reveal.Update(heading + Aim, GetMostReveal());
    }

    private float GetMostReveal() => HasTarget ? ViewerPose.REVEALED_FIGHTING : unit.IsMoving() ? ViewerPose.REVEALED_WALKING : ViewerPose.REVEALED;

    /// <summary>Returns the radians from north to what it looks at, or null if it looks ahead.</summary>
    private float? FindHeading()
    {
        if (isFlat)
            return ViewerPose.Heading;
        Unit? target = unit.IsMoving() || VictoryConditions.IsDecided() ? null : unit.GetCurrentAction()?.GetTarget() ?? unit.GetTarget();
        HasTarget = target != null;
        if (target == null)
            return null;
        Vector3 way = target.GetDrawnPosition() - unit.GetDrawnPosition() - unit.GetLeap();
        return way.X * way.X + way.Z * way.Z < NEAREST * NEAREST ? null : MathF.Atan2(way.X, way.Z);
    }
}
