/*
 * Turns an effect style and a point into the color of a sign there. The shape methods that return
 * a float give a measure that is below zero inside the shape, so MathF.Min joins shapes and
 * MathF.Max keeps only what they share. Paint chooses the sign and has Draw lay the shape down in
 * white. Signs with dark details return a color instead, since their layers must be painted in
 * order.
 */
using static Ironvale.Engine.TileShapes;

namespace Ironvale.Engine;

/// <summary>Paints the signs that tell what an area does to those within. Points are from (-1, -1) to (1, 1).</summary>
internal static class SignShapes
{
    /// <summary>
    /// A style without an arm of its own gets the two Zeds. Subtracting an offset from the point
    /// moves a shape by that offset, so the larger one is at the lower left.
    /// </summary>
    public static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.SignCross => Draw(default, Cross(point), Color.White),
        EffectStyle.SignNote => Draw(default, Note(point), Color.White),
        EffectStyle.SignEye => Eye(point),
        EffectStyle.SignVeil => Draw(Eye(point), Line(point, new Vector2(-.7f, -.6f), new Vector2(.7f, .6f), .13f), Color.White),
        EffectStyle.SignUp => Draw(default, MathF.Min(Chevron(point, .45f), Chevron(point, -.25f)), Color.White),
        EffectStyle.SignStar => Draw(default, Star(point), Color.White),
        EffectStyle.SignBolt => Draw(default, Bolt(point), Color.White),
        EffectStyle.SignCoin => Coin(point),
        EffectStyle.SignBang => Draw(default, Bang(point), Color.White),
        EffectStyle.SignAim => Draw(default, Aim(point), Color.White),
        EffectStyle.SignForm => Form(point),
        EffectStyle.SignWave => Draw(default, MathF.Min(Wave(point, .35f), Wave(point, -.35f)), Color.White),
        _ => Draw(Draw(default, Zed(point - new Vector2(-.28f, -.22f), .5f), Color.White), Zed(point - new Vector2(.52f, .5f), .3f), Color.White),
    };

    private static float Cross(Vector2 point) => MathF.Min(Box(point, .3f, .82f), Box(point, .82f, .3f));

    private static float Note(Vector2 point)
    {
        // Stretching Y by 1.25 flattens the circle: the head reaches .42 to each side but only
        // .336 up and down.
        float head = ((point - new Vector2(-.22f, -.5f)) * new Vector2(1, 1.25f)).Length() - .42f;
        float stem = Box(point - new Vector2(.1f, .15f), .12f, .7f), flag = Line(point, new Vector2(.12f, .7f), new Vector2(.6f, .35f), .16f);
        return MathF.Min(MathF.Min(head, stem), flag);
    }

    private static Color Eye(Vector2 point)
    {
        // Mirroring Y leaves the overlap of two circles with centres .55 below and above the
        // middle, so the lids reach 1.04 - .55 = .49 high and meet in corners near X = ±.88.
        float lid = new Vector2(point.X, MathF.Abs(point.Y) + .55f).Length() - 1.04f;
        return Fill(Draw(default, lid, Color.White), Disc(point, 0, 0, .25f), Dark(Color.White));
    }

    private static float Chevron(Vector2 point, float tip) =>
        MathF.Max(MathF.Abs(point.Y - tip + .7f * MathF.Abs(point.X)) - .24f, MathF.Abs(point.X) - .72f);

    /// <summary>
    /// Swapping X and Y turns what the outline has along X to the Y axis. Ten corners of
    /// alternating radius make five points.
    /// </summary>
    private static float Star(Vector2 point) =>
        point.Length() - EffectMaterials.Outline(new Vector2(point.Y, point.X), 10, static corner => corner % 2 == 0 ? .94f : .46f);

    private static float Bolt(Vector2 point)
    {
        const float HALF = .17f;
        Vector2 left = new(-.28f, 0), right = new(.28f, 0);
        float ends = MathF.Min(Line(point, new Vector2(.3f, .8f), left, HALF), Line(point, right, new Vector2(-.3f, -.8f), HALF));
        return MathF.Min(ends, Line(point, left, right, HALF));
    }

    private static Color Coin(Vector2 point)
    {
        Color color = Draw(default, Disc(point, 0, 0, .84f), Color.White);
        return Fill(color, MathF.Min(MathF.Abs(Disc(point, 0, 0, .5f)) - .07f, Box(point, .08f, .28f)), Dark(Color.White));
    }

    private static float Bang(Vector2 point)
    {
        // The stroke runs from Y = -.17 to .83 and widens upwards, from about .14 to .3 on each
        // side.
        float stroke = MathF.Max(MathF.Abs(point.X) - float.Lerp(.14f, .3f, (point.Y + .15f) / .95f), MathF.Abs(point.Y - .33f) - .5f);
        return MathF.Min(stroke, Disc(point, 0, -.6f, .26f));
    }

    private static float Aim(Vector2 point)
    {
        Vector2 from = Vector2.Abs(point);
        // Ticks lie within .13 of an axis and between .44 and .92 from the middle, so they cross
        // the ring.
        float ticks = MathF.Max(MathF.Min(from.X, from.Y) - .13f, MathF.Abs(MathF.Max(from.X, from.Y) - .68f) - .24f);
        return MathF.Min(MathF.Min(MathF.Abs(Disc(point, 0, 0, .56f)) - .13f, ticks), Disc(point, 0, 0, .16f));
    }

    private static Color Form(Vector2 point)
    {
        Color color = Draw(default, Box(point, .62f, .82f), Color.White);
        // Rounding gives the distance to the nearest multiple of .36; the limit of .5 leaves three
        // lines, at -.36, 0 and .36.
        float lines = MathF.Max(MathF.Abs(.36f * (point.Y / .36f - MathF.Round(point.Y / .36f))) - .07f, MathF.Abs(point.Y) - .5f);
        return Fill(color, MathF.Max(lines, MathF.Abs(point.X) - .36f), Dark(Color.White));
    }

    private static float Wave(Vector2 point, float height) =>
        MathF.Max(MathF.Abs(point.Y - height - .2f * MathF.Sin(point.X * 5.2f)) - .2f, MathF.Abs(point.X) - .84f);

    private static float Zed(Vector2 point, float half)
    {
        // All measures scale with half; the diagonal ends on the middle lines of both bars, which
        // keeps the strokes joined.
        Vector2 corner = new(half * .8f, half * .85f);
        float bars = MathF.Max(MathF.Abs(MathF.Abs(point.Y) - corner.Y) - half * .26f, MathF.Abs(point.X) - half);
        return MathF.Min(bars, Line(point, -corner, corner, half * .26f));
    }

    private static float Line(Vector2 point, Vector2 from, Vector2 to, float halfWidth) => Maths.DistanceToLine(point, from, to) - halfWidth;
}
