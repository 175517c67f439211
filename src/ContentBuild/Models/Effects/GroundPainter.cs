using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// Covers the ground within a radius of 1 m with some material. It is drawn without depth, so what is built later covers what was built before. The
/// shader <c>SpellGround</c> takes its glow as the moment at which it goes, and its openness as its opacity.
/// </summary>
internal sealed class GroundPainter(MeshBuilder mesh)
{
    /// <summary>
    /// When the last pieces and the first ones go. The layer below them and its pattern stay as long as the spell. Models treat stronger glow as a lamp.
    /// </summary>
    private const float LAST = .45f, FIRST = .66f, LEFT = .1f, LAYER = .02f;

    /// <summary>Where the circle of the pattern is, which stays.</summary>
    private const float OUTER = .74f;

    /// <summary>How much is left of its pieces at their worn edges.</summary>
    private const float WORN = .45f;

    /// <summary>Degrees from one piece to the next, which spread them evenly.</summary>
    private const float GOLDEN = 137.508f;

    private const int SPOKES = 48;

    private float m_GoesAt = LAYER, m_Size = 1;

    private Vector2 m_Middle;

    /// <summary>Of all that is built from now on.</summary>
    public float Opacity { get; set; } = 1;

    public static Vector2 At(float degrees, float radius) => V(Cos(degrees), Sin(degrees)) * radius;

    /// <summary>How far the material reaches in a direction: its edge is frayed.</summary>
    public static float Reach(float degrees) =>
        .9f + .035f * Sin(degrees * 5 + 40) + .025f * Sin(degrees * 11) + .025f * Sin(degrees * 17 + 70) + .015f * Sin(degrees * 29);

    /// <summary>Lets everything built from now on go together.</summary>
    public void Next(int number) => m_GoesAt = float.Lerp(LAST, FIRST, Chance(number, 91));

    /// <summary>Makes everything built from now on a part of the pattern, which stays.</summary>
    public void Stay() => m_GoesAt = LEFT;

    /// <summary>What lies below the pieces, in patches of two colours. It fills the place up to the rim, by which one knows the spell.</summary>
    /// <param name="grain">How many patches there are from the middle to the edge.</param>
    public void Layer(Vector3 color, Vector3 other, float opacity, float grain = 3)
    {
        ReadOnlySpan<float> rings = [0, .2f, .36f, .5f, .62f, .73f, .83f, .92f, 1];
        for (int ring = 1; ring < rings.Length; ring++)
        {
            for (int i = 0; i < SPOKES; i++)
            {
                (float inner, float outer, float from, float to) = (rings[ring - 1], rings[ring], i * 360f / SPOKES, (i + 1) * 360f / SPOKES);
                Triangle(On(from, inner), On(from, outer), On(to, outer));
                if (ring > 1)
                    Triangle(On(from, inner), On(to, outer), On(to, inner));
            }
        }

        (Vector2 Place, Vector3 Color, float Opacity) On(float turn, float share)
        {
            Vector2 place = At(turn, share);
            return (place, Mix(color, other, PatchAt(place * grain)), opacity);
        }

        void Triangle((Vector2 Place, Vector3 Color, float Opacity) a, (Vector2 Place, Vector3 Color, float Opacity) b,
            (Vector2 Place, Vector3 Color, float Opacity) c)
        {
            Face(a.Place, b.Place, c.Place, a.Color);
            foreach ((Vector2 place, Vector3 paint, float cover) in (ReadOnlySpan<(Vector2, Vector3, float)>)[a, b, c])
            {
                int corner = mesh.Corners.FindIndex(mesh.Corners.Count - 3, at => V(at.Position.X, at.Position.Z) == place);
                mesh.Corners[corner] = mesh.Corners[corner] with { Colour = paint, Openness = cover };
            }
        }
    }

    /// <summary>Pieces all over the ground, up to its edge.</summary>
    /// <param name="build">Gets their place and number.</param>
    public void Strew(int count, float reach, Action<Vector2, int> build)
    {
        for (int i = 0; i < count; i++)
        {
            // The outer ones lie below the inner ones.
            int number = count - 1 - i;
            float turn = number * GOLDEN + 14 * Chance(number, 2);
            Next(number);
            build(At(turn, MathF.Sqrt((number + .5f) / count) * reach * Reach(turn) / .9f), number);
        }
    }

    /// <summary>A few large pieces near the rim: the calm pattern that stays around those who fight there.</summary>
    /// <param name="size">By which they are larger than they are built.</param>
    /// <param name="build">Gets their place and number.</param>
    public void Leave(int count, float size, Action<Vector2, int> build)
    {
        Stay();
        m_Size = size;
        for (int i = 0; i < count; i++)
        {
            m_Middle = At((i + .25f * Chance(i, 5)) * 360 / count, OUTER);
            build(m_Middle, i);
        }

        m_Size = 1;
    }

