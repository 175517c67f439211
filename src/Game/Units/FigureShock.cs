namespace Ironvale.Game;

/// <summary>
/// Shows what hits and blasts do to a body: people flinch away from a hit, and duck behind an arm while a building bursts beside them. Machines rock on
/// their springs.
/// </summary>
internal sealed class FigureShock
{
    private const string LAYER = "Ducking", BODY = "bn_body01", HULL = "bn_hull01";

    /// <summary>Radians by which people and machines lean from a hit and from a blast.</summary>
    private const float FLINCH = .34f, ROCK = .05f, BLOWN = .5f, TOSSED = .13f;

    /// <summary>Metres by which a blast throws people back.</summary>
    private const float THROW = .65f;

    /// <summary>Seconds for which people lean on the blast.</summary>
    private const float HOLD = .26f;

    /// <summary>Metres, in the model's size, by which the hips of those who stand sink for each radian, and move along.</summary>
    private const float SINK = .24f, ALONG = .2f;

    private readonly Transform m_Joint;
    private readonly Transform? m_Hips;
    private readonly FigureStrike m_Strike;
    private readonly FigureGesture? m_Ducking;
    private readonly AnimatorState? m_Duck;

    /// <summary>Radians, towards where it leans.</summary>
    private FigureSpring m_Lean;

    /// <summary>What a blast will do when it arrives, and until when it lasts.</summary>
    private Vector3 m_Blast;
    private double m_Arrival = double.MaxValue, m_End;

    private FigureShock(Unit unit, Transform joint, FigureStrike strike)
    {
        (m_Joint, m_Strike) = (joint, strike);
        m_Hips = BraskUtil.IsHuman(unit) ? joint.Parent : null;
        m_Lean = m_Hips != null ? new FigureSpring(8, swing: 9) : new FigureSpring(3.2f, swing: 13);
        if (m_Hips == null || unit.GetAnimator() is not { } animator || animator.Layer(LAYER) is not (>= 0 and var layer))
            return;
        AnimatorState[] states = animator.Layers[layer].States;
        m_Duck = states[Math.Abs(unit.GetID()) % states.Length];
        m_Ducking = new FigureGesture(animator, layer);
    }

    /// <summary>How much it is busy with a blast, from 0 to 1.</summary>
    public float Weight => m_Ducking?.Weight ?? 0;

    /// <returns>Null if the figure has neither a body nor a hull.</returns>
    public static FigureShock? Find(Unit unit, FigureStrike strike) =>
        (unit.Transform.FindDeep(BODY) ?? unit.Transform.FindDeep(HULL)) is { } joint ? new FigureShock(unit, joint, strike) : null;

    /// <param name="way">From whoever did it to the figure.</param>
    public void OnHit(Vector3 way) => m_Lean.Push(Direct(way) * (m_Hips != null ? FLINCH : ROCK));

    /// <param name="way">From the blast to the figure.</param>
    /// <param name="force">1 for that of an ordinary building beside it.</param>
    /// <param name="delay">Seconds until it arrives.</param>
    public void OnBlast(Vector3 way, float force, float delay) => (m_Blast, m_Arrival) = (Direct(way) * force, Time.Now + delay);

    /// <param name="turn">By how many radians the figure is drawn turned to the right.</param>
    public void Update(float turn, bool stands)
    {
        if (Time.Now >= m_Arrival)
            Begin();
        m_Ducking?.Update(isAllowed: true);
        m_Lean.Update(m_Hips != null && Time.Now < m_End ? GetLean() : Vector3.Zero);
        if (m_Lean.Place == Vector3.Zero)
            return;
        Vector3 lean = Vector3.Transform(m_Lean.Place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn));
        float radians = lean.Length();
        m_Joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Cross(Vector3.UnitY, lean) / radians, radians) * m_Joint.Rotation;
        if (m_Hips != null && stands)
            m_Hips.LocalPosition += m_Hips.Parent!.DirectionToLocal(lean) * ALONG - Vector3.UnitY * (radians * SINK);
    }

    private void Begin()
    {
        m_Arrival = double.MaxValue;
        m_End = Time.Now + HOLD * m_Blast.Length();
        m_Lean.Push(GetLean());
        if (m_Hips != null)
            m_Strike.Push(m_Blast, THROW * m_Blast.Length());
        if (m_Duck != null)
            m_Ducking?.Play(m_Duck);
    }

    /// <summary>Returns how a blast bends it. Nobody bends twice as far for one that is twice as strong.</summary>
    private Vector3 GetLean() => m_Blast * ((m_Hips != null ? BLOWN : TOSSED) / MathF.Sqrt(m_Blast.Length()));

    private static Vector3 Direct(Vector3 way) => way with { Y = 0 } is var flat && flat != Vector3.Zero ? Vector3.Normalize(flat) : Vector3.UnitX;
}
