/*
 * Thickens a glyph's alpha bitmap in place by turning coverage into distances, spreading these
 * with Spread and turning them back into alpha. The array keeps its size, so the bitmap needs
 * enough empty margin beforehand.
 */
namespace Ironvale.Engine;

/// <summary>Dilates a shape evenly with soft edges, for the dark outline of headlines.</summary>
internal static class Stroke
{
    private const float FAR = 1e6f;

    /// <summary>Computes each pixel's squared distance to the shape, first along columns, then along rows.</summary>
    public static void Widen(byte[] alpha, int width, int height, float by)
    {
        var distances = new float[alpha.Length];
        for (int i = 0; i < alpha.Length; i++)
        {
            // Coverage gives the distance to the edge: alpha 102 is .4, so the edge is .1 pixels
            // away. Half coverage or more counts as inside.
            float outside = .5f - alpha[i] / 255f;
            distances[i] = alpha[i] == 0 ? FAR
                : outside > 0 ? outside * outside
                : 0;
        }

        int longest = Math.Max(width, height);
        var line = new float[longest];
        var places = new int[longest];
        var limits = new float[longest + 1];
        for (int x = 0; x < width; x++)
            Spread(distances, x, width, height, line, places, limits);
        for (int y = 0; y < height; y++)
            Spread(distances, y * width, 1, width, line, places, limits);
        // With by at 2, a pixel 1.5 away gets 255, one 2 away 128 and one 2.5 away 0.
        for (int i = 0; i < alpha.Length; i++)
            alpha[i] = (byte)(Maths.Clamp01(by + .5f - MathF.Sqrt(distances[i])) * 255 + .5f);
    }

    /// <summary>The lower envelope of the parabolas rooted at the pixels of one line.</summary>
    private static void Spread(float[] distances, int start, int step, int count, float[] line, int[] places, float[] limits)
    {
        // Copied, since the results overwrite values that later pixels still need.
        for (int i = 0; i < count; i++)
            line[i] = distances[start + i * step];
        int last = 0;
        places[0] = 0;
        limits[0] = -FAR;
        limits[1] = FAR;
        for (int i = 1; i < count; i++)
        {
            float crossing;
            // The parabola at places[k] is the lowest from limits[k] to limits[k + 1]. One that
            // the new parabola undercuts over that whole range is dropped.
            while ((crossing = Crossing(line, places[last], i)) <= limits[last] && last > 0)
                last--;
            if (crossing <= limits[last])
            {
                places[last] = i;
                continue;
            }

            places[++last] = i;
            limits[last] = crossing;
            limits[last + 1] = FAR;
        }

        for (int i = 0, at = 0; i < count; i++)
        {
            // Pixels ascend, so this only moves forward; the final limit, FAR, stops it.
            while (limits[at + 1] < i)
                at++;
            int way = i - places[at];
            distances[start + i * step] = line[places[at]] + way * way;
        }
    }

    /// <summary>
    /// Where both parabolas are equally high; b must exceed a. With values of 0 at 0 and 4, that is
    /// 16 / 8 = 2.
    /// </summary>
    private static float Crossing(float[] line, int a, int b) => (line[b] + b * b - line[a] - a * a) / (2 * (b - a));
}
