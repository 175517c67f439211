namespace Ironvale.Game;

/// <summary>
/// Moves the bodies of those who stand and fight over their feet, far enough to be seen from afar: they duck and lean into a shot, are thrown up and
/// back by it, and shift their weight until the next one. Who holds a stream sways with its pressure. Each does so at times of their own.
/// </summary>
internal sealed class FigureBalance
{
    private const string HIPS = "bn_hips01", BODY = "bn_body01", HEAD = "bn_head01";

    /// <summary>Of a shift of the weight, and of what a shot does. See <see cref="FigureSpring"/>.</summary>
    private const float STIFFNESS = 9, KICK_STIFFNESS = 20;

    /// <summary>Metres to the side and down, in the model's size, and radians by which the body leans for each metre.</summary>
    private const float ASIDE = .04f, DOWN = .05f, LEAN = 4;

    /// <summary>
    /// Radians for each metre back by which a shot throws the shoulder behind the weapon, and the share of the leaning that the head makes up for.
    /// </summary>
    private const float SHOULDER = 5, NOD = .6f;

    /// <summary>
    /// Radians that a body leans at most, and metres that its hips are beside its feet, in the model's size, however many clips, shots and hits add up.
    /// Seen from above, whoever leans farther seems to lie on the ground.
    /// </summary>
    private const float MOST_LEAN = .28f, MOST_ASIDE = .06f;

    /// <summary>Seconds between two shifts of the weight, and the share of them with a stream.</summary>
    private const float SHORTEST = .5f, LONGEST = 1, STREAM = .7f;

    /// <summary>
    /// Aside, up and forwards, where somebody leans who is about to shoot, who just did, and who holds a stream. The last one also pushes them back.
    /// </summary>
    private static readonly Vector3 s_Ready = new(0, -.05f, .03f), s_Kick = new(0, .02f, -.05f), s_Brace = new(0, 0, .04f);

    /// <summary>How much farther than the hips a shot throws one foot.</summary>
    private const float STEP = 2.5f;

    /// <summary>Part of the way from a free movement to an upright stand, or back, in a second.</summary>
    private const float STRAIGHTENING = 6;

    private static readonly NameHash s_Attack = "Attack";

    private readonly Unit m_Unit;
    private readonly Transform m_Hips, m_Body;
    private readonly Transform? m_Head;
    private readonly bool m_HasStream;
    private FigureSpring m_Spring = new(STIFFNESS), m_Kick = new(KICK_STIFFNESS);
    private Vector3 m_Goal;
    private double m_Next = Time.Now;
    private int m_Shifts;
    private float m_Upright;
    private bool m_Attacks;

    private FigureBalance(Unit unit, Transform hips, Transform body, bool hasStream) =>
        (m_Unit, m_Hips, m_Body, m_Head, m_HasStream) = (unit, hips, body, body.FindDeep(HEAD), hasStream);

    /// <summary>Metres by which a shot pushes one foot back over the ground, in the model's space.</summary>
    public Vector3 Step => (m_Kick.Place with { Y = 0 }) * STEP;

    /// <returns>Null if the figure has no such body.</returns>
    public static FigureBalance? Find(Unit unit, bool hasStream) =>
        unit.Transform.FindDeep(HIPS) is { } hips && hips.FindDeep(BODY) is { } body ? new FigureBalance(unit, hips, body, hasStream) : null;

    public void OnShot()
    {
        if (!m_HasStream)
            m_Kick.Push(s_Kick);
    }

    /// <param name="fights">Whether it stands before its target.</param>
    public void Update(bool fights)
    {
        bool attacks = m_Unit.GetAnimator()?.Heading() == s_Attack.Value;
        if (!fights)
            m_Goal = Vector3.Zero;
        else if (attacks && !m_Attacks && !m_HasStream)
            (m_Goal, m_Next) = (s_Ready, Time.Now + SHORTEST);
        else if (Time.Now >= m_Next)
            ShiftWeight();
        m_Attacks = attacks;
        m_Spring.Update(m_Goal);
        m_Kick.Update(Vector3.Zero);
        Vector3 place = m_Spring.Place + m_Kick.Place;
        if (place == Vector3.Zero)
            return;
        m_Hips.LocalPosition += place;
        m_Body.LocalRotation = Quaternion.CreateFromYawPitchRoll(-m_Kick.Place.Z * SHOULDER, place.Z * LEAN, -place.X * LEAN) * m_Body.LocalRotation;
        m_Head?.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -place.Z * LEAN * NOD) * m_Head.LocalRotation;
    }

    /// <summary>Call it when everything has moved the body.</summary>
    /// <param name="stands">Whether it stands on both feet and nothing but its fight moves it.</param>
    public void Straighten(bool stands)
    {
        float step = STRAIGHTENING * Time.Step;
        m_Upright += Math.Clamp((stands ? 1 : 0) - m_Upright, -step, step);
        if (m_Upright <= 0)
            return;
        Vector3 hips = m_Hips.LocalPosition, aside = hips with { Y = 0 }, up = m_Body.Up;
        m_Hips.LocalPosition = hips - aside * (GetExcess(aside.Length(), MOST_ASIDE) * m_Upright);
        var axis = Vector3.Cross(up, Vector3.UnitY);
        float lean = MathF.Atan2(axis.Length(), up.Y);
        if (lean > Core.Util.EPSILON)
            m_Body.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), lean * GetExcess(lean, MOST_LEAN) * m_Upright) * m_Body.Rotation;
    }

    /// <summary>Returns the part of a movement that has to be taken back. Small ones are left nearly as they are.</summary>
    private static float GetExcess(float length, float most) => length > 0 ? 1 - MathF.Tanh(length / most) * most / length : 0;

    private void ShiftWeight()
    {
        var mood = new FigureBearing(m_Unit.GetID() + ++m_Shifts * 5);
        float side = (m_Shifts + m_Unit.GetID()) % 2 == 0 ? 1 : -1, seconds = float.Lerp(SHORTEST, LONGEST, mood.Phase);
        m_Goal = m_HasStream
            ? new Vector3(side * ASIDE, 0, 0) + s_Brace * (mood.Phase * 2 - 1)
            : new Vector3(side * ASIDE * (1 - mood.Phase / 2), -DOWN * mood.Phase, 0);
        m_Next = Time.Now + seconds * (m_HasStream ? STREAM : 1);
    }
}
