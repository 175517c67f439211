/*
 * Draws the images of four asset sources on one PNG, for comparing them side by side. Save keeps
 * the files whose name contains the text, makes and decodes them in parallel, and places them in a
 * grid of eight columns. AsOrdered keeps the cells in the order of the sources, although decoding
 * may finish in any order. Without a match it throws before it writes to the path.
 */
using Ironvale.ContentBuild.Packing;
using SkiaSharp;

namespace Ironvale.ContentBuild.Images;

/// <summary>Renders the images of many cards and goods side by side, in the same scale and on a common floor.</summary>
internal static class PortraitSheet
{
    private const int COLUMNS = 8, WIDTH = 300, HEIGHT = 360;

    private const float SCALE = .8f;

    private static readonly IAssetSource[] s_Sources = [new CardPortraits(), new CratePortraits(), new PackPortraits(), new ItemPortraits()];

    /// <param name="text">What the names of the images contain.</param>
    public static void Save(string content, string text, string path)
    {
        string work = Path.Combine(Path.GetTempPath(), "ironvale-portraits");
        Directory.CreateDirectory(work);
        SKBitmap[] images =
        [
            .. s_Sources.SelectMany(source => source.Find(content, work)).Where(file => file.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                .AsParallel().AsOrdered().Select(static file => SKBitmap.Decode(file.Make())),
        ];
        if (images.Length == 0)
            throw new ArgumentException($"No image's name contains \"{text}\"");

        // Rounds up: 8 images give 15 / 8 = 1 row, 9 give 16 / 8 = 2.
        int rows = (images.Length + COLUMNS - 1) / COLUMNS;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Math.Min(images.Length, COLUMNS) * WIDTH, rows * HEIGHT));
        surface.Canvas.Clear(new SKColor(0x9A, 0x8A, 0x68));
        for (int i = 0; i < images.Length; i++)
        {
            float width = images[i].Width * SCALE, height = images[i].Height * SCALE;
            // Centres the image in its column and stands it on the cell's lower edge: index 9 is
            // in column 1 of row 1, so its middle is at x = 450 and its floor at y = 720.
            SKRect place = SKRect.Create((i % COLUMNS + .5f) * WIDTH - width / 2, (i / COLUMNS + 1) * HEIGHT - height, width, height);
            surface.Canvas.DrawImage(SKImage.FromBitmap(images[i]), place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }

        using SKData data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
    }
}
