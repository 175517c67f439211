/*
 * Paints four sailing boats onto the canvas, first the blurred reflection of each and then the
 * boat itself. The shapes are shared paths in boat units, which the canvas moves and scales into
 * place, so both passes use the same DrawBoat. Colours go through EveningView.Of, and the position
 * of the sun decides which side of a boat is lit.
 */
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>Sailing boats on their way home, each above its image in the water.</summary>
internal static class EveningBoats
{
    // One unit is half a boat's length, and its waterline is at 0.
    private static readonly SKPath s_MainSail = SKPath.ParseSvgPathData("M-.08-2.45C-.25-1.6-.75-.9-1-.42Q-.5-.28-.08-.4Z"),
        s_Jib = SKPath.ParseSvgPathData("M.06-2.2C.5-1.6 .85-1 1.02-.46Q.5-.3 .06-.46Z"),
        s_Hull = SKPath.ParseSvgPathData("M-1.05-.26Q.1-.14 1.25-.36Q.95 .02 .6 .06L-.75 .06Q-1 0-1.05-.26Z"),
        s_Rail = SKPath.ParseSvgPathData("M-1.05-.26Q.1-.14 1.25-.36");

    public static void Draw(SKCanvas canvas)
    {
        // Size grows with the distance below the horizon, from 21 at 7 to 66 at 40, so that lower
        // boats look nearer.
        Draw(canvas, 985, EveningView.HORIZON + 11, 30, Hex(0xF6DCC0));
        Draw(canvas, 1420, EveningView.HORIZON + 7, 21, Hex(0xE58A5E));
        Draw(canvas, 1640, EveningView.HORIZON + 40, 66, Hex(0xF8E2C2));
        Draw(canvas, 575, EveningView.HORIZON + 34, 58, Hex(0xF08A3C));
    }

    private static void Draw(SKCanvas canvas, float x, float foot, float size, Vector3 sail)
    {
        // As the paint of a layer, blur and transparency apply to the finished reflection, so
        // overlapping parts do not show through each other. The blur is set before scaling and
        // therefore follows size explicitly.
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(size * .03f, size * .05f), Color = SKColors.White.WithAlpha(120) };
        canvas.SaveLayer(soft);
        canvas.Translate(x, foot);
        // The negative height mirrors the boat about its waterline, and .8 makes the reflection
        // shorter than the boat.
        canvas.Scale(size, -size * .8f);
        DrawBoat(canvas, x, sail);
        canvas.Restore();
        canvas.Save();
        canvas.Translate(x, foot);
        canvas.Scale(size);
        DrawBoat(canvas, x, sail);
        canvas.Restore();
    }

    /// <summary>
    /// The canvas is already moved to the boat, so x serves only for the comparison with the sun.
    /// The mast comes first, because the sails must cover it, and the rail last, on top of the
    /// hull.
    /// </summary>
    private static void DrawBoat(SKCanvas canvas, float x, Vector3 sail)
    {
        bool isLitLeft = EveningView.Sun.X < x;
        using var paint = new SKPaint { IsAntialias = true, Color = EveningView.Of(Hex(0x7A4E44)) };
        canvas.DrawRect(-.045f, -2.5f, .05f, 2.3f, paint);
        Fill(canvas, s_MainSail, sail, isLitLeft);
        Fill(canvas, s_Jib, sail * .94f, isLitLeft);
        Fill(canvas, s_Hull, Hex(0x2F7F88), isLitLeft);
        using var rail = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = .07f, Color = EveningView.Of(Hex(0xFBE0B8)) };
        canvas.DrawPath(s_Rail, rail);
    }

    private static void Fill(SKCanvas canvas, SKPath shape, Vector3 colour, bool isLitLeft)
    {
        // The gradient spans the shape's own bounds, so sails and hull each run from full light to
        // full shade. Mirroring changes only the height, so the reflection is lit on the same
        // side.
        SKColor lit = EveningView.Of(Mix(colour, Hex(0xFFE8B4), .5f)), shade = EveningView.Of(Mix(colour, Hex(0x9A6A8C), .34f));
        using SKShader light = SKShader.CreateLinearGradient(new SKPoint(shape.Bounds.Left, 0), new SKPoint(shape.Bounds.Right, 0),
            isLitLeft ? [lit, shade] : [shade, lit], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(shape, paint);
    }
}
