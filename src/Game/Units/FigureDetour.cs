namespace Ironvale.Game;

/// <summary>Leads a figure along the bank of a pond that is in its way, instead of over the water.</summary>
/// <param name="isPond">Whether a place lies in one.</param>
internal sealed class FigureDetour(Func<Vector3, bool> isPond)
{
    /// <summary>Metres that it looks ahead, so that it goes round in a bow.</summary>
    private const float SIGHT = .8f;

    /// <summary>Directions to each side that are tried, and the angle between them.</summary>
    private const int TURNS = 6;
    private const float TURN = MathF.PI / 9;

    /// <summary>Places on a way at which it looks for water.</summary>
    private const int SAMPLES = 4;

    /// <summary>Seconds after which it crosses the water rather than stay behind.</summary>
    private const float PATIENCE = 3;

    /// <summary>To which side it goes round: 1 or −1, or 0 if nothing is in its way.</summary>
    private int m_Side;
    private double m_Began;

    /// <summary>Returns where a figure gets on its step from one place to another.</summary>
    /// <param name="goal">Where it is going. Water behind that doesn't matter.</param>
    public Vector3 Lead(Vector3 start, Vector3 to, Vector3 goal)
    {
        Vector3 step = (to - start) with { Y = 0 };
        float length = step.Length(), sight = MathF.Max(MathF.Min(SIGHT, Util.DistanceXZ(start, goal)), length);
        if (length < Core.Util.EPSILON || isPond(start) || !IsWet(start, step * (sight / length)))
        {
            m_Side = 0;
            return to;
        }

        if (m_Side == 0)
            m_Began = Time.Now;
        for (int i = 2; i < 2 * (TURNS + 1) && Time.Now < m_Began + PATIENCE; i++)
        {
            int side = i % 2 == 0 ? 1 : -1;
            Vector3 aside = Vector3.Transform(step, Quaternion.CreateFromAxisAngle(Vector3.UnitY, side * (i / 2) * TURN));
            if (side == -m_Side || IsWet(start, aside * (sight / length)))
                continue;
            m_Side = side;
            return (start + aside) with { Y = to.Y };
        }

        // In a bay, it waits for a moment, and then tries the other side.
        m_Side = m_Side > 0 ? -1 : 1;
        return Time.Now < m_Began + PATIENCE ? start with { Y = to.Y } : to;
    }

    /// <summary>Whether a way leads into the water, or over a corner of it.</summary>
    private bool IsWet(Vector3 start, Vector3 way)
    {
        for (int i = 1; i <= SAMPLES; i++)
        {
            if (isPond(start + way * ((float)i / SAMPLES)))
                return true;
        }

        return false;
    }
}
