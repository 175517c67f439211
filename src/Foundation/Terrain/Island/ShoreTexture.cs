using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>
/// A distance field of the water line, which drives the colour and foam of the sea. Around ponds, which have no surf, it is raised by
/// <see cref="POND"/>.
/// </summary>
internal static class ShoreTexture
{
    private const int SIZE = 768;
    private const float WEST = -60, SOUTH = -58, WIDTH = 132, CELL = WIDTH / SIZE;
    private const float POND = 2;

    /// <summary>Cells of the bank that belong to a pond, so that the step between the two kinds of water lies under the ground.</summary>
    private const int BANK = 3;

    /// <summary>What the texture covers, for the shader: its corner and 1 / size.</summary>
    public static Vector4 Area { get; } = new(WEST, SOUTH, 1 / WIDTH, 1 / WIDTH);

    public static Texture Make(IslandData island, IslandShape shape) =>
        Make("shore-" + island.Name, island.Source, (x, z) => shape.Height(x, z) - IslandShape.WATER);

    /// <param name="name">Under which the texture is kept for later runs.</param>
    /// <param name="source">All that the heights depend on.</param>
    /// <param name="heightAt">The ground's height above the water at x and z.</param>
    public static Texture Make(string name, string source, Func<float, float, float> heightAt)
    {
        var texture = new Texture(SIZE, SIZE, TextureFormat.Float, "Shore") { Readable = false };
        texture.SetPixels(0, 0, SIZE, SIZE, DerivedData.Get(name, source, () => Measure(heightAt)));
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
        byte[] shore = new byte[SIZE * SIZE * sizeof(float)];
        Parallel.For(0, SIZE, Workers.Options, j =>
        {
            Span<float> row = MemoryMarshal.Cast<byte, float>(shore.AsSpan()).Slice(j * SIZE, SIZE);
            for (int i = 0; i < SIZE; i++)
                row[i] = .25f + Math.Clamp(Smoothed(toLand, toWater, i, j), -4, 12) / 16 + (hasPonds && IsNearPond(ponds, i, j) ? POND : 0);
        });
        return shore;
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
