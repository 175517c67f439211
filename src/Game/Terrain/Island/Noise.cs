namespace Ironvale.Game.Island;

/// <summary>Smooth 2D noise that is identical on every machine.</summary>
internal static class Noise
{
    public static float At(float x, float y)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = Maths.Smooth(0, 1, x - ix), fy = Maths.Smooth(0, 1, y - iy);
        float low = float.Lerp(ModelMaths.Chance(ix, iy), ModelMaths.Chance(ix + 1, iy), fx);
        float high = float.Lerp(ModelMaths.Chance(ix, iy + 1), ModelMaths.Chance(ix + 1, iy + 1), fx);
        return float.Lerp(low, high, fy);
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
