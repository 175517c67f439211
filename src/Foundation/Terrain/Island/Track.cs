/*
 * Colours single ground points of a straight railway track that runs along the longer side of a
 * rectangle. The constructor fixes the axis, the centre line and both ends, and Paint then only
 * reads them. For each point, Paint tries the turntables first, then the gravel bed with its
 * sleepers, and lays the rails over either one. A point beyond the track gets back the colour that
 * was passed in.
 */
namespace Ironvale.Game.Island;

/// <summary>Paints a railway track in a bed of gravel, with a turntable at each end. It ends where the flat land does.</summary>
internal sealed class Track
{
    /// <summary>
    /// GAUGE, SLEEPER_REACH and BED are measured from the centre line, so the rails lie .84 apart
    /// and the bed is 1.8 wide.
    /// </summary>
    private const float GAUGE = .42f, SLEEPER_STEP = .6f, SLEEPER = .22f, SLEEPER_REACH = .64f, BED = .9f;

    /// <summary>The radius of a turntable, and the width of its stone rim.</summary>
    private const float TABLE = 1.45f, RIM = .22f;

    /// <summary>What turntables need on all sides of the floor of a track.</summary>
    public const float MARGIN = 1;

    private static readonly Vector3 s_Gravel = Soil.Read("9A9082"), s_Stone = Soil.Read("C6BCA8");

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
        // FindEnd reads m_IsEastward and m_Middle through CoastAt, so both must be set before
        // this.
        m_From = FindEnd(within, start, shape);
        m_To = FindEnd(within, end, shape);
    }

    public Vector3 Paint(Vector3 below, float x, float z, float wear)
    {
        (float along, float across) = m_IsEastward ? (x, z - m_Middle) : (z, x - m_Middle);
        float toEnd = MathF.Min(along - m_From, m_To - along), aside = MathF.Abs(across);
        if (toEnd < 0 || aside > TABLE)
            return below;
        // A table's centre lies TABLE inside the end of the track. As toEnd counts from the nearer
        // end, one formula serves both tables: toEnd 1.45 and across 0 give 1.45, the centre.
        float inTable = TABLE - new Vector2(toEnd - TABLE, across).Length();
        // On the stone rim, BED stands in for the real distance. It is .48 from the rail, too far
        // for PaintRails to draw anything.
        if (inTable > 0)
            return PaintRails(PaintTable(along, inTable, wear), inTable > RIM ? across : BED);
        if (toEnd < TABLE || aside > BED)
            return below;
        // Floor keeps this from 0 to .6 for negative positions too: -.1 gives .5.
        float step = along - MathF.Floor(along / SLEEPER_STEP) * SLEEPER_STEP;
        Vector3 gravel = Vector3.Lerp(below * .8f, s_Gravel * (.84f + .32f * wear), Maths.Smooth(BED, BED - .05f, aside + .18f * wear));
        Vector3 bed = aside > SLEEPER_REACH ? gravel : step switch
        {
            < SLEEPER * .25f => m_Wood * 1.25f,
            < SLEEPER => m_Wood,
            < SLEEPER * 1.5f => gravel * .68f,
            _ => gravel,
        };
        return PaintRails(bed, across);
    }

    private Vector3 PaintRails(Vector3 below, float across)
    {
        // Signed distance to the rail on the same side: -.5 gives -.08. The shade and the gleam
        // below are shifted by a fixed amount, so they fall on the same side of both rails.
        float toRail = across - MathF.CopySign(GAUGE, across);
        Vector3 bed = below * (1 - .45f * Maths.Smooth(.15f, .09f, MathF.Abs(toRail - .05f)));
        Vector3 rail = m_Rail * (1 + .9f * Maths.Smooth(.035f, .015f, MathF.Abs(toRail + .015f)));
        return Vector3.Lerp(bed, rail, Maths.Smooth(.07f, .05f, MathF.Abs(toRail)));
    }

    /// <summary>Planks within a ring of stone.</summary>
    private Vector3 PaintTable(float along, float inTable, float wear)
    {
        const float PLANK = .3f;
        float plank = along / PLANK, joint = MathF.Abs(plank - MathF.Round(plank)) * PLANK;
        Vector3 deck = m_Wood * (1.15f + .3f * ModelMaths.Chance((int)MathF.Floor(plank), 3)) * (1 - .35f * Maths.Smooth(.04f, .02f, joint));
        Vector3 ring = s_Stone * (.86f + .2f * wear) * (1 - .4f * Maths.Smooth(.06f, .02f, inTable));
        return Vector3.Lerp(ring, deck * (1 - .4f * Maths.Smooth(RIM + .12f, RIM, inTable)), Maths.Smooth(RIM - .02f, RIM + .02f, inTable));
    }

    /// <summary>Follows the track from a place on it until the land begins to slope.</summary>
    private float FindEnd(float from, float to, IslandShape shape)
    {
        const float STEP = .25f;
        float at = from, step = to > from ? STEP : -STEP;
        // Stops up to STEP short of the goal, and never passes it: from 0 to 10 it ends at 9.75 if
        // the coast allows.
        while (MathF.Abs(to - at) > STEP && CoastAt(shape, at + step) < -IslandShape.SLOPE - .3f)
            at += step;
        return at;
    }

    private float CoastAt(IslandShape shape, float along) => m_IsEastward ? shape.Coast(along, m_Middle) : shape.Coast(m_Middle, along);
}
