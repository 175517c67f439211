using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>
/// A distance field of the water line, which drives the colour and foam of the sea: finely near the line in red, as far as the deep in green.
/// Blue is how open the water is to the waves. Alpha is above a half in ponds, and elsewhere the flakes into which foam breaks.
/// </summary>
internal static class ShoreTexture
{
    private const int SIZE = 768;
    private const float WEST = -60, SOUTH = -58, WIDTH = 132, CELL = WIDTH / SIZE;

    /// <summary>Metres around a place in which land breaks the waves.</summary>
    private const float SHELTER = 5;

    /// <summary>Cells of the bank that belong to a pond, so that the step between the two kinds of water lies under the ground.</summary>
    private const int BANK = 3;

    /// <summary>Leaves room for the mark of ponds.</summary>
    private const float LACE = .4f;

    /// <summary>What the texture covers, for the shader: its corner and 1 / size.</summary>
    /// <param name="scale">That of the texture.</param>
    public static Vector4 GetArea(float scale = 1) => new(WEST / scale, SOUTH / scale, scale / WIDTH, scale / WIDTH);

    /// <summary>Reads a pixel as the shader does.</summary>
    public static (float Distance, bool IsPond) Read(Texture shore, int x, int y)
    {
        ReadOnlySpan<byte> pixel = shore.Pixels.AsSpan((y * shore.Width + x) * sizeof(uint), sizeof(uint));
        return (pixel[0] < 252 ? pixel[0] / 255f * 4 - 1 : pixel[1] / 255f * 16 - 4, pixel[3] > 127);
    }

    /// <param name="greenery">Surf also runs round its rocks.</param>
    public static Texture Make(IslandData island, IslandShape shape, Greenery greenery) => Make("shore-" + island.Name, island.Source, () =>
    {
        const float FOOT = .45f;
        Spot[] rocks = [.. greenery.GrowRocks().Where(rock => IsAwash(shape.Height(rock.Place.X, rock.Place.Y) - IslandShape.WATER, rock.Radius))];
        return Measure((x, z) =>
        {
            float above = shape.Height(x, z) - IslandShape.WATER;
            foreach (Spot rock in rocks)
                above = MathF.Max(above, rock.Radius * FOOT - Vector2.Distance(rock.Place, new Vector2(x, z)));
            foreach (CoastStroke footing in island.Footings)
                above = MathF.Max(above, -footing.Distance(x, z));
            return above;
        });
    });

    /// <param name="name">Under which the texture is kept for later runs.</param>
    /// <param name="source">All that the heights depend on.</param>
    /// <param name="heightAt">The ground's height above the water at x and z.</param>
    /// <param name="scale">How many times finer than an island's it is, for land that is a miniature. Its distances grow likewise.</param>
    public static Texture Make(string name, string source, Func<float, float, float> heightAt, float scale) =>
        Make(name, $"{source}{scale}", () => Measure((x, z) => heightAt(x / scale, z / scale)));

    /// <summary>Whether a rock stands in the water and rises above it.</summary>
    private static bool IsAwash(float foot, float size) => foot < size * .3f && foot + size * .6f > .15f;

    private static Texture Make(string name, string source, Func<byte[]> measure)
    {
        var texture = new Texture(SIZE, SIZE, TextureFormat.Rgba, "Shore") { Readable = false };
        texture.SetPixels(0, 0, SIZE, SIZE, DerivedData.Get(name, source, measure));
        return texture;
    }

    private static byte[] Measure(Func<float, float, float> heightAt)
    {
        var above = new float[SIZE * SIZE];
        Parallel.For(0, SIZE, Workers.Options, j =>
        {
            for (int i = 0; i < SIZE; i++)
                above[j * SIZE + i] = heightAt(WEST + (i + .5f) * CELL, SOUTH + (j + .5f) * CELL);
        });

        float[] toLand = DistanceTo(above, 1), toWater = DistanceTo(above, -1);
        bool[] ponds = FindPonds(above);
        bool hasPonds = ponds.AsSpan().Contains(true);
        int[] open = CountOpenSea(above, ponds);
        byte[] shore = new byte[SIZE * SIZE * sizeof(uint)];
        Parallel.For(0, SIZE, Workers.Options, j =>
        {
            Span<uint> row = MemoryMarshal.Cast<byte, uint>(shore.AsSpan()).Slice(j * SIZE, SIZE);
            for (int i = 0; i < SIZE; i++)
            {
                float distance = Smoothed(toLand, toWater, i, j);
                float kind = hasPonds && IsNearPond(ponds, i, j) ? 1 : Lace(i, j);
                row[i] = new Color((distance + 1) / 4, (distance + 4) / 16, Openness(open, i, j), kind).Packed;
            }
        });
        return shore;
    }

