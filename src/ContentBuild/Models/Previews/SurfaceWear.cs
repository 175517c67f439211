using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>
/// Finds where a picture shows edges that are worn bright, and nooks that are dark from dirt and from what stands around them, as painters of figures do
/// it by hand.
/// </summary>
/// <param name="depth">The distance of each pixel from the camera, in metres.</param>
/// <param name="normals">In the space of the camera; zero where nothing wears.</param>
/// <param name="pixel">The size of a pixel in metres.</param>
internal sealed class SurfaceWear(int width, int height, float[] depth, Vector3[] normals, float pixel)
{
    /// <summary>Samples around each pixel, and the share of the picture that their circles are wide.</summary>
    private const int SAMPLES = 20;

    private const float REACH = .05f;

    /// <summary>How dark nooks become, and how much light edges gain or lose.</summary>
    private const float NOOKS = 2.4f, DARKEST_NOOK = .3f, EDGES = .7f, BRIGHTEST = .9f, DARKEST = .5f;

    /// <summary>What rises less than this above a surface doesn't cover it, or round things would be dark.</summary>
    private const float LEVEL = .12f;

    /// <summary>Degrees between two samples, by which they never line up.</summary>
    private const float GOLDEN_ANGLE = 137.5f;

    /// <summary>Something else begins where the depth changes by more pixels for each one aside.</summary>
    private const float STEEPEST = 6;

    private readonly int m_Step = Math.Max(1, width / 400);

    /// <summary>Returns the factor of the light there.</summary>
    public float GetLight(int index)
    {
        Vector3 normal = normals[index];
        if (normal == Vector3.Zero)
            return 1;
        float bend = GetNormal(index, m_Step, 0).X - GetNormal(index, -m_Step, 0).X;
        bend += GetNormal(index, 0, -m_Step).Y - GetNormal(index, 0, m_Step).Y;
        return (1 + Math.Clamp(bend * EDGES, -DARKEST, BRIGHTEST)) * MathF.Max(DARKEST_NOOK, 1 - GetCover(index, normal) * NOOKS);
    }

    /// <summary>The normal beside a pixel, or its own where something else begins.</summary>
    private Vector3 GetNormal(int index, int right, int down)
    {
        int other = Find(index, right, down);
        return other < 0 || normals[other] == Vector3.Zero || MathF.Abs(depth[other] - depth[index]) > pixel * m_Step * STEEPEST ? normals[index] : normals[other];
    }

    /// <summary>The share of the surroundings that rise above the surface.</summary>
    private float GetCover(int index, Vector3 normal)
    {
        float reach = width * REACH, sum = 0;
        for (int i = 0; i < SAMPLES; i++)
        {
            float far = reach * (i + 1) / SAMPLES, turn = i * GOLDEN_ANGLE;
            int right = (int)MathF.Round(far * Cos(turn)), down = (int)MathF.Round(far * Sin(turn)), other = Find(index, right, down);
            if (other < 0 || depth[other] == float.MaxValue)
                continue;
            Vector3 way = V(right * pixel, -down * pixel, depth[index] - depth[other]);
            float length = way.Length(), rise = Vector3.Dot(way, normal) / MathF.Max(length, pixel) - LEVEL;
            sum += MathF.Max(rise, 0) * Math.Clamp(2 - length / (reach * pixel), 0, 1);
        }

        return sum / SAMPLES;
    }

    private int Find(int index, int right, int down)
    {
        int x = index % width + right, y = index / width + down;
        return x < 0 || y < 0 || x >= width || y >= height ? -1 : y * width + x;
    }
}
