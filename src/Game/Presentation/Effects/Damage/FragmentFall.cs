namespace Ironvale.Game;

/// <summary>The way of a piece from the building that breaks to the place where it comes to rest: it flies, lands, rolls on and rocks.</summary>
internal readonly struct FragmentFall
{
    /// <summary>Metres per second squared. Pieces fall fast, or they would look like cardboard.</summary>
    private const float GRAVITY = 20;

    /// <summary>Seconds after landing, and the share of its way that a tumbling piece still rolls then.</summary>
    private const float SETTLING = .55f, ROLL = .22f;

    /// <summary>Degrees by which a piece rocks, and how often per second.</summary>
    private const float ROCKING = 9, RATE = 2.4f;

    private readonly Fragment m_Fragment;
    private readonly Vector3 m_Axis;
    private readonly float m_Angle, m_Rise, m_Flight;

    public FragmentFall(Fragment fragment)
    {
        m_Fragment = fragment;
        Vector3 axis = new(fragment.Turn.X, fragment.Turn.Y, fragment.Turn.Z);
        m_Axis = axis.Length() > .01f ? Vector3.Normalize(axis) : new Vector3(GameView.Away.Y, 0, -GameView.Away.X);
        m_Angle = 2 * MathF.Atan2(axis.Length(), fragment.Turn.W) + (fragment.Tumbles ? MathF.Tau : 0);
        m_Rise = MathF.Sqrt(2 * GRAVITY * fragment.Toss);
        float drop = MathF.Max(fragment.Toss + fragment.Start.Y - fragment.End.Y, 0);
        m_Flight = MathF.Max(m_Rise / GRAVITY + MathF.Sqrt(2 * drop / GRAVITY), .15f);
    }

    /// <summary>Seconds until it lies still.</summary>
    public float Duration => m_Fragment.Delay + m_Flight + SETTLING;

    /// <param name="seconds">Since the building broke.</param>
    public void Place(Transform joint, float seconds)
    {
        float since = MathF.Max(seconds - m_Fragment.Delay, 0), flown = MathF.Min(since / m_Flight, 1);
        float settled = Maths.Clamp01((since - m_Flight) / SETTLING), roll = m_Fragment.Tumbles ? ROLL : 0;
        float way = flown * (1 - roll) + roll * (1 - (1 - settled) * (1 - settled));
        Vector3 place = Vector3.Lerp(m_Fragment.Start, m_Fragment.End, way);
        float height = flown < 1 ? m_Fragment.Start.Y + m_Rise * since - GRAVITY / 2 * since * since : m_Fragment.End.Y;
        float rocking = float.DegreesToRadians(ROCKING) * (1 - settled) * (1 - settled) * MathF.Sin(settled * SETTLING * RATE * MathF.Tau);
        joint.LocalPosition = place with { Y = m_Rise > 0 ? height : place.Y };
        joint.LocalRotation = Quaternion.CreateFromAxisAngle(m_Axis, m_Angle * way + (m_Rise > 0 ? rocking : 0));
        joint.LocalScale = new Vector3(float.Lerp(1, m_Fragment.Scale, way));
    }
}
