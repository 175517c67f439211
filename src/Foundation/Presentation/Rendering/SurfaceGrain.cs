using System.Runtime.InteropServices;

namespace Ironvale.Game;

/// <summary>
/// The tiling texture of what buildings are made of, four metres wide. Red is the light on wood, green that on paint and plaster, blue that on metal
/// plates, all around a half.
/// </summary>
public static class SurfaceGrain
{
    private const int SIZE = 128;

    /// <summary>Rows of plates, each of half as many plates.</summary>
    private const int PLATE_ROWS = 8;

    public static Texture Texture { get; } = Make();

    private static Texture Make()
    {
        var texture = new Texture(SIZE, SIZE, name: "Surface grain") { Wrap = TextureWrap.Repeat, Filter = TextureFilter.Linear };
        byte[] bytes = new byte[SIZE * SIZE * sizeof(uint)];
        Parallel.For(0, SIZE, y =>
        {
            Span<uint> row = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan())[(y * SIZE)..];
            for (int x = 0; x < SIZE; x++)
                row[x] = new Color(Wood(x, y), Paint(x, y), Plate(x, y)).Packed;
        });
        texture.SetPixels(0, 0, SIZE, SIZE, bytes);
        return texture;
    }

    /// <summary>Fibres along y, and a few splits.</summary>
    private static float Wood(int x, int y)
    {
        float fibres = Noise(x, y, 64, 4, 1) * .5f + Noise(x, y, 128, 8, 2) * .3f + Noise(x, y, 12, 6, 3) * .2f;
        float split = Maths.Smooth(.74f, .80f, Noise(x, y, 48, 5, 4));
        return .5f + (fibres - .5f) * .75f - split * .16f;
    }

    /// <summary>Broad brush strokes, and chips where an older coat appears.</summary>
    private static float Paint(int x, int y)
    {
        float strokes = Noise(x + y / 2, y, 8, 32, 11) * .5f + Noise(x + y / 2, y, 16, 64, 12) * .2f + Noise(x, y, 5, 5, 13) * .3f;
        float flaked = Noise(x, y, 14, 14, 14) * .6f + Noise(x, y, 40, 40, 15) * .4f;
        return .5f + (strokes - .5f) * .6f - Maths.Smooth(.70f, .72f, flaked) * .17f + Maths.Smooth(.68f, .70f, flaked) * .05f;
    }

    /// <summary>Staggered plates of slightly different tones, with a lit lower edge at each seam, and runs below the seams.</summary>
    private static float Plate(int x, int y)
    {
        const int HIGH = SIZE / PLATE_ROWS, WIDE = 2 * HIGH;
        int row = y / HIGH, along = (x + row % 2 * HIGH) % SIZE, column = along / WIDE, fromLeft = along % WIDE, fromBelow = y % HIGH;
        float tone = (ModelMaths.Chance(column + 5, row) - .5f) * .12f;
        float seam = fromBelow == HIGH - 1 || fromLeft == 0 ? -.24f : fromBelow == HIGH - 2 || fromLeft == 1 ? .12f : 0;
        float runs = Maths.Smooth(.55f, .8f, Noise(x, y, 64, 3, 21)) * fromBelow / HIGH * -.14f;
        return .5f + tone + seam + runs + (Noise(x, y, 10, 10, 22) - .5f) * .22f;
    }

    /// <summary>Soft blots from 0 to 1, so many in each direction.</summary>
    private static float Noise(int px, int py, int across, int up, int seed)
    {
        float x = px * (float)across / SIZE, y = py * (float)up / SIZE;
        int ix = (int)x, iy = (int)y;
        float fx = Maths.Smooth(0, 1, x - ix), fy = Maths.Smooth(0, 1, y - iy);
        float At(int i, int j) => ModelMaths.Chance(i % across + seed * 131, j % up);
        return float.Lerp(float.Lerp(At(ix, iy), At(ix + 1, iy), fx), float.Lerp(At(ix, iy + 1), At(ix + 1, iy + 1), fx), fy);
    }
}
