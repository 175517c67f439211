using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// Lays some material on the ground within a radius of 1 m: thick drifts at the rim, whose ragged tongues reach inwards, and single pieces, which thin
/// out towards the middle, where people fight. It is drawn without depth, so what is built later covers what was built before. The shader
/// <c>SpellGround</c> takes its glow as the beat in which a piece stirs, and its openness as its opacity.
/// </summary>
/// <param name="seed">Where the tongues of the drifts are.</param>
internal sealed class GroundPainter(MeshBuilder mesh, int seed)
{
    /// <summary>The beats of the tint, of what lies still, of pieces that lie, and of those that fly. Models treat stronger glow as a lamp.</summary>
    private const float TINT = .01f, STILL = .03f, FIRST = .1f, LAST = .28f, FIRST_ALOFT = .36f, LAST_ALOFT = .66f;

    /// <summary>By its opacity, the shader tells the shadow of a piece, which stays on the ground, from the piece and from the air that it stirs.</summary>
    private const float SHADE = .4f, WAKE = .85f;

    /// <summary>Degrees that a wake is long.</summary>
    private const int TAIL = 22;

    /// <summary>How high drifts are, and how far their shadow reaches around them.</summary>
    private const float THICK = .035f, SHADOW = .03f;

    /// <summary>How much of their sides and their shadow can be seen beside their top.</summary>
    private const float BESIDE = .07f;

    /// <summary>How dark their sides are.</summary>
    private const float SIDE = .6f;

    /// <summary>Degrees from one piece to the next, which spread them evenly.</summary>
    private const float GOLDEN = 137.508f;

    /// <summary>One in so many pieces may lie before the drifts.</summary>
    private const int STRAY = 3;

    /// <summary>To the middle that a piece may fly: people fight there.</summary>
    private const float NEAREST = .78f;

    /// <summary>Of the drifts around the place.</summary>
    private const int STEPS = 80;

    private static readonly Vector3 s_Shadow = Hex(0x2C2848);

    private float m_Beat = STILL, m_Size = 1, m_Height, m_Opacity = 1;

    private Vector2 m_Middle;

    /// <summary>By how much farther than usual the drifts reach inwards.</summary>
    public float Breadth { get; init; }

    /// <summary>Whether pieces leave a trace in the air, as they whirl around the middle.</summary>
    public bool Whirls { get; init; }

    /// <summary>By which the spell is known from afar.</summary>
    public Vector3 Color { get; init; }

    public static Vector2 At(float degrees, float radius) => V(Cos(degrees), Sin(degrees)) * radius;

    /// <summary>How far the material reaches in a direction: its edge has round lobes, as sharp ones look cut out of paper.</summary>
    public static float Reach(float degrees) =>
        .9f + .035f * Sin(degrees * 5 + 40) + .025f * Sin(degrees * 8);

    /// <summary>Light of the spell's colour at the rim, which is soft towards the middle.</summary>
    public void Tint()
    {
        const float SOFT = .7f, MIDDLE = .86f, END = .97f;
        m_Beat = TINT;
        int first = mesh.Corners.Count;
        for (int i = 0; i < STEPS; i++)
        {
            float turn = i * 360f / STEPS, next = (i + 1) * 360f / STEPS;
            foreach ((float from, float to) in (ReadOnlySpan<(float, float)>)[(SOFT, MIDDLE), (MIDDLE, END)])
            {
                Face(At(turn, from), At(turn, to), At(next, to), Color);
                Face(At(turn, from), At(next, to), At(next, from), Color);
            }
        }

        Soften(first, static place => .32f * MathF.Pow(Math.Clamp((place.Length() - SOFT) / (END - SOFT), 0, 1), 1.4f));
        m_Beat = STILL;
    }

    /// <summary>Heaps of two tones, with their sides and their shadow.</summary>
    public void Drift(Vector3 color, Vector3 light)
    {
        Band(s_Shadow, .4f, 0, turn => (Inner(turn) - SHADOW, MathF.Min(Inner(turn) + BESIDE, Reach(turn))));
        Band(s_Shadow, .4f, 0, turn => (MathF.Max(Reach(turn) - BESIDE, Inner(turn)), Reach(turn) + SHADOW));
        Band(color * SIDE, 1, 0, turn => (Inner(turn), MathF.Min(Inner(turn) + BESIDE, Reach(turn))));
        Band(color * SIDE, 1, 0, turn => (MathF.Max(Reach(turn) - BESIDE, Inner(turn)), Reach(turn)));
        Band(color, 1, THICK, turn => (Inner(turn) + .012f, Reach(turn) - .012f));
        Band(light, 1, THICK, turn =>
        {
            float inner = Inner(turn), width = Reach(turn) - inner;
            return (inner + width * (.34f + .16f * Sin(turn * 4 + seed * 50)), inner + width * (.72f + .14f * Sin(turn * 7 + seed * 31)));
        });
    }

