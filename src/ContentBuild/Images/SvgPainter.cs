/*
 * Rasterizes drawings with Svg.Skia. Paint takes the bitmap's size from the drawing's own bounds,
 * while PaintIcon fills a square of the requested size and expects a drawing on the icon grid.
 * Both load through Read, which reports unusable text as a ContentException that names the
 * drawing. The caller has to dispose the returned bitmap.
 */
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Ironvale.ContentBuild.Images;

/// <summary>Rasterizes SVG text.</summary>
internal static class SvgPainter
{
    /// <summary>The width of the icons' outline, on their 64-unit grid.</summary>
    private const float OUTLINE = 3.2f, GRID = 64;

    /// <summary>
    /// Copies of the silhouette, 11.25 degrees apart. At a radius of 3.2 they are about .63 units
    /// from each other, close enough to look like an even line.
    /// </summary>
    private const int DIRECTIONS = 32;

    private static readonly SKColor s_Outline = new(0x0A, 0x16, 0x22);

    /// <param name="path">The drawing's path, for error messages.</param>
    public static SKBitmap Paint(string path, string svg, float scale)
    {
        using SKSvg drawing = Read(path, svg);
        SKRect bounds = drawing.Picture!.CullRect;
        // Rounds up so that a fraction of a pixel isn't cut off: 10.3 units at scale 2 need 21
        // pixels.
        var bitmap = new SKBitmap((int)MathF.Ceiling(bounds.Width * scale), (int)MathF.Ceiling(bounds.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    /// <summary>Renders an icon at one size, with a dark outline around its silhouette.</summary>
    public static SKBitmap PaintIcon(string path, string svg, int size)
    {
        using SKSvg drawing = Read(path, svg);
        var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        // From here on, lengths are in grid units: at 32 pixels the scale is .5 and the outline
        // 1.6 pixels wide.
        canvas.Scale(size / GRID);
        // SrcIn replaces the colours but keeps the drawing's alpha, so the outline has the same
        // soft edges.
        using var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(s_Outline, SKBlendMode.SrcIn) };
        for (int i = 0; i < DIRECTIONS; i++)
        {
            (float y, float x) = MathF.SinCos(i * MathF.Tau / DIRECTIONS);
            canvas.Save();
            canvas.Translate(x * OUTLINE, y * OUTLINE);
            canvas.DrawPicture(drawing.Picture, dark);
            canvas.Restore();
        }

        // Comes last, to cover the middle of the dark copies.
        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    private static SKSvg Read(string path, string svg)
    {
        string source = $"{UiSpriteSource.FOLDER}/{Path.GetFileName(Path.GetDirectoryName(path))}/{Path.GetFileName(path)}";
        if (svg.Length == 0)
            throw new ContentException(source, 1, "This drawing is empty");
        var drawing = new SKSvg();
        try
        {
            if (drawing.FromSvg(svg) != null)
                return drawing;
        }
        catch (XmlException error)
        {
            throw new ContentException(source, Math.Max(1, error.LineNumber), $"Invalid SVG: {error.Message}");
        }

        throw new ContentException(source, 1, "Invalid SVG");
    }
}
