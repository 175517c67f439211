using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Engine;

/// <content>The solids: everything a model is put together from.</content>
public sealed partial class MeshBuilder
{
    /// <summary>How many pieces of a curve replace a straight piece of a profile in close-ups.</summary>
    private const int CURVE_STEPS = 2;

    // ------------------------------------------------------------------ extrusions

    /// <summary>A regular outline with as many sides as this model's detail allows.</summary>
    public Vector2[] Polygon(int sides, float radius, float turn = 0) =>
        Outline.Polygon(sides > 6 ? Divide(sides, 5) : sides, radius, turn);

    /// <summary>
    /// An outline extruded from y0 to y1: boxes, slabs, drums and towers are all prisms. <paramref name="lean"/> tapers the top,
    /// <paramref name="closed"/> adds a bevelled underside.
    /// </summary>
    public void Prism(Vector2[] outline, float y0, float y1, float bevel, Vector3 colour, Vector3? top = null, float lean = 0, bool closed = false)
    {
        outline = Outline.Wind(outline);
        if (IsLight && bevel < .061f)
        {
            bevel = 0;
            if (outline.Length == 8 && Detail < .6f)
                outline = Outline.WithoutCuts(outline);
        }

        float height = y1 - y0;
        bevel = bevel < SmallestBevel ? 0 : MathF.Min(bevel, height * .45f);
        float foot = closed ? MathF.Min(bevel, height * .3f) : 0;
        if (closed)
        {
            Vector2[] under = Outline.Inset(outline, foot);
            Band(under, y0, outline, y0 + foot, colour * .9f);
            Lid(under, y0, colour * .8f, down: true);
        }

        Vector2[] shoulder = Outline.Inset(outline, lean * (1 - bevel / MathF.Max(height, .001f)));
        Band(outline, y0 + foot, shoulder, y1 - bevel, colour);
        Vector2[] rim = shoulder;
        if (bevel > 0)
        {
            rim = Outline.Inset(outline, lean + bevel);
            Band(shoulder, y1 - bevel, rim, y1, (top ?? colour) * (m_Glow > 0 ? 1 : WornEdge));
        }

        Lid(rim, y1, top ?? colour);
    }

    private void Band(Vector2[] low, float y0, Vector2[] high, float y1, Vector3 colour)
    {
        for (int i = 0; i < low.Length; i++)
        {
            int j = (i + 1) % low.Length;
            Quad(V(low[i].X, y0, low[i].Y), V(low[j].X, y0, low[j].Y), V(high[j].X, y1, high[j].Y), V(high[i].X, y1, high[i].Y), colour);
        }
    }

    private void Lid(Vector2[] outline, float y, Vector3 colour, bool down = false)
    {
        colour = Vary(colour);
        for (int i = 1; i < outline.Length - 1; i++)
        {
            Vector3 a = V(outline[0].X, y, outline[0].Y), b = V(outline[i].X, y, outline[i].Y), c = V(outline[i + 1].X, y, outline[i + 1].Y);
            Triangle(a, down ? c : b, down ? b : c, colour);
        }
    }

    /// <summary>A box whose base is centred on (x, y, z).</summary>
    public void Box(
        float x, float y, float z, float width, float height, float depth, Vector3 colour, float bevel = .04f, Vector3? top = null,
        float lean = 0, bool closed = false)
    {
        float room = MathF.Min(width, MathF.Min(depth, height * 1.4f)) * .3f;
        bevel = MathF.Min(room >= m_Edge * .6f ? MathF.Max(bevel, m_Edge) : bevel, room);
        using (At(x, y, z))
            Prism(Outline.Rectangle(width, depth, bevel >= .04f || m_Edge > 0 ? bevel : 0), 0, height, bevel, colour, top, lean, closed);
    }

    /// <summary>An emissive pane or lamp, thin enough to sit on a wall.</summary>
    public void Pane(float x, float y, float z, float width, float height, float depth, Vector3 colour, float strength = .75f)
    {
        using (Glowing(strength))
            Box(x, y, z, width, height, depth, colour, 0);
    }