    /// <summary>Pieces on the drifts, and some between them. They fly above their shadows as long as the spell works.</summary>
    /// <param name="size">By which they are larger than they are built.</param>
    /// <param name="build">Gets their place and number.</param>
    /// <param name="lies">They belong to the ground.</param>
    public void Strew(int count, float size, Action<Vector2, int> build, bool lies = false)
    {
        m_Size = size;
        for (int i = 0; i < count; i++)
        {
            float turn = i * (lies ? GOLDEN : 360f / count) + 14 * Chance(i, 2), inner = Inner(turn), outer = Reach(turn) - (lies ? .06f : .09f * size);
            bool isStray = lies && i % STRAY == 0;
            if (isStray)
                inner -= .2f;
            if (lies && inner > outer && !isStray)
                continue;
            float radius = float.Lerp(lies ? Math.Clamp(inner, .6f, .8f) : NEAREST, outer, Chance(i, 8));
            m_Beat = lies ? float.Lerp(FIRST, LAST, Chance(i, 91)) : float.Lerp(FIRST_ALOFT, LAST_ALOFT, Chance(i, 91));
            m_Height = radius > Inner(turn) ? THICK : 0;
            m_Middle = At(turn, radius);
            int first = mesh.Corners.Count;
            build(m_Middle, i);
            if (!lies)
                Lift(first);
            if (!lies && Whirls)
                Trail(turn, radius);
        }

        (m_Size, m_Height, m_Beat) = (1, 0, STILL);
    }

    /// <summary>Tiles, planks or patches in rows, torn where the drifts would end.</summary>
    /// <param name="length">Of each, along its row.</param>
    /// <param name="gap">Between them.</param>
    /// <param name="shift">By which each row begins later than the one before, in lengths.</param>
    /// <param name="colorOf">By the number of the row and the place in it.</param>
    public void Tile(float length, float width, float gap, float shift, Func<int, int, Vector3> colorOf, float turn = 20)
    {
        int rows = (int)(1 / width) + 1, columns = (int)(1 / length) + 2;
        Lay(SHADOW, static _ => s_Shadow, .4f);
        Lay(0, static color => color * SIDE, 1);
        m_Height = THICK;
        Lay(-gap, static color => color, 1);
        m_Height = 0;

        void Lay(float wider, Func<Vector3, Vector3> paint, float opacity)
        {
            for (int row = -rows; row <= rows; row++)
            {
                for (int column = -columns; column <= columns; column++)
                {
                    Vector2 middle = Turned(V((column + .5f + row * shift % 1) * length, (row + .5f) * width)), half = V(length + wider, width + wider) / 2;
                    float direction = float.RadiansToDegrees(MathF.Atan2(middle.Y, middle.X)), radius = middle.Length();
                    if (radius < Inner(direction) || radius > Reach(direction))
                        continue;
                    Vector3 color = paint(colorOf(row, column));
                    Vector2[] corners = [-half, V(half.X, -half.Y), half, V(-half.X, half.Y)];
                    corners = [.. corners.Select(corner => Clip(middle + Turned(corner)))];
                    Face(corners[0], corners[1], corners[2], color, opacity);
                    Face(corners[0], corners[2], corners[3], color, opacity);
                }
            }
        }

        Vector2 Turned(Vector2 place) => place.X * At(turn, 1) + place.Y * At(turn + 90, 1);

        static Vector2 Clip(Vector2 place) => place.Length() > 1 ? Vector2.Normalize(place) : place;
    }

    /// <summary>A flat piece around its middle, with a darker contour.</summary>
    public void Piece(Vector2 middle, Vector2[] outline, Vector3 color, float line = .012f, float contour = .5f)
    {
        if (line > 0)
            Fill(1 + line / outline.Max(static corner => corner.Length()) * 1.5f, color * contour);
        Fill(1, color);

        void Fill(float size, Vector3 paint)
        {
            for (int i = 0; i < outline.Length; i++)
                Face(middle, middle + outline[i] * size, middle + outline[(i + 1) % outline.Length] * size, paint);
        }
    }

    public void Disc(Vector2 middle, float radius, Vector3 color, float line = .012f, int corners = 10) =>
        Piece(middle, [.. Enumerable.Range(0, corners).Select(i => At(i * 360f / corners, radius))], color, line);

    /// <summary>A rectangle, by half its sides.</summary>
    public void Sheet(Vector2 middle, float turn, float across, float along, Vector3 color, float line = .01f, float contour = .56f)
    {
        Vector2 side = At(turn, across), up = At(turn + 90, along);
        Piece(middle, [side + up, up - side, -side - up, side - up], color, line, contour);
    }

