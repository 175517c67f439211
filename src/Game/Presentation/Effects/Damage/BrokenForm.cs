using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What stands of a tank, tower or hall whose top and front have fallen: jagged walls in its own colours, sooty at the ground and burnt at their edge.
/// They are highest on the far side, where they hide nobody, so that the player looks into it. A piece of its roof leans there.
/// </summary>
internal sealed class BrokenForm
{
    /// <summary>Corners of the outline. A box has one in the middle of each side, too.</summary>
    private const int CORNERS = 8;

    /// <summary>How far corners are from the middle at least, in halves of its width, also those of forms with a waist.</summary>
    private const float LEAST_REACH = .7f;

    /// <summary>Metres: the height of the far side for each metre of width, at least and at most, and that of a wall of which nothing is left.</summary>
    private const float HEIGHT = .66f, LOWEST = .75f, HIGHEST = 1.5f, GONE = .2f;

    /// <summary>Metres: the height of the stumps of towers and other narrow forms.</summary>
    private const float STUMP = 1.25f;

    /// <summary>By how much of its height the edge is jagged, the share of corners that are lost, and metres by which the walls are thick.</summary>
    private const float JAGGED = .55f, LOST = .25f, THICK = .24f;

    /// <summary>Metres: the least width of a form that is open in front, with a piece of the roof in it, and the thickness of that.</summary>
    private const float LARGE = 1.3f, PANEL = .12f;

    /// <summary>Metres above the ground: the lower band of the walls, which may have another colour.</summary>
    private const float BAND = .5f;

    /// <summary>The shares of soot at the ground, below the edge and on it.</summary>
    private const float SOOT = .4f, SINGED = .2f, BURNT = .7f;

    private static readonly Vector3 s_Char = Hex(0x2E2A2A);
    private static readonly Vector2[] s_Ways = [.. Enumerable.Range(0, CORNERS).Select(static i => V(Cos(i * 360f / CORNERS), Sin(i * 360f / CORNERS)))];

    private readonly Mesh m_Intact;
    private readonly Bounds m_Form;
    private readonly Vector3 m_Middle;

    /// <param name="solid">The one of the building's pieces that is left.</param>
    /// <param name="hasRoof">Whether a piece of its roof lies in it, if it is large enough.</param>
    public BrokenForm(Mesh intact, ModelPieces pieces, int solid, int seed, bool hasRoof)
    {
        (m_Intact, m_Form) = (intact, pieces.BoundsOf(solid));
        m_Middle = m_Form.Center with { Y = 0 };
        Vector3 half = m_Form.Size / 2;
        Vector2[] outline = [.. Enumerable.Range(0, intact.Vertices.Length).Where(i => pieces.Of(i) == solid)
            .Select(i => (intact.Vertices[i] - m_Form.Center) / half).Select(static place => V(place.X, place.Z))];
        Vector3[] feet = [.. s_Ways.Select(way =>
            m_Middle + V(way.X * half.X, 0, way.Y * half.Z) * MathF.Max(outline.Max(place => Vector2.Dot(place, way)), LEAST_REACH))];
        float[] heights = [.. feet.Select((foot, i) => GetHeight(foot, Chance(i, seed)))];
        Vector3 low = FindColor(0, BAND), high = FindColor(BAND, 2 * BAND);
        for (int i = 0; i < CORNERS; i++)
        {
            int next = (i + 1) % CORNERS;
            if (MathF.Max(heights[i], heights[next]) > GONE)
                AddWall(feet[i], feet[next], heights[i], heights[next], low, high);
        }

        if (hasRoof && MathF.Min(m_Form.Size.X, m_Form.Size.Z) > LARGE)
            AddPanel(heights.Max(), FindColor(2 * BAND, 4 * BAND), seed);
    }

    public List<RuinCorner[]> Faces { get; } = [];

    private float GetHeight(Vector3 foot, float chance)
    {
        float width = MathF.Min(m_Form.Size.X, m_Form.Size.Z);
        float away = Vector2.Dot(V(foot.X - m_Middle.X, foot.Z - m_Middle.Z), GameView.Away) / width;
        float highest = MathF.Min(width < LARGE ? STUMP : Math.Clamp(width * HEIGHT, LOWEST, HIGHEST), m_Form.Max.Y);
        return highest * Maths.Smooth(width < LARGE ? -1.3f : -.14f, .45f, away) * (chance < LOST ? JAGGED : 1 - JAGGED * (chance - LOST)) + .04f;
    }