    /// <summary>An upright cylinder whose base is centred on (x, y, z).</summary>
    public void Drum(
        float x, float y, float z, float radius, float height, Vector3 colour, int sides = 12, float bevel = .04f, Vector3? top = null,
        float lean = 0, bool closed = false)
    {
        using (At(x, y, z))
            Prism(Polygon(sides, radius), 0, height, bevel, colour, top, lean, closed);
    }

    /// <summary>A straight rod between two points, optionally with a different end radius.</summary>
    public void Rod(Vector3 from, Vector3 to, float radius, Vector3 colour, int sides = 8, float? end = null, float bevel = .015f)
    {
        float length = Vector3.Distance(from, to);
        if (length < 1e-4f)
            return;

        float least = ThinnestRod > 0 ? ThinnestRod / Vector3.TransformNormal(Vector3.UnitY, m_Transform).Length() : 0;
        radius = MathF.Max(radius, least);
        float tip = MathF.Max(end ?? radius, least);
        using (At(Aim(from, to)))
            Prism(Polygon(sides, radius), 0, length, MathF.Min(bevel, MathF.Min(radius, tip) * .5f), colour, null, radius - tip, closed: true);
    }

    /// <summary>Rods with a ball at every bend: pipes, hoses, ropes, railings. What is <see cref="Worked"/> has no visible joints.</summary>
    public void Pipe(float radius, Vector3 colour, params ReadOnlySpan<Vector3> way)
    {
        (int sides, float ball, float bevel) = m_Edge > 0 ? (8, 1, 0) : (6, 1.12f, .015f);
        for (int i = 0; i + 1 < way.Length; i++)
        {
            Rod(way[i], way[i + 1], radius, colour, sides, bevel: bevel);
            if (i > 0 && !IsLight)
                Ball(way[i], radius * ball, colour, sides, 4);
        }
    }

    // ------------------------------------------------------------------ surfaces of revolution

    /// <summary>A profile revolved around the y axis, from bottom to top; one colour per band.</summary>
    public void Lathe((float Radius, float Y)[] profile, int sides, params ReadOnlySpan<Vector3> bands)
    {
        Vector2[] circle = Polygon(sides, 1);
        int steps = 1;
        if (Detail > 1)
            (steps, profile) = (CURVE_STEPS, Curve(profile));
        for (int k = 0; k + 1 < profile.Length; k++)
        {
            Vector3 colour = bands[Math.Min(k / steps, bands.Length - 1)];
            (float r0, float y0) = profile[k];
            (float r1, float y1) = profile[k + 1];
            for (int i = 0; i < circle.Length; i++)
            {
                Vector2 p = circle[i], q = circle[(i + 1) % circle.Length];
                Facet(V(p.X * r0, y0, p.Y * r0), V(q.X * r0, y0, q.Y * r0), V(q.X * r1, y1, q.Y * r1), V(p.X * r1, y1, p.Y * r1),
                    colour, r0 <= 1e-4f, r1 <= 1e-4f);
            }
        }
    }

    /// <summary>Turns a profile into a curve through the same points, with as many steps between each two. Sharp corners stay.</summary>
    private static (float, float)[] Curve((float Radius, float Y)[] profile)
    {
        const float sharp = .45f;
        Vector2 Way(int from)
        {
            ((float radius, float y), (float nextRadius, float nextY)) = (profile[from], profile[from + 1]);
            return V(nextRadius - radius, nextY - y);
        }

        // How much the curve turns away from a piece at one of its ends: not at all beside a sharp corner, and less beside a short piece.
        Vector2 Turn(int piece, int other)
        {
            Vector2 own = Way(piece), beside = other < 0 || other + 1 >= profile.Length ? Vector2.Zero : Way(other);
            float length = own.Length(), next = beside.Length();
            if (length == 0 || next == 0 || Vector2.Dot(own, beside) < sharp * length * next)
                return Vector2.Zero;
            return (Vector2.Normalize(own / length + beside / next) - own / length) * MathF.Min(length, next);
        }

        var curve = new (float, float)[(profile.Length - 1) * CURVE_STEPS + 1];
        curve[^1] = profile[^1];
        for (int i = 0; i < curve.Length - 1; i++)
        {
            int piece = i / CURVE_STEPS;
            float share = i % CURVE_STEPS / (float)CURVE_STEPS, rest = 1 - share, bow = share * rest;
            Vector2 place = V(profile[piece].Radius, profile[piece].Y) + Way(piece) * share;
            place += (Turn(piece, piece - 1) * rest - Turn(piece, piece + 1) * share) * bow;
            curve[i] = (MathF.Max(place.X, 0), place.Y);
        }

        return curve;
    }

