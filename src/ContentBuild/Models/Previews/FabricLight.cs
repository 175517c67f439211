using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>How fabrics look in the light: the tables and functions of Brask/Fabrics.glsl, for portraits.</summary>
internal readonly record struct FabricLight(
    float Shine, float Sharpness, float Softness, float Fuzz, Vector3 Lumps, float Depth, float Shade, float Rings = .5f)
{
    private const float STEP = .0015f;

    /// <summary>By <see cref="Fabric"/>.</summary>
    private static readonly FabricLight[] s_All =
    [
        new(.16f, 26, .10f, .10f, Vector3.Zero, 0, 0),
        new(.03f, 5, .16f, .30f, V(13, 24, 13), .0095f, .05f),
        new(.02f, 4, .20f, .42f, V(110, 110, 110), .0006f, .13f),
        new(.16f, 20, .10f, .14f, V(60, 60, 60), .0007f, .10f),
        new(.90f, 22, 0, .20f, Vector3.Zero, 0, 0),
        new(.07f, 9, .30f, .22f, Vector3.Zero, 0, 0),
        new(.16f, 12, .16f, .24f, V(120, 18, 120), .0012f, .30f),
        new(.70f, 60, 0, 0, Vector3.Zero, 0, 0),
        new(.10f, 14, .08f, .10f, V(1, 8, 8), .006f, .52f, 3),
        new(.10f, 14, .08f, .10f, V(8, 1, 8), .006f, .52f, 3),
        new(.10f, 14, .08f, .10f, V(8, 8, 1), .006f, .52f, 3),
        new(.14f, 18, .08f, .12f, V(2.2f, 9, 2.2f), .004f, .24f, 1),
        new(.55f, 16, .04f, .20f, V(5, 5, 5), .010f, .36f, 1),
        new(.35f, 12, .12f, .35f, V(4, 4, 4), .002f, .06f),
    ];

    public static FabricLight Of(Fabric fabric) => s_All[(int)fabric];

    /// <summary>The same with so many times larger patterns, for things that are shown smaller.</summary>
    public FabricLight Enlarge(float factor) => this with { Lumps = Lumps / factor, Depth = Depth * factor };

    /// <summary>Turns the normal by the slopes of the lumps there.</summary>
    /// <returns>The new normal, and how much darker the fabric is.</returns>
    public (Vector3 Normal, float Tone) Emboss(Vector3 place, Vector3 normal)
    {
        if (Depth == 0)
            return (normal, 1);
        float height = GetHeight(place);
        Vector3 slope = V(GetHeight(place + V(STEP, 0, 0)), GetHeight(place + V(0, STEP, 0)), GetHeight(place + V(0, 0, STEP))) - V(height, height, height);
        slope *= Depth / STEP;
        return (Vector3.Normalize(normal - (slope - normal * Vector3.Dot(slope, normal))), 1 - Shade * (1 - height));
    }

    /// <summary>Soft lumps, from 0 to 1.</summary>
    private float GetHeight(Vector3 place)
    {
        place *= Lumps;
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y), z = (int)MathF.Floor(place.Z);
        Vector3 part = place - V(x, y, z);
        part *= part * (V(3, 3, 3) - 2 * part);
        float Row(int down, int back) => float.Lerp(GetRandom(x, y + down, z + back), GetRandom(x + 1, y + down, z + back), part.X);
        float height = float.Lerp(float.Lerp(Row(0, 0), Row(1, 0), part.Y), float.Lerp(Row(0, 1), Row(1, 1), part.Y), part.Z) * Rings;
        return 1 - MathF.Abs((height - MathF.Floor(height)) * 2 - 1);
    }

    private static float GetRandom(int x, int y, int z)
    {
        uint mixed = unchecked(((uint)x * 73856093u) ^ ((uint)y * 19349663u) ^ ((uint)z * 83492791u));
        mixed = unchecked((mixed ^ (mixed >> 13)) * 1274126177u);
        return ((mixed ^ (mixed >> 16)) & 65535u) / 65535f;
    }
}