    /// <summary>A ribbon along a way.</summary>
    /// <param name="taper">Its width at a share of the way, if it isn't even.</param>
    public void Strip(Vector2[] way, float width, Vector3 color, Func<float, float>? taper = null)
    {
        for (int i = 0; i + 1 < way.Length; i++)
        {
            (Vector2 left, Vector2 right) = Sides(i);
            (Vector2 nextLeft, Vector2 nextRight) = Sides(i + 1);
            Face(left, right, nextRight, color);
            Face(left, nextRight, nextLeft, color);
        }

        (Vector2 Left, Vector2 Right) Sides(int i)
        {
            // As wide at a corner as elsewhere
            Vector2 from = Vector2.Normalize(way[Math.Max(i, 1)] - way[Math.Max(i, 1) - 1]);
            Vector2 to = Vector2.Normalize(way[Math.Min(i, way.Length - 2) + 1] - way[Math.Min(i, way.Length - 2)]);
            Vector2 ahead = Vector2.Normalize(from + to);
            Vector2 aside = V(ahead.Y, -ahead.X) * (width / 2 / MathF.Max(Vector2.Dot(ahead, to), .5f) * (taper?.Invoke(i / (way.Length - 1f)) ?? 1));
            return (way[i] + aside, way[i] - aside);
        }
    }

    /// <summary>Sets the opacity of all corners from one on by their places.</summary>
    private void Soften(int first, Func<Vector2, float> opacity)
    {
        for (int i = first; i < mesh.Corners.Count; i++)
            mesh.Corners[i] = mesh.Corners[i] with { Openness = opacity(V(mesh.Corners[i].Position.X, mesh.Corners[i].Position.Z)) };
    }

    /// <summary>
    /// Puts the shadow of a piece below it, in the form of its contour, which has been built first. Their sway is the distance about which they rock.
    /// </summary>
    /// <param name="first">Corner of the piece.</param>
    private void Lift(int first)
    {
        Vector3 contour = mesh.Corners[first].Colour;
        mesh.Corners.InsertRange(first, [.. mesh.Corners[first..].TakeWhile(corner => corner.Colour == contour)
            .Select(static corner => corner with { Colour = s_Shadow, Openness = SHADE, Position = corner.Position with { Y = 0 } })]);
        for (int i = first; i < mesh.Corners.Count; i++)
            mesh.Corners[i] = mesh.Corners[i] with { Sway = m_Middle.Length() };
    }

    /// <summary>The air that a piece stirs behind it.</summary>
    private void Trail(float turn, float radius)
    {
        const int PARTS = 4;
        (float size, m_Size, m_Opacity) = (m_Size, 1, WAKE);
        Vector2[] way = [.. Enumerable.Range(0, PARTS + 1).Select(step => At(turn - 13 - TAIL * step / (float)PARTS, radius))];
        Strip(way, .08f, Mix(Color, Vector3.One, .2f), static share => 1.02f - share);
        (m_Size, m_Opacity) = (size, 1);
    }

    /// <summary>Where the drifts begin in a direction. Beyond their reach there are none.</summary>
    private float Inner(float degrees) => .84f - Breadth + .09f * Sin(degrees * 2 + seed * 77) + .07f * Sin(degrees * 3 + seed * 131)
        + .04f * Sin(degrees * 7 + seed * 59);

    /// <param name="span">From where to where it reaches in a direction.</param>
    private void Band(Vector3 color, float opacity, float height, Func<float, (float From, float To)> span)
    {
        m_Height = height;
        for (int i = 0; i < STEPS; i++)
        {
            float turn = i * 360f / STEPS, next = (i + 1) * 360f / STEPS;
            Vector3 tone = color * (.98f + .04f * Chance(i / 2, seed));
            (Vector2 from, Vector2 to) = Edges(turn);
            (Vector2 nextFrom, Vector2 nextTo) = Edges(next);
            Face(from, to, nextTo, tone, opacity);
            Face(from, nextTo, nextFrom, tone, opacity);
        }

        m_Height = 0;

        (Vector2 From, Vector2 To) Edges(float turn)
        {
            (float from, float to) = span(turn);
            float middle = (from + to) / 2;
            return (At(turn, MathF.Min(from, middle)), At(turn, MathF.Max(to, middle)));
        }
    }

    /// <summary>A face that looks upwards.</summary>
    private void Face(Vector2 a, Vector2 b, Vector2 c, Vector3 color, float opacity = 1)
    {
        bool isUp = (b.Y - a.Y) * (c.X - a.X) - (b.X - a.X) * (c.Y - a.Y) > 0;
        Vector2 second = isUp ? b : c, third = isUp ? c : b;
        int first = mesh.Corners.Count;
        using (mesh.Glowing(m_Beat))
            mesh.Triangle(Placed(a), Placed(second), Placed(third), color, plain: true);
        for (int i = first; i < mesh.Corners.Count; i++)
            mesh.Corners[i] = mesh.Corners[i] with { Openness = opacity * m_Opacity };

        Vector3 Placed(Vector2 corner)
        {
            Vector2 place = m_Middle + (corner - m_Middle) * m_Size;
            return V(place.X, m_Height, place.Y);
        }
    }
}