    /// <summary>One quad of a round surface; at a pole its lower or upper edge collapses to a point.</summary>
    private void Facet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 colour, bool lowerPole, bool upperPole)
    {
        colour = Vary(colour);
        if (!lowerPole)
            Triangle(a, b, upperPole ? d : c, colour);
        if (!upperPole)
            Triangle(a, c, d, colour);
    }

    /// <summary>A hemisphere, flattened or stretched by <paramref name="height"/>.</summary>
    public void Dome(Vector3 foot, float radius, float height, int sides, params ReadOnlySpan<Vector3> bands)
    {
        int rings = IsLight ? 3 : Math.Max(bands.Length, 4);
        if (Detail > 1)
        {
            rings *= 2;
            bands = bands.ToArray().SelectMany(static band => (Vector3[])[band, band]).ToArray();
        }

        var profile = new (float, float)[rings + 1];
        for (int i = 0; i <= rings; i++)
            profile[i] = (i == rings ? 0 : Cos(90f * i / rings) * radius, Sin(90f * i / rings) * height);

        using (At(foot))
            Lathe(profile, sides, bands);
    }

    public void Ball(Vector3 centre, float radius, Vector3 colour, int sides = 10, int rings = 6) =>
        Pebble(centre, V(radius, radius, radius), colour, 2, sides, rings);

    /// <summary>A superellipsoid for heads, boots and other soft shapes; <paramref name="square"/> 2 is round, 4 is nearly a box.</summary>
    public void Pebble(Vector3 centre, Vector3 radii, Vector3 colour, float square = 2, int sides = 10, int rings = 6, Vector3? top = null)
    {
        sides = Divide(sides, 5);
        rings = Divide(rings, 3);
        Vector3 Point(int side, int ring)
        {
            float up = -90 + 180f * ring / rings;
            Vector3 p = Around(-(side + .5f) * 360 / sides, Cos(up), Sin(up));
            float size = MathF.Pow(MathF.Pow(MathF.Abs(p.X), square) + MathF.Pow(MathF.Abs(p.Y), square) + MathF.Pow(MathF.Abs(p.Z), square), -1 / square);
            return centre + p * size * radii;
        }

        for (int ring = 0; ring < rings; ring++)
        {
            Vector3 shade = top is { } t ? Mix(colour, t, (float)ring / (rings - 1)) : colour;
            for (int side = 0; side < sides; side++)
                Facet(Point(side, ring), Point(side + 1, ring), Point(side + 1, ring + 1), Point(side, ring + 1), shade, ring == 0, ring == rings - 1);
        }
    }

    // ------------------------------------------------------------------ free forms

    /// <summary>A round tube along a bent way, as thick at each point as given there: limbs, fingers.</summary>
    public void Tube(Vector3 colour, int sides, params ReadOnlySpan<(Vector3 Place, float Radius)> way)
    {
        var sections = new Vector3[way.Length][];
        if (Detail > 1)
            sides = Divide(sides, sides);
        Vector3 along = Vector3.Normalize(way[1].Place - way[0].Place), side = MathF.Abs(along.Y) < .9f ? Vector3.UnitY : Vector3.UnitZ;
        for (int i = 0; i < way.Length; i++)
        {
            // Each section continues the last one, so that the tube doesn't twist. Where it folds back into itself, it keeps its direction.
            Vector3 next = way[Math.Min(i + 1, way.Length - 1)].Place - way[Math.Max(i - 1, 0)].Place;
            if (Vector3.Dot(next, along) > 1e-4f)
                along = Vector3.Normalize(next);
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            Vector3 place = way[i].Place, x = side * way[i].Radius, y = Vector3.Cross(along, side) * way[i].Radius;
            sections[i] = [.. Enumerable.Range(0, sides).Select(corner => place + x * Cos(corner * 360f / sides) + y * Sin(corner * 360f / sides))];
        }

        Loft(sections, colour);
    }

    /// <summary>
    /// A surface lofted over cross-sections, in any direction: hulls, beams, blades. Colours repeat around each section; pass sections ×
    /// corners of them to colour every facet.
    /// </summary>
    public void Loft(Vector3[][] sections, params ReadOnlySpan<Vector3> colours)
    {
        int n = sections[0].Length;
        bool inward = LooksInward(sections);
        for (int k = 0; k + 1 < sections.Length; k++)
        {
            (Vector3[] low, Vector3[] high) = inward ? (sections[k + 1], sections[k]) : (sections[k], sections[k + 1]);
            for (int i = 0; i < n; i++)
            {
                int j = (i + 1) % n, index = k * n + i;
                Quad(low[i], low[j], high[j], high[i], colours[index < colours.Length ? index : i % Math.Min(colours.Length, n)]);
            }
        }

        (Vector3[] first, Vector3[] last) = inward ? (sections[^1], sections[0]) : (sections[0], sections[^1]);
        for (int i = 1; i < n - 1; i++)
        {
            Triangle(first[0], first[i + 1], first[i], colours[0]);
            Triangle(last[0], last[i], last[i + 1], colours[0]);
        }
    }

    /// <summary>Whether the sections are wound clockwise relative to their direction, which would turn the surface inside out.</summary>
    private static bool LooksInward(Vector3[][] sections)
    {
        static Vector3 Middle(Vector3[] section) => section.Aggregate((a, b) => a + b) / section.Length;
        Vector3 direction = Middle(sections[^1]) - Middle(sections[0]), facing = Vector3.Zero;
        foreach (Vector3[] section in sections)
        {
            for (int i = 1; i < section.Length - 1; i++)
                facing += Vector3.Cross(section[i] - section[0], section[i + 1] - section[0]);
        }

        return Vector3.Dot(facing, direction) < 0;
    }

    /// <summary>A four-sided beam that changes size and position from foot to tip: legs, blades, horns.</summary>
    public void Horn(Vector3 foot, Vector2 footSize, Vector3 tip, Vector2 tipSize, Vector3 colour, Vector3? end = null)
    {
        Vector3[] Ring(float t)
        {
            Vector3 c = Vector3.Lerp(foot, tip, t);
            Vector2 s = Vector2.Lerp(footSize, tipSize, t) / 2;
            return [c + V(-s.X, 0, -s.Y), c + V(-s.X, 0, s.Y), c + V(s.X, 0, s.Y), c + V(s.X, 0, -s.Y)];
        }

        Vector3 tipColour = end ?? colour;
        Loft([Ring(0), Ring(.62f), Ring(1)], colour, colour, colour, colour, tipColour, tipColour, tipColour, tipColour);
    }

    /// <summary>An irregular lump: rocks, foliage, smoke, sacks. Darker below, lighter above.</summary>
    public void Blob(Vector3 centre, Vector3 radii, Vector3 low, Vector3 high, int seed, float roughness = .18f, int fineness = 1)
    {
        Icosphere ball = Icosphere.Of(IsLight ? 0 : fineness);
        Vector3[] points = [.. ball.Points.Select((p, i) => p * radii * (1 + (Chance(i * 7 + seed * 131, seed) - .5f) * 2 * roughness))];
        foreach ((int a, int b, int c) in ball.Faces)
        {
            Vector3 middle = (points[a] + points[b] + points[c]) / 3;
            Vector3 normal = Vector3.Normalize(Vector3.Cross(points[b] - points[a], points[c] - points[a]));
            float height = Math.Clamp(middle.Y / radii.Y * .5f + .5f, 0, 1);
            Vector3 colour = Mix(low, high, Math.Clamp(height * .75f + normal.Y * .35f, 0, 1)) * (1 + (Chance(a * 31 + b, c + seed) - .5f) * .1f);
            Triangle(centre + points[a], centre + points[b], centre + points[c], colour, plain: true);
        }
    }

    private int Divide(int count, int min) => IsLight || Detail > 1 ? Math.Max(min, (int)MathF.Round(count * Detail)) : count;
}
