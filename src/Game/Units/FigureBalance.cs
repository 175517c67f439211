namespace Ironvale.Game;

/// <summary>
/// Moves the bodies of those who stand and fight over their feet, far enough to be seen from afar: they duck and lean into a shot, are thrown up and
/// back by it, and shift their weight until the next one. Who holds a stream sways with its pressure. Each does so at times of their own.
/// </summary>
internal sealed class FigureBalance
{
    private const string HIPS = "bn_hips01", BODY = "bn_body01";

    /// <summary>See <see cref="FigureSpring"/>.</summary>
    private const float STIFFNESS = 9;

    /// <summary>Metres to the side and down, in the model's size, and radians by which the body leans for each metre.</summary>
    private const float ASIDE = .06f, DOWN = .06f, LEAN = 5;

    /// <summary>Seconds between two shifts of the weight, and the share of them with a stream.</summary>
    private const float SHORTEST = .6f, LONGEST = 1.2f, STREAM = .6f;

    /// <summary>
    /// Aside, up and forwards, where somebody leans who is about to shoot, who just did, and who holds a stream. The last one also pushes them back.
    /// </summary>
    private static readonly Vector3 s_Ready = new(0, -.05f, .04f), s_Kick = new(0, .01f, -.02f), s_Brace = new(0, 0, .05f);

    private static readonly NameHash s_Attack = "Attack";

    private readonly Unit m_Unit;
    private readonly Transform m_Hips, m_Body;
    private readonly bool m_HasStream;
    private FigureSpring m_Spring = new(STIFFNESS);
    private Vector3 m_Goal;
    private double m_Next = Time.Now;
    private int m_Shifts;
    private bool m_Attacks;

    private FigureBalance(Unit unit, Transform hips, Transform body, bool hasStream) =>
        (m_Unit, m_Hips, m_Body, m_HasStream) = (unit, hips, body, hasStream);

    /// <returns>Null if the figure has no such body.</returns>
    public static FigureBalance? Find(Unit unit, bool hasStream) =>
        unit.Transform.FindDeep(HIPS) is { } hips && hips.FindDeep(BODY) is { } body ? new FigureBalance(unit, hips, body, hasStream) : null;

    public void OnShot()
    {
        if (!m_HasStream)
            m_Spring.Push(s_Kick);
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
        Vector3 place = m_Spring.Place;
        if (place == Vector3.Zero)
            return;
        m_Hips.LocalPosition += place;
        m_Body.LocalRotation = Quaternion.CreateFromYawPitchRoll(0, place.Z * LEAN, -place.X * LEAN) * m_Body.LocalRotation;
    }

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
