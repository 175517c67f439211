using System.Runtime.InteropServices;

namespace Ironvale.Game;

/// <summary>
/// The tiling texture of what buildings are made of, four metres wide. Red is the light on wood, green that on painted walls, blue that on metal
/// plates, and alpha that on roofs, all around a half.
/// </summary>
public static class SurfaceGrain
{
    private const int SIZE = 256;

    /// <summary>Metres: the texture, and the lines between the pieces of a wall or roof.</summary>
    private const float WIDTH = 4, LINE = .032f;

    public static Texture Texture { get; } = Make();

    private static Texture Make()
    {
        var texture = new Texture(SIZE, SIZE, name: "Surface grain") { Wrap = TextureWrap.Repeat, Filter = TextureFilter.Linear };
        byte[] bytes = new byte[SIZE * SIZE * sizeof(uint)];
        Parallel.For(0, SIZE, y =>
        {
            Span<uint> row = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan())[(y * SIZE)..];
            for (int x = 0; x < SIZE; x++)
                row[x] = new Color(Wood(x, y), Block(x, y), Plate(x, y), Tile(x, y)).Packed;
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

    /// <summary>Even courses of large blocks with thin joints, some of them a little darker.</summary>
    private static float Block(int x, int y)
    {
        (float tone, float fromLeft, float fromBelow) = Lay(x, y, rows: 12, columns: 6);
        float joint = MathF.Min(fromLeft, fromBelow) < LINE ? -.05f : 0;
        return .5f + joint + (tone - .5f) * .04f - (tone > .88f ? .035f : 0);
    }

    /// <summary>Staggered plates of slightly different tones, with a lit lower edge at each seam.</summary>
    private static float Plate(int x, int y)
    {
        (float tone, float fromLeft, float fromBelow) = Lay(x, y, rows: 8, columns: 4);
        float edge = MathF.Min(fromLeft, fromBelow);
        return .5f + (tone - .5f) * .1f + (edge < LINE ? -.2f : edge < 2 * LINE ? .1f : 0);
    }

    /// <summary>Rows of tiles, each with a lit lower edge that shades the next row.</summary>
    private static float Tile(int x, int y)
    {
        (float tone, float fromLeft, float fromBelow) = Lay(x, y, rows: 14, columns: 12);
        float high = WIDTH / 14, edge = fromBelow < LINE ? .07f : fromBelow > high - LINE ? -.13f : fromLeft < LINE ? -.07f : 0;
        return .5f + (tone - .5f) * .07f + edge;
    }

    /// <summary>Returns the tone of the piece at a place, from 0 to 1, and the metres to its left and lower edges. Every second row is shifted.</summary>
    private static (float Tone, float FromLeft, float FromBelow) Lay(int x, int y, int rows, int columns)
    {
        float up = (y + .5f) / SIZE * rows, along = (x + .5f) / SIZE * columns + (int)up % 2 * .5f;
        return (ModelMaths.Chance((int)along % columns + 5, (int)up), (along - (int)along) * WIDTH / columns, (up - (int)up) * WIDTH / rows);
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
