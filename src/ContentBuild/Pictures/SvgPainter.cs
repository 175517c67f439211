/*
 * Draws SVG texts into new bitmaps, which the caller owns. Paint takes the size from the drawing's
 * own bounds, while PaintIcon fills a square of a given size and adds an outline. Both parse
 * through Read, which either returns a drawing with a picture or throws InvalidDataException.
 */
using SkiaSharp;
using Svg.Skia;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>Turns SVG texts into pixels.</summary>
internal static class SvgPainter
{
    /// <summary>Colour and width of the line round icons, on their grid of 64.</summary>
    private const float OUTLINE = 3.2f, GRID = 64;

    private const int DIRECTIONS = 32;

    private static readonly SKColor s_Outline = new(0x0A, 0x16, 0x22);

    public static SKBitmap Paint(string svg, float scale)
    {
        using SKSvg drawing = Read(svg);
        SKRect bounds = drawing.Picture!.CullRect;
        // Rounded up so that a part of a pixel isn't cut off: 10.2 units at a scale of 2 need 21
        // pixels.
        var bitmap = new SKBitmap((int)MathF.Ceiling(bounds.Width * scale), (int)MathF.Ceiling(bounds.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    /// <summary>An icon with the dark line round its whole figure, drawn for one size.</summary>
    public static SKBitmap PaintIcon(string svg, int size)
    {
        using SKSvg drawing = Read(svg);
        var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(size / GRID);
        // SrcIn replaces every colour by the outline's but keeps the drawing's alpha, which gives
        // a dark silhouette.
        using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(s_Outline, SKBlendMode.SrcIn) };
        // Silhouettes shifted all round a circle add up to the line; the icon itself must come
        // last to cover their middle.
        for (int i = 0; i < DIRECTIONS; i++)
        {
            (float y, float x) = MathF.SinCos(i * MathF.Tau / DIRECTIONS);
            canvas.Save();
            canvas.Translate(x * OUTLINE, y * OUTLINE);
            canvas.DrawPicture(drawing.Picture, dark);
            canvas.Restore();
        }

        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    /// <summary>
    /// FromSvg can fail by throwing or by returning null; callers get the same type of exception
    /// for both.
    /// </summary>
    private static SKSvg Read(string svg)
    {
        var drawing = new SKSvg();
        try
        {
            if (drawing.FromSvg(svg) != null)
                return drawing;
        }
        catch (Exception fault)
        {
            throw new InvalidDataException($"This is no SVG drawing: {fault.Message}", fault);
        }

        throw new InvalidDataException("This is no SVG drawing");
    }
}
