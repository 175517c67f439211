/*
 * Paints a cloud texture that tiles, in two passes. Paint first fills a height map, its rows in
 * parallel, then shades each pixel from its own height and those of two neighbours, so the second
 * pass can start only when the first is complete. Height adds up the layers of puffs, and wrapped
 * indices in both passes keep opposite edges matching.
 */
using System.Runtime.InteropServices;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>A layer of cloud as seen from above, which repeats without a seam. Alpha is the height of its round tops.</summary>
internal static class MistTexture
{
    private const int SIZE = 512;

    /// <summary>Puffs along each side, from the large ones to those on top of them.</summary>
    private static readonly (int Count, float Height)[] s_Layers = [(3, .8f), (7, .34f), (15, .08f)];

    private static readonly Vector3 s_Shade = ModelMaths.Hex(0x93A9CB), s_Bright = ModelMaths.Hex(0xFAFCFF);
    private static readonly Vector3 s_ToSun = new(-.62f, .3f, .72f);

    public static Texture Make()
    {
        var texture = new Texture(SIZE, SIZE, TextureFormat.Rgba, "Mist") { Readable = false, Wrap = TextureWrap.Repeat };
        texture.SetPixels(0, 0, SIZE, SIZE, DerivedData.Get("mist", "", Paint));
        return texture;
    }

    private static byte[] Paint()
    {
        var heights = new float[SIZE * SIZE];
        Parallel.For(0, SIZE, Workers.Options, row =>
        {
            for (int column = 0; column < SIZE; column++)
                heights[row * SIZE + column] = Height(new Vector2(column, row) / SIZE);
        });

        byte[] bytes = new byte[SIZE * SIZE * sizeof(uint)];
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan());
        // Both neighbours wrap round: pixel 511 ends row 0, so its east is pixel 0, and the last
        // row takes row 0 as its north.
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = PaintPoint(heights[i], heights[i / SIZE * SIZE + (i + 1) % SIZE], heights[(i + SIZE) % heights.Length]).Packed;
        return bytes;
    }

    private static Color PaintPoint(float here, float east, float north)
    {
        const float STEEPNESS = .12f;
        var normal = Vector3.Normalize(new Vector3((here - east) * SIZE * STEEPNESS, (here - north) * SIZE * STEEPNESS, 1));
        float light = Maths.Smooth(.25f, 1, Vector3.Dot(normal, s_ToSun)) * (.5f + .5f * Maths.Smooth(.3f, 1.1f, here));
        Vector3 color = Vector3.Lerp(s_Shade, s_Bright, light);
        // Heights up to .55 are fully transparent and those from 1.35 fully opaque.
        return new Color(color.X, color.Y, color.Z, Maths.Clamp01((here - .55f) / .8f));
    }

    private static float Height(Vector2 place) => s_Layers.Sum(layer => PuffsAt(place * layer.Count, layer.Count) * layer.Height);

    /// <summary>The height of a grid of puffs that repeats and whose puffs melt into each other.</summary>
    private static float PuffsAt(Vector2 place, int count)
    {
        const float HARDNESS = 6;
        int column = (int)place.X, row = (int)place.Y;
        float sum = 1;
        for (int i = 0; i < 25; i++)
        {
            // The wrapped cell picks the offset and radius while x and y place the puff, so with
            // count 3, column -1 shows a copy of column 2 just beyond the edge.
            int x = column + i % 5 - 2, y = row + i / 5 - 2, wrappedX = (x + count) % count, wrappedY = (y + count) % count;
            var center = new Vector2(x + ModelMaths.Chance(wrappedX, wrappedY + count), y + ModelMaths.Chance(wrappedX + count, wrappedY));
            float radius = .55f + .75f * ModelMaths.Chance(wrappedX + 7, wrappedY);
            float inside = 1 - Vector2.DistanceSquared(place, center) / (radius * radius);
            // A negative base would make Pow return NaN, which would spoil the whole sum.
            if (inside > 0)
                sum += MathF.Exp(MathF.Pow(inside, .75f) * radius * HARDNESS) - 1;
        }

        // A smooth maximum: one puff alone gives its own height, two equal ones of .8 melt to
        // about .91, and no puff gives log 1 = 0.
        return MathF.Log(sum) / HARDNESS;
    }
}
