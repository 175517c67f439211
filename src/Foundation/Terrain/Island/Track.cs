namespace Ironvale.Game.Island;

/// <summary>Paints a railway track with a buffer at each end. It ends where the flat land does.</summary>
internal sealed class Track
{
    private const float GAUGE = .42f, SLEEPER_STEP = .6f, SLEEPER = .22f, SLEEPER_REACH = .64f;

    /// <summary>Metres of track that a buffer takes, and the width of its stripes.</summary>
    private const float BUFFER = .34f, STRIPE = .3f;

    private static readonly Vector3 s_Red = Soil.Read("B8452F"), s_White = Soil.Read("EFE6D2");

    private readonly Vector3 m_Rail, m_Wood;
    private readonly bool m_IsEastward;
    private readonly float m_Middle, m_From, m_To;

    public Track(Vector2 min, Vector2 max, Vector3 rail, Vector3 wood, IslandShape shape)
    {
        (m_Rail, m_Wood) = (rail, wood);
        m_IsEastward = max.X - min.X > max.Y - min.Y;
        Vector2 middle = (min + max) / 2;
        m_Middle = m_IsEastward ? middle.Y : middle.X;
        (float start, float end, float within) = m_IsEastward ? (min.X, max.X, middle.X) : (min.Y, max.Y, middle.Y);
        m_From = FindEnd(within, start, shape);
        m_To = FindEnd(within, end, shape);
    }

    public Vector3 Paint(Vector3 below, float x, float z)
    {
        (float along, float across) = m_IsEastward ? (x, z - m_Middle) : (z, x - m_Middle);
        float toEnd = MathF.Min(along - m_From, m_To - along), aside = MathF.Abs(across);
        if (toEnd < 0 || aside > SLEEPER_REACH)
            return below;
        if (toEnd < BUFFER)
            return PaintBuffer(below, across, toEnd);
        float step = along - MathF.Floor(along / SLEEPER_STEP) * SLEEPER_STEP, toRail = across - MathF.CopySign(GAUGE, across);
        Vector3 bed = step switch
        {
            < SLEEPER * .25f => m_Wood * 1.25f,
            < SLEEPER => m_Wood,
            < SLEEPER * 1.5f => below * .62f,
            _ => below * .84f,
        };
        bed *= 1 - .45f * Maths.Smooth(.15f, .09f, MathF.Abs(toRail - .05f));
        Vector3 rail = m_Rail * (1 + .9f * Maths.Smooth(.035f, .015f, MathF.Abs(toRail + .015f)));
        return Vector3.Lerp(bed, rail, Maths.Smooth(.07f, .05f, MathF.Abs(toRail)));
    }

    /// <summary>A striped beam across both rails, with its shadow behind it.</summary>
    private static Vector3 PaintBuffer(Vector3 below, float across, float toEnd)
    {
        if (toEnd < BUFFER * .3f)
            return below * .6f;
        float stripe = (across + toEnd) / STRIPE;
        return (stripe - MathF.Floor(stripe) < .5f ? s_Red : s_White) * (toEnd > BUFFER * .8f ? 1.06f : .94f);
    }

    /// <summary>Follows the track from a place on it until the land begins to slope.</summary>
    private float FindEnd(float from, float to, IslandShape shape)
    {
        const float STEP = .25f;
        float at = from, step = to > from ? STEP : -STEP;
        while (MathF.Abs(to - at) > STEP && CoastAt(shape, at + step) < -IslandShape.SLOPE - .3f)
            at += step;
        return at;
    }

    private float CoastAt(IslandShape shape, float along) => m_IsEastward ? shape.Coast(along, m_Middle) : shape.Coast(m_Middle, along);
}