    private void AddWall(Vector3 foot, Vector3 next, float height, float nextHeight, Vector3 low, Vector3 high)
    {
        Vector3 outwards = (foot + next) / 2 - m_Middle, top = foot + V(0, height, 0), nextTop = next + V(0, nextHeight, 0);
        Vector3 singed = Mix(high, s_Char, SINGED), sooty = Mix(low, s_Char, SOOT), burnt = Mix(high, s_Char, BURNT);
        Vector3 inner = Inwards(top), nextInner = Inwards(nextTop);
        bool isHigh = MathF.Max(height, nextHeight) > BAND;
        AddBands(foot, next, top, nextTop, outwards);
        AddBands(Inwards(foot), Inwards(next), inner, nextInner, -outwards);
        AddQuad(top, nextTop, nextInner, inner, Vector3.UnitY, burnt, burnt);

        void AddBands(Vector3 start, Vector3 to, Vector3 end, Vector3 nextEnd, Vector3 seenFrom)
        {
            Vector3 waist = start with { Y = MathF.Min(end.Y, BAND) }, nextWaist = to with { Y = MathF.Min(nextEnd.Y, BAND) };
            AddQuad(start, to, nextWaist, waist, seenFrom, sooty, isHigh ? low : singed);
            if (isHigh)
                AddQuad(waist, nextWaist, nextEnd, end, seenFrom, high, singed);
        }
    }

    /// <summary>It has slid off the far wall to one side, broken at its foot, and is burnt around a spot in its middle.</summary>
    private void AddPanel(float height, Vector3 paint, int seed)
    {
        const float TORN = .2f;
        Vector3 away = V(GameView.Away.X, 0, GameView.Away.Y), right = V(GameView.Away.Y, 0, -GameView.Away.X) * (seed % 2 == 0 ? 1 : -1);
        float width = MathF.Min(m_Form.Size.X, m_Form.Size.Z), turn = .3f * Chance(seed, 31) - .1f, up = height * (.35f + .35f * Chance(seed, 32));
        Vector3 sooty = Mix(paint, s_Char, SINGED / 2), burnt = Mix(paint, s_Char, BURNT);
        Vector3[] rim =
            [At(-.24f, -.1f, .05f), At(-.04f, -.2f, .02f), At(.06f, -.06f, .16f), At(.24f, -.12f, .1f), At(.3f, .24f, .9f), At(-.2f, .24f, .85f)];
        Vector3 middle = At(.05f, .08f, .62f);
        for (int i = 0; i < rim.Length; i++)
        {
            (Vector3 from, Vector3 to) = (rim[i], rim[(i + 1) % rim.Length]);
            Add(from, to, middle, Vector3.UnitY, i < 3 ? burnt : sooty, i < 2 ? burnt : sooty, Mix(paint, s_Char, SINGED));
            if (i < 3)
                AddQuad(from - V(0, PANEL, 0), to - V(0, PANEL, 0), to, from, -away, s_Char, s_Char);
        }

        Vector3 At(float aside, float far, float share)
        {
            float torn = TORN * (Chance((int)(aside * 50) + seed, (int)(far * 50)) - .5f);
            return m_Middle + (right * (aside + turn + torn) + away * (far - turn * aside - torn)) * width + V(0, PANEL + up * share, 0);
        }
    }

    private Vector3 Inwards(Vector3 place)
    {
        Vector3 way = (m_Middle - place) with { Y = 0 };
        return place + way * MathF.Min(THICK / MathF.Max(way.Length(), .01f), .5f);
    }

    /// <summary>Returns the colour of most of it between two heights, or near them.</summary>
    private Vector3 FindColor(float from, float to)
    {
        const float NARROW = 4;
        return ModelColors.Rank(m_Intact, Weigh).FirstOrDefault(s_Char);

        float Weigh(Vector3 middle)
        {
            float height = middle.Y - BrokenFloor.DECK;
            return m_Form.Contains(middle) ? 1 / (1 + NARROW * MathF.Max(MathF.Max(from - height, height - to), 0)) : 0;
        }
    }

    private void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 seenFrom, Vector3 low, Vector3 high)
    {
        Add(a, b, c, seenFrom, low, low, high);
        Add(a, c, d, seenFrom, low, high, high);
    }

    private void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 seenFrom, Vector3 paintA, Vector3 paintB, Vector3 paintC) =>
        Faces.Add(RuinCorner.Face(a, b, c, seenFrom, paintA, paintB, paintC));
}