    /// <summary>Soft flakes of several cells; threads would look like a net.</summary>
    /// <returns>From 0 to <see cref="LACE"/>, and so that its square grows evenly.</returns>
    private static float Lace(int i, int j)
    {
        const float FLAKES = CELL / 1.15f;
        return LACE * MathF.Sqrt(Maths.Smooth(.3f, .82f, Noise.Clouds(i * FLAKES, j * FLAKES, 2)));
    }

    /// <returns>For each cell, how many cells of the open sea lie between it and the first one, in both directions.</returns>
    private static int[] CountOpenSea(float[] above, bool[] ponds)
    {
        int[] count = new int[SIZE * SIZE];
        for (int at = 0; at < count.Length; at++)
        {
            int here = above[at] <= 0 && !ponds[at] ? 1 : 0;
            count[at] = here + (at % SIZE > 0 ? count[at - 1] : 0);
        }

        for (int at = SIZE; at < count.Length; at++)
            count[at] += count[at - SIZE];
        return count;
    }

    /// <returns>0 in narrow bays, 1 along straight shores and at capes.</returns>
    private static float Openness(int[] openSea, int i, int j)
    {
        const int REACH = (int)(SHELTER / CELL);
        int west = Math.Max(i - REACH, 0), east = Math.Min(i + REACH, SIZE - 1);
        int south = Math.Max(j - REACH, 0) * SIZE, north = Math.Min(j + REACH, SIZE - 1) * SIZE;
        int open = openSea[north + east] - openSea[north + west] - openSea[south + east] + openSea[south + west];
        return Maths.Smooth(.30f, .50f, open / ((east - west) * (north - south) / (float)SIZE));
    }

    /// <summary>Water that the open sea can't reach.</summary>
    private static bool[] FindPonds(float[] above)
    {
        bool[] still = [.. above.Select(height => height <= 0)];
        var reached = new Stack<int>();
        for (int i = 0; i < SIZE; i++)
        {
            Reach(i);
            Reach(SIZE * (SIZE - 1) + i);
            Reach(SIZE * i);
            Reach(SIZE * i + SIZE - 1);
        }

        while (reached.TryPop(out int at))
        {
            int column = at % SIZE;
            if (column > 0)
                Reach(at - 1);
            if (column < SIZE - 1)
                Reach(at + 1);
            if (at >= SIZE)
                Reach(at - SIZE);
            if (at < SIZE * (SIZE - 1))
                Reach(at + SIZE);
        }

        return still;

        void Reach(int at)
        {
            if (!still[at])
                return;
            still[at] = false;
            reached.Push(at);
        }
    }

    private static bool IsNearPond(bool[] ponds, int i, int j)
    {
        for (int row = Math.Max(j - BANK, 0); row <= Math.Min(j + BANK, SIZE - 1); row++)
        {
            if (ponds.AsSpan(row * SIZE + Math.Max(i - BANK, 0), Math.Min(2 * BANK + 1, SIZE - Math.Max(i - BANK, 0))).Contains(true))
                return true;
        }

        return false;
    }

    private static float Smoothed(float[] toLand, float[] toWater, int i, int j)
    {
        float sum = 0;
        for (int k = 0; k < 9; k++)
        {
            int at = Math.Clamp(j + k / 3 - 1, 1, SIZE - 2) * SIZE + Math.Clamp(i + k % 3 - 1, 1, SIZE - 2);
            sum += toLand[at] - toWater[at];
        }

        return sum / 9;
    }

    /// <summary>
    /// Distance from every cell to the nearest one above (1) or below (-1) water: exact for border cells, then propagated in two sweeps.
    /// </summary>
    private static float[] DistanceTo(float[] above, int side)
    {
        float[] distance = [.. above.Select(height => height * side > 0 ? 0 : 1e6f)];
        for (int at = SIZE + 1; at < SIZE * SIZE - SIZE - 1; at++)
        {
            if (distance[at] == 0)
                continue;
            foreach (int step in (ReadOnlySpan<int>)[-1, 1, -SIZE, SIZE])
            {
                float here = above[at] * side, there = above[at + step] * side;
                if (there > 0)
                    distance[at] = MathF.Min(distance[at], CELL * -here / (there - here + 1e-6f));
            }
        }

        Sweep(distance, SIZE + 1, SIZE * SIZE - SIZE - 1, 1);
        Sweep(distance, SIZE * SIZE - SIZE - 2, SIZE, -1);
        return distance;
    }

    private static void Sweep(float[] distance, int from, int to, int step)
    {
        for (int at = from; at != to; at += step)
        {
            float straight = MathF.Min(distance[at - step], distance[at - step * SIZE]) + CELL;
            float slanted = MathF.Min(distance[at - step * (SIZE + 1)], distance[at - step * (SIZE - 1)]) + CELL * 1.414f;
            distance[at] = MathF.Min(distance[at], MathF.Min(straight, slanted));
        }
    }
}
