using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// Builds what lies on the ground, as low reliefs within a radius of 1 m. They are drawn without depth, so what is built later covers what was built
/// before.
/// </summary>
internal sealed class GroundPainter(MeshBuilder mesh)
{
    /// <summary>Width of the dark contour around everything.</summary>
    private const float LINE = .011f;

    /// <summary>What a relief is made of, from its contour inwards: a raised edge, which catches the light, and a surface.</summary>
    internal readonly record struct Coat(Vector3 Contour, Vector3 Edge, Vector3 Surface, float Height = .016f, float Bevel = .022f);

    public static Vector2 At(float degrees, float radius) => V(Cos(degrees), Sin(degrees)) * radius;

    /// <summary>Returns points along an arc that swings in and out.</summary>
    public static Vector2[] Arc(float from, float span, float radius, float swing = 0, float waves = 3, int steps = 16) =>
        [.. Enumerable.Range(0, steps + 1).Select(i => At(from + span * i / steps, radius + swing * Sin(i * 360f * waves / steps)))];

    /// <summary>A face that looks upwards.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 color)
    {
        bool isUp = Vector3.Cross(b - a, c - a).Y > 0;
        mesh.Triangle(a, isUp ? b : c, isUp ? c : b, color, plain: true);
    }

    /// <summary>A liquid that has run along an arc, and from there towards the middle.</summary>
    /// <param name="turn">Where its middle lies, in degrees.</param>
    /// <param name="radius">How far out.</param>
    /// <param name="span">Its length, in degrees.</param>
    /// <param name="width">Half its width.</param>
    public void Pool(float turn, float radius, float span, float width, int seed, in Coat coat)
    {
        const int CORNERS = 44;
        var outline = new Vector2[CORNERS];
        var spine = new Vector2[CORNERS];
        for (int i = 0; i < CORNERS; i++)
        {
            float at = i * 360f / CORNERS, aside = Sin(at), along = span / 2 * Cos(at);
            float lobes = aside > 0
                ? 1 + .1f * Sin(along * 11 + seed * 71)
                : 1.15f + .5f * Sin(along * 10 + seed * 71) + .3f * Sin(along * 19 + seed * 133);
            outline[i] = At(turn + along, radius + MathF.Sign(aside) * MathF.Pow(MathF.Abs(aside), .5f) * width * lobes);
            spine[i] = At(turn + along * .85f, radius);
        }

        Patch(outline, spine, coat);
    }

    /// <summary>A round drop.</summary>
    public void Drop(Vector2 middle, float radius, in Coat coat, int corners = 12) =>
        Patch([.. Enumerable.Range(0, corners).Select(i => middle + At(i * 360f / corners, radius))], [.. Enumerable.Repeat(middle, corners)], coat);

    /// <summary>A relief with an even edge.</summary>
    /// <param name="spine">For each corner of the outline, the point inside to which the surface reaches.</param>
    public void Patch(ReadOnlySpan<Vector2> outline, ReadOnlySpan<Vector2> spine, in Coat coat)
    {
        Band(outline, spine, 0, LINE, 0, .004f, coat.Contour);
        Band(outline, spine, LINE, LINE + coat.Bevel, .004f, coat.Height, coat.Edge);
        Band(outline, spine, LINE + coat.Bevel, 9, coat.Height, coat.Height, coat.Surface);
    }

    /// <summary>A ribbon along a way.</summary>
    /// <param name="from">Its left side, and <paramref name="to"/> its right side, in metres from the way.</param>
    /// <param name="colorOf">By the number of the piece.</param>
    /// <param name="taper">Its width at a share of the way, if it isn't even.</param>
    public void Strip(Vector2[] way, float from, float to, float height, Func<int, Vector3> colorOf, Func<float, float>? taper = null)
    {
        for (int i = 0; i + 1 < way.Length; i++)
        {
            (Vector3 left, Vector3 right) = Sides(i);
            (Vector3 nextLeft, Vector3 nextRight) = Sides(i + 1);
            Face(left, right, nextRight, colorOf(i));
            Face(left, nextRight, nextLeft, colorOf(i));
        }

        (Vector3 Left, Vector3 Right) Sides(int i)
        {
            Vector2 ahead = Vector2.Normalize(way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]), aside = V(ahead.Y, -ahead.X);
            float width = taper?.Invoke(i / (way.Length - 1f)) ?? 1;
            return (Lift(way[i] + aside * from * width, height), Lift(way[i] + aside * to * width, height));
        }
    }

    /// <summary>A ribbon of one colour with a dark contour.</summary>
    public void Ribbon(Vector2[] way, float width, float height, Vector3 contour, Vector3 color, Func<float, float>? taper = null)
    {
        Strip(way, -width / 2 - LINE, width / 2 + LINE, height, _ => contour, taper);
        Strip(way, -width / 2, width / 2, height, _ => color, taper);
    }

    /// <summary>A flat shape around its middle, with a dark contour.</summary>
    public void Flat(Vector2 middle, Vector2[] outline, float height, Vector3 contour, Vector3 color)
    {
        Fill(1 + LINE / outline.Max(static corner => corner.Length()) * 1.6f, contour);
        Fill(1, color);

        void Fill(float size, Vector3 paint)
        {
            for (int i = 0; i < outline.Length; i++)
            {
                Vector2 from = middle + outline[i] * size, to = middle + outline[(i + 1) % outline.Length] * size;
                Face(Lift(middle, height), Lift(from, height), Lift(to, height), paint);
            }
        }
    }

    public static Vector3 Lift(Vector2 point, float height) => V(point.X, height, point.Y);

    private void Band(ReadOnlySpan<Vector2> outline, ReadOnlySpan<Vector2> spine, float from, float to, float low, float high, Vector3 color)
    {
        for (int i = 0; i < outline.Length; i++)
        {
            int next = (i + 1) % outline.Length;
            Vector3 a = Inwards(outline[i], spine[i], from, low), b = Inwards(outline[next], spine[next], from, low);
            Vector3 c = Inwards(outline[next], spine[next], to, high), d = Inwards(outline[i], spine[i], to, high);
            Face(a, b, c, color);
            Face(a, c, d, color);
        }
    }

    private static Vector3 Inwards(Vector2 rim, Vector2 middle, float way, float height) =>
        Lift(Vector2.Lerp(rim, middle, MathF.Min(way / MathF.Max(Vector2.Distance(rim, middle), .001f), 1)), height);
}