    /// <summary>Rows of tiles, planks or patches. What crosses the edge is torn off there.</summary>
    /// <param name="length">Of each, along its row.</param>
    /// <param name="gap">Between them.</param>
    /// <param name="shift">By which each row begins later than the one before, in lengths.</param>
    /// <param name="colorOf">By the number of the row and the place in it.</param>
    public void Tile(float length, float width, float gap, float shift, Func<int, int, Vector3> colorOf, float turn = 20)
    {
        int rows = (int)(1 / width) + 1, columns = (int)(1 / length) + 2;
        for (int row = -rows; row <= rows; row++)
        {
            for (int column = -columns; column <= columns; column++)
            {
                float left = (column + row * shift % 1) * length, foot = row * width;
                Next(row * 57 + column);
                Patch([V(left, foot), V(left + length - gap, foot), V(left + length - gap, foot + width - gap), V(left, foot + width - gap)],
                    turn, colorOf(row, column));
            }
        }
    }

    /// <summary>A flat piece around its middle, with a darker contour unless one sees through it.</summary>
    public void Piece(Vector2 middle, Vector2[] outline, Vector3 color, float line = .012f, float contour = .62f)
    {
        if (line > 0 && m_GoesAt != LEFT)
            Fill(1 + line / outline.Max(static corner => corner.Length()) * 1.5f, color * contour);
        Fill(1, color);

        void Fill(float size, Vector3 paint)
        {
            for (int i = 0; i < outline.Length; i++)
            {
                Face(middle, middle + outline[i] * size, middle + outline[(i + 1) % outline.Length] * size, paint);
                for (int corner = mesh.Corners.Count - 2; corner < mesh.Corners.Count && m_GoesAt == LEFT; corner++)
                    mesh.Corners[corner] = mesh.Corners[corner] with { Openness = WORN };
            }
        }
    }

    public void Disc(Vector2 middle, float radius, Vector3 color, float line = .012f, int corners = 10) =>
        Piece(middle, [.. Enumerable.Range(0, corners).Select(i => At(i * 360f / corners, radius))], color, line);

    /// <summary>A rectangle, by half its sides.</summary>
    public void Sheet(Vector2 middle, float turn, float across, float along, Vector3 color, float line = .01f, float contour = .7f)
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
            Vector2 ahead = Vector2.Normalize(way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]);
            Vector2 aside = V(ahead.Y, -ahead.X) * (width / 2 * (taper?.Invoke(i / (way.Length - 1f)) ?? 1));
            return (way[i] + aside, way[i] - aside);
        }
    }

    /// <summary>Soft patches, from 0 to 1.</summary>
    private static float PatchAt(Vector2 place) =>
        .5f + .25f * Sin(place.X * 190 + 60 * Sin(place.Y * 130)) + .25f * Sin(place.Y * 170 + 70 * Sin(place.X * 110 + 50));

    private void Patch(Vector2[] corners, float turn, Vector3 color)
    {
        Vector2[] placed = [.. corners.Select(corner => corner.X * At(turn, 1) + corner.Y * At(turn + 90, 1))];
        if (placed.All(IsOutside))
            return;
        placed = [.. placed.Select(Clip)];
        Face(placed[0], placed[1], placed[2], color);
        Face(placed[0], placed[2], placed[3], color);

        static bool IsOutside(Vector2 place) => place.Length() > Reach(TurnOf(place));

        static Vector2 Clip(Vector2 place) => IsOutside(place) ? Vector2.Normalize(place) * Reach(TurnOf(place)) : place;

        static float TurnOf(Vector2 place) => float.RadiansToDegrees(MathF.Atan2(place.Y, place.X));
    }

    /// <summary>A face that looks upwards.</summary>
    private void Face(Vector2 a, Vector2 b, Vector2 c, Vector3 color)
    {
        bool isUp = (b.Y - a.Y) * (c.X - a.X) - (b.X - a.X) * (c.Y - a.Y) > 0;
        Vector2 second = isUp ? b : c, third = isUp ? c : b;
        using (mesh.Glowing(m_GoesAt))
            mesh.Triangle(Placed(a), Placed(second), Placed(third), color, plain: true);
        for (int i = mesh.Corners.Count - 3; i < mesh.Corners.Count && Opacity < 1; i++)
            mesh.Corners[i] = mesh.Corners[i] with { Openness = Opacity };

        Vector3 Placed(Vector2 corner)
        {
            Vector2 place = m_Middle + (corner - m_Middle) * m_Size;
            return V(place.X, 0, place.Y);
        }
    }
}
