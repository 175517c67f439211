using System.Runtime.Intrinsics;

namespace Ironvale.Game.Island;

/// <summary>Smooth 2D noise that is identical on every machine.</summary>
internal static class Noise
{
    private static readonly Vector128<int> s_Columns = Vector128.Create(0, 1, 0, 1), s_Rows = Vector128.Create(0, 0, 1, 1);

    public static float At(float x, float y)
    {
        float column = MathF.Floor(x), row = MathF.Floor(y);
        float fx = Maths.Smooth(0, 1, x - column), fy = Maths.Smooth(0, 1, y - row);
        Vector128<float> corners = ModelMaths.Chance(Vector128.Create((int)column) + s_Columns, Vector128.Create((int)row) + s_Rows);
        return float.Lerp(float.Lerp(corners[0], corners[1], fx), float.Lerp(corners[2], corners[3], fx), fy);
    }

    /// <summary>Fractal noise: each layer is finer and fainter. Values cluster around the middle of the range.</summary>
    public static float Clouds(float x, float y, int layers)
    {
        float sum = 0, weight = .5f, total = 0;
        for (int i = 0; i < layers; i++)
        {
            sum += weight * At(x, y);
            total += weight;
            weight *= .5f;
            x = x * 2.03f + 17.1f;
            y = y * 2.03f + 9.2f;
        }

        return sum / total;
    }
}
