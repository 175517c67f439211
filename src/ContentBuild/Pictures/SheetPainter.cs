/*
 * Collects bitmaps through Add and turns them into one sheet in Finish. Arrange first gives each
 * part its place, then Copy draws it there and Entry writes down its rectangle together with those
 * of its smaller versions. The painter disposes of the bitmaps it was given, so Finish can run
 * only once.
 */
using SkiaSharp;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>Packs pictures into one texture, in rows, highest first, and remembers where each lies.</summary>
internal sealed class SheetPainter(float scale, params string[] skins)
{
    /// <summary>
    /// Copy writes one pixel beyond each edge, so two neighbours use two pixels of the gap and one
    /// stays clear between them.
    /// </summary>
    private const int WIDTH = 2048, GAP = 3;

    private readonly List<Part> m_Parts = [];

    private sealed record Part(string Name, SKBitmap Picture, int[]? Border, int Version)
    {
        /// <summary>
        /// Set by Arrange; Copy and Entry must not read it earlier.
        /// </summary>
        public SKPointI Place { get; set; }
    }

    /// <param name="name">The sprite's.</param>
    /// <param name="pictures">The same one in several sizes, largest first.</param>
    /// <param name="border">Left, bottom, right, top, in canvas units.</param>
    public void Add(string name, SKBitmap[] pictures, int[]? border = null)
    {
        // The index becomes the version: 0 is the largest picture and gets the entry, higher ones
        // are listed in it as smaller.
        for (int i = 0; i < pictures.Length; i++)
            m_Parts.Add(new Part(name, pictures[i], border, i));
    }

    /// <returns>The file of a <see cref="SpriteSheet"/>.</returns>
    public byte[] Finish()
    {
        int height = Arrange();
        // Unpremultiplied, because premultiplied pixels would lose the colours that Copy stores
        // under an alpha of 0.
        using var bitmap = new SKBitmap(new SKImageInfo(WIDTH, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var places = new Dictionary<string, SpriteSheet.Place>();
        foreach (Part part in m_Parts)
        {
            Copy(part.Picture, bitmap, part.Place);
            // Entry still reads the sizes of the smaller versions. Add put them behind this one,
            // so they aren't disposed of yet. A second sprite of the same name makes the
            // dictionary throw.
            if (part.Version == 0)
                places.Add(part.Name, Entry(part));
            part.Picture.Dispose();
        }

        using SKData data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return SpriteSheet.Write(new SpriteSheet.Index(scale, skins, places), data.ToArray());
    }

    private SpriteSheet.Place Entry(Part part)
    {
        int[][] smaller = [.. m_Parts.Where(other => other.Name == part.Name && other.Version > 0).OrderBy(other => other.Version).Select(Place)];
        // Canvas units become pixels, with fractions cut off: an edge of 5 at a scale of 1.5 gives
        // 7.
        int[]? border = part.Border?.Select(edge => (int)(edge * scale)).ToArray();
        return new SpriteSheet.Place(Place(part), border, smaller.Length > 0 ? smaller : null);
    }

    private static int[] Place(Part part) => [part.Place.X, part.Place.Y, part.Picture.Width, part.Picture.Height];

    /// <summary>
    /// Returns the height that the sheet needs. Three pictures of 1000 by 100 start at x 3 and
    /// 1006, and the third, which would pass 2048, at x 3 and y 106. A row fits pictures up to 2042
    /// wide.
    /// </summary>
    private int Arrange()
    {
        int x = GAP, y = GAP, row = 0;
        foreach (Part part in m_Parts.OrderByDescending(part => part.Picture.Height).ThenBy(part => part.Name, StringComparer.Ordinal))
        {
            if (x + part.Picture.Width + GAP > WIDTH)
                (x, y, row) = (GAP, y + row + GAP, 0);
            part.Place = new SKPointI(x, y);
            x += part.Picture.Width + GAP;
            row = Math.Max(row, part.Picture.Height);
        }

        return y + row + GAP;
    }

    /// <summary>
    /// Colours go on where a picture is clear and one pixel beyond its edge, so that smoothed edges neither darken nor mix
    /// with their neighbours.
    /// </summary>
    private static void Copy(SKBitmap from, SKBitmap to, SKPointI place)
    {
        for (int y = -1; y <= from.Height; y++)
        {
            for (int x = -1; x <= from.Width; x++)
            {
                int nearX = Math.Clamp(x, 0, from.Width - 1), nearY = Math.Clamp(y, 0, from.Height - 1);
                SKColor color = from.GetPixel(nearX, nearY);
                // Beyond the edge, the nearest pixel of the picture is repeated, with its alpha.
                to.SetPixel(place.X + x, place.Y + y, color.Alpha > 0 ? color : Neighbour(from, nearX, nearY));
            }
        }
    }

    /// <summary>
    /// Searches the three by three pixels around the place, row by row, and takes the first that
    /// isn't clear: i = 5 is the one to the right. The result keeps that colour but stays
    /// invisible.
    /// </summary>
    private static SKColor Neighbour(SKBitmap picture, int x, int y)
    {
        for (int i = 0; i < 9; i++)
        {
            int nearX = x + i % 3 - 1, nearY = y + i / 3 - 1;
            if (nearX >= 0 && nearY >= 0 && nearX < picture.Width && nearY < picture.Height && picture.GetPixel(nearX, nearY) is { Alpha: > 0 } color)
                return color.WithAlpha(0);
        }

        return SKColors.Transparent;
    }
}
