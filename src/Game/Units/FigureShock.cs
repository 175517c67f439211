namespace Ironvale.Game;

/// <summary>
/// Shows what hits and blasts do to a body: people flinch away from a hit, and duck behind an arm while a building bursts beside them. Machines rock on
/// their springs, also from their own guns, and whenever their crew steps on the gas while they stand.
/// </summary>
internal sealed class FigureShock
{
    private const string LAYER = "Ducking", BODY = "bn_body01";

    /// <summary>Radians by which people and machines lean from a hit and from a blast.</summary>
    private const float FLINCH = .34f, ROCK = .09f, BLOWN = .5f, TOSSED = .13f, KICK = .1f, REV = .07f;

    /// <summary>Seconds between two times that a machine revs up.</summary>
    private const float SECONDS_BETWEEN_REVS = 2.3f;

    /// <summary>Metres by which a blast throws people back.</summary>
    private const float THROW = .65f;

    /// <summary>Seconds for which people lean on the blast.</summary>
    private const float HOLD = .26f;

    /// <summary>Metres, in the model's size, by which the hips of those who stand sink for each radian, and move along.</summary>
    private const float SINK = .19f, ALONG = .15f;

    private readonly Unit m_Unit;
    private readonly FigureStrike m_Strike;
    private readonly FigureHull? m_Hull;
    private readonly Transform? m_Body;
    private readonly FigureGesture? m_Ducking;
    private readonly AnimatorState? m_Duck;

    /// <summary>Radians, towards where it leans.</summary>
    private FigureSpring m_Lean;

    /// <summary>What a blast will do when it arrives, and until when it lasts.</summary>
    private Vector3 m_Blast;
    private double m_Arrival = double.MaxValue, m_End;
    private double m_NextRev;

    /// <param name="strike">What throws the figure off its place.</param>
    /// <param name="hull">That of a machine.</param>
    public FigureShock(Unit unit, FigureStrike strike, FigureHull? hull)
    {
        (m_Unit, m_Strike, m_Hull) = (unit, strike, hull);
        m_NextRev = Time.Now + SECONDS_BETWEEN_REVS * (1 + new FigureBearing(unit.GetID()).Phase);
        m_Lean = hull != null ? new FigureSpring(3.2f, swing: 13) : new FigureSpring(8, swing: 9);
        if (!BraskUtil.IsHuman(unit))
            return;
        m_Body = unit.Transform.FindDeep(BODY);
        if (unit.GetAnimator() is not { } animator || animator.Layer(LAYER) is not (>= 0 and var layer))
            return;
        AnimatorState[] states = animator.Layers[layer].States;
        m_Duck = states[Math.Abs(unit.GetID()) % states.Length];
        m_Ducking = new FigureGesture(animator, layer);
    }

    /// <summary>Whether it is busy with a blast.</summary>
    public bool IsDucking => m_Ducking?.Weight > 0;

    /// <param name="way">From whoever did it to the figure.</param>
    public void OnHit(Vector3 way) => m_Lean.Push(Direct(way) * (m_Hull != null ? ROCK : FLINCH));

    /// <param name="way">From the figure to its target.</param>
    public void OnStrike(Vector3 way)
    {
        if (m_Hull != null)
            m_Lean.Push(Direct(way) * -KICK);
    }

    /// <param name="way">From the blast to the figure.</param>
    /// <param name="force">1 for that of an ordinary building beside it.</param>
    /// <param name="delay">Seconds until it arrives.</param>
    public void OnBlast(Vector3 way, float force, float delay) => (m_Blast, m_Arrival) = (Direct(way) * force, Time.Now + delay);

    /// <param name="turn">By how many radians the figure is drawn turned to the right.</param>
    /// <param name="stands">Whether both feet should be on the ground.</param>
    public void Update(float turn, bool stands)
    {
        if (Time.Now >= m_Arrival)
            Begin();
        if (m_Hull != null && Time.Now >= m_NextRev)
            RevUp();
        m_Ducking?.Update(isAllowed: true);
        bool wasUpright = m_Lean.Place == Vector3.Zero;
        m_Lean.Update(m_Hull == null && Time.Now < m_End ? GetLean() : Vector3.Zero);
        if (wasUpright && m_Lean.Place == Vector3.Zero)
            return;
        m_Hull?.Lean(Tilt(m_Lean.Place));
        if (m_Body != null)
            Bend(m_Body, Vector3.Transform(m_Lean.Place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn)), stands);
    }

    private static void Bend(Transform body, Vector3 lean, bool stands)
    {
        body.Rotation = Tilt(lean) * body.Rotation;
        if (stands && body.Parent is { Parent: { } foot } hips)
            hips.LocalPosition += foot.DirectionToLocal(lean) * ALONG - Vector3.UnitY * (lean.Length() * SINK);
    }

    private static Quaternion Tilt(Vector3 lean) => lean == Vector3.Zero
        ? Quaternion.Identity
        : Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, lean)), lean.Length());

    private static Vector3 Direct(Vector3 way) => way with { Y = 0 } is var flat && flat != Vector3.Zero ? Vector3.Normalize(flat) : Vector3.UnitX;

    private void RevUp()
    {
        m_NextRev = Time.Now + SECONDS_BETWEEN_REVS;
        if (!m_Unit.IsMoving() && !m_Unit.GetHealth().IsDead() && m_Lean.Place == Vector3.Zero)
            m_Lean.Push(m_Unit.Transform.Forward * -REV);
    }

    private void Begin()
    {
        m_Arrival = double.MaxValue;
        m_End = Time.Now + HOLD * m_Blast.Length();
        m_Lean.Push(GetLean());
        if (m_Hull == null)
            m_Strike.Push(m_Blast, THROW * m_Blast.Length());
        if (m_Duck != null)
            m_Ducking?.Play(m_Duck);
    }

    /// <summary>Returns how a blast bends it. Nobody bends twice as far for one that is twice as strong.</summary>
    private Vector3 GetLean() => m_Blast * ((m_Hull != null ? TOSSED : BLOWN) / MathF.Sqrt(m_Blast.Length()));
}
