/*
 * Collects orders through Add; Finish then paints them in parallel, arranges the pictures, copies
 * them into one pixel array and writes it with the index of regions. Arrange has to run before
 * Copy and Entry, since it sets the places that both read. An order may give several sizes: the
 * first becomes the sprite's entry, and the others are listed in it as smaller versions. Finish
 * disposes the pictures when they are copied.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Ironvale.ContentBuild.Images;

/// <summary>Packs images into one texture in rows, tallest first, and records their regions.</summary>
internal sealed class SheetPainter(float scale, params string[] skins)
{
    /// <summary>
    /// Copy writes one pixel past each edge, so a gap of 3 leaves one untouched pixel between
    /// neighbours and keeps the bleeding inside the sheet.
    /// </summary>
    private const int WIDTH = 2048, GAP = 3;

    private readonly List<Order> m_Orders = [];
    /// <summary>
    /// Empty until Finish has painted; Arrange and Entry read it.
    /// </summary>
    private Part[] m_Parts = [];

    private sealed record Order(string Name, Func<SKBitmap[]> Paint, int[]? Border);

    private sealed record Part(string Name, SKBitmap Picture, int[]? Border, int Version)
    {
        public SKPointI Place { get; set; }
    }

    /// <param name="name">The sprite's name.</param>
    /// <param name="paint">Returns the image in several sizes, largest first; runs on any thread.</param>
    /// <param name="border">Left, bottom, right, top, in canvas units.</param>
    public void Add(string name, Func<SKBitmap[]> paint, int[]? border = null) => m_Orders.Add(new Order(name, paint, border));

    /// <returns>The file of a <see cref="SpriteSheet"/>.</returns>
    public byte[] Finish()
    {
        // Each order writes only its own slot, so the threads need no lock and the parts stay in
        // the order of adding.
        var painted = new Part[m_Orders.Count][];
        Parallel.For(0, painted.Length, i => painted[i] = Paint(m_Orders[i]));
        m_Parts = [.. painted.SelectMany(parts => parts)];
        int height = Arrange();
        int[] sheet = new int[WIDTH * height];
        var places = new Dictionary<string, SpriteSheet.Place>();
        foreach (Part part in m_Parts)
        {
            Copy(part.Picture, sheet, part.Place);
            // Version 0 comes first among the parts of its order, so the smaller pictures aren't
            // disposed yet when Entry reads their sizes. A name that was added twice makes the
            // dictionary throw here.
            if (part.Version == 0)
                places.Add(part.Name, Entry(part));
            part.Picture.Dispose();
        }

        // Puts the bottom row first in the pixel data, while the places in the index still count y
        // from the top.
        int[] fromBelow = [.. sheet.Chunk(WIDTH).Reverse().SelectMany(static row => row)];
        return SpriteSheet.Write(new SpriteSheet.Index(WIDTH, height, scale, skins, places), MemoryMarshal.AsBytes<int>(fromBelow));
    }

    private static Part[] Paint(Order order)
    {
        try
        {
            // The position in the returned array becomes the version, which is why painters return
            // the largest size first.
            return [.. order.Paint().Select((image, i) => new Part(order.Name, image, order.Border, i))];
        }
        catch (InvalidDataException error)
        {
            // Parallel.For passes exceptions on inside an AggregateException, so the message
            // itself has to tell which sprite failed.
            throw new InvalidDataException($"{order.Name} can't be drawn. {error.Message}", error);
        }
    }

    private SpriteSheet.Place Entry(Part part)
    {
        int[][] smaller = [.. m_Parts.Where(other => other.Name == part.Name && other.Version > 0).OrderBy(other => other.Version).Select(Place)];
        // From canvas units to pixels, dropping fractions: at scale 2, an edge of 12 becomes 24.
        int[]? border = part.Border?.Select(edge => (int)(edge * scale)).ToArray();
        return new SpriteSheet.Place(Place(part), border, smaller.Length > 0 ? smaller : null);
    }

    private static int[] Place(Part part) => [part.Place.X, part.Place.Y, part.Picture.Width, part.Picture.Height];

    private int Arrange()
    {
        // The place after the last image of each row. Every row is high enough for the images that follow.
        var rows = new List<SKPointI>();
        int height = GAP;
        // Ties are broken by name, so sprites of equal height get the same places in whatever
        // order they were added.
        foreach (Part part in m_Parts.OrderByDescending(part => part.Picture.Height).ThenBy(part => part.Name, StringComparer.Ordinal))
        {
            // Takes the first row with room, which may be an earlier one. A picture may be at most
            // 2042 wide: 2048 less a gap on both sides.
            int row = rows.FindIndex(end => end.X + part.Picture.Width + GAP <= WIDTH);
            if (row < 0)
            {
                row = rows.Count;
                rows.Add(new SKPointI(GAP, height));
                height += part.Picture.Height + GAP;
            }

            part.Place = rows[row];
            rows[row] += new SKSizeI(part.Picture.Width + GAP, 0);
        }

        return height;
    }

    /// <summary>
    /// Bleeds colours into transparent pixels and one pixel past the edge, so that filtered edges neither darken nor mix with their
    /// neighbours.
    /// </summary>
    private static void Copy(SKBitmap image, int[] to, SKPointI place)
    {
        SKColor[] from = image.Pixels;
        int width = image.Width, height = image.Height;
        for (int y = -1; y <= height; y++)
        {
            for (int x = -1; x <= width; x++)
            {
                // Outside the image this picks the nearest edge pixel, so (-1, -1) repeats (0, 0).
                int nearX = Math.Clamp(x, 0, width - 1), nearY = Math.Clamp(y, 0, height - 1);
                SKColor color = from[nearY * width + nearX];
                to[(place.Y + y) * WIDTH + place.X + x] = Pack(color.Alpha > 0 ? color : Neighbour(from, width, nearX, nearY));
            }
        }
    }

    /// <summary>
    /// Red is in the lowest byte, so in little-endian memory the bytes run red, green, blue, alpha.
    /// Opaque red is 0xFF0000FF.
    /// </summary>
    private static int Pack(SKColor color) => color.Red | color.Green << 8 | color.Blue << 16 | color.Alpha << 24;

    /// <summary>
    /// Searches the 3 by 3 pixels around (x, y) row by row: i = 0 is the upper left one, i = 5 the
    /// right one. The first visible one lends its colour with alpha 0, so the pixel stays invisible
    /// but filtering blends towards that colour.
    /// </summary>
    private static SKColor Neighbour(SKColor[] image, int width, int x, int y)
    {
        for (int i = 0; i < 9; i++)
        {
            int nearX = x + i % 3 - 1, nearY = y + i / 3 - 1;
            if (nearX >= 0 && nearY >= 0 && nearX < width && nearY < image.Length / width && image[nearY * width + nearX] is { Alpha: > 0 } color)
                return color.WithAlpha(0);
        }

        return SKColors.Transparent;
    }
}
