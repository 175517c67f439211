/*
 * Computes the pixels of a square texture whose edges match, so that it can repeat. Make hands
 * Paint to DerivedData as the source of the bytes and uploads the result. Paint fills a height
 * field first and then derives slopes and veins from it and from VeinDistance. Random values are
 * looked up by wrapped cell numbers, which is what makes opposite edges meet.
 */
using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>A tiling wave texture: slope in red and green, height in blue, a vein pattern in alpha.</summary>
internal static class WaveTexture
{
    private const int SIZE = 256;
    private const int VEINS = 9;

    public static Texture Make()
    {
        var texture = new Texture(SIZE, SIZE, TextureFormat.Rgba, "Waves") { Wrap = TextureWrap.Repeat, Readable = false };
        texture.SetPixels(0, 0, SIZE, SIZE, DerivedData.Get("waves", "", Paint));
        return texture;
    }

    private static byte[] Paint()
    {
        var height = new float[SIZE, SIZE];
        // Each worker writes only its own row. Slopes need the rows on both sides, so they wait
        // until this loop has ended.
        Parallel.For(0, SIZE, Workers.Options, y =>
        {
            for (int x = 0; x < SIZE; x++)
                height[x, y] = Wave(x, y, 8, 1) * .5f + Wave(x, y, 16, 50) * .3f + Wave(x, y, 32, 90) * .2f;
        });
        byte[] bytes = new byte[SIZE * SIZE * sizeof(uint)];
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan());
        for (int y = 0; y < SIZE; y++)
        {
            for (int x = 0; x < SIZE; x++)
            {
                // Adding SIZE - 1 instead of subtracting 1 keeps the index positive: column 0
                // reads column 255.
                float slopeX = (height[(x + 1) % SIZE, y] - height[(x + SIZE - 1) % SIZE, y]) * 7;
                float slopeY = (height[x, (y + 1) % SIZE] - height[x, (y + SIZE - 1) % SIZE]) * 7;
                float vein = 1 - Maths.Smooth(0, .34f, VeinDistance(x * (float)VEINS / SIZE, y * (float)VEINS / SIZE));
                pixels[y * SIZE + x] = new Color(.5f + slopeX * .5f, .5f + slopeY * .5f, height[x, y], vein).Packed;
            }
        }

        return bytes;
    }

    private static float Wave(int px, int py, int period, int seed)
    {
        float x = px * (float)period / SIZE, y = py * (float)period / SIZE;
        int ix = (int)x, iy = (int)y;
        float fx = Maths.Smooth(0, 1, x - ix), fy = Maths.Smooth(0, 1, y - iy);
        // With a period of 8, the last cell blends towards corner 8 % 8 = 0, the first one.
        float At(int i, int j) => ModelMaths.Chance(i % period + seed, j % period);
        return float.Lerp(float.Lerp(At(ix, iy), At(ix + 1, iy), fx), float.Lerp(At(ix, iy + 1), At(ix + 1, iy + 1), fx), fy);
    }

    /// <summary>Cellular noise: the distance to the second nearest point minus the distance to the nearest.</summary>
    public static float VeinDistance(float u, float v)
    {
        // Any point in the nine cells is nearer than 9, so both values get replaced.
        float first = 9, second = 9;
        for (int k = 0; k < 9; k++)
        {
            // Distances use the plain cell and random numbers the wrapped one, so cell -1 repeats
            // the points of cell 8. Expects u and v from 0 to VEINS.
            int cx = (int)u + k % 3 - 1, cy = (int)v + k / 3 - 1, wx = (cx + VEINS) % VEINS, wy = (cy + VEINS) % VEINS;
            var point = new Vector2(cx + .1f + .8f * ModelMaths.Chance(wx + 7, wy), cy + .1f + .8f * ModelMaths.Chance(wx, wy + 31));
            float distance = Vector2.Distance(new Vector2(u, v), point);
            (first, second) = distance < first ? (distance, first) : (first, MathF.Min(second, distance));
        }

        return second - first;
    }
}
