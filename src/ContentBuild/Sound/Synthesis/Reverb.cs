/*
 * Builds the wet signal for each side from eight parallel echoes, whose sum then runs through four
 * spreaders in series. The echoes add to the buffer while the spreaders rewrite it in place, so
 * they must come in that order. Delays are in samples at 44100 Hz and scale with the rate and the
 * room size.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>The reverb of a room with soft walls.</summary>
internal static class Reverb
{
    private const float BASE_RATE = 44100;
    private const float TAIL = 2.5f;

    private static readonly int[] s_Echoes = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617];
    private static readonly int[] s_Spreaders = [556, 441, 341, 225];

    /// <param name="dry">The input signal.</param>
    /// <param name="size">0 is a cupboard, 1 a hall.</param>
    public static StereoBuffer Of(StereoBuffer dry, float size)
    {
        var wet = new StereoBuffer(dry.Rate);
        int length = dry.Length + (int)(dry.Rate * TAIL * (0.3f + size));
        wet.Reach(length);
        Fill(dry.Left, wet.Left, size, dry.Rate, 0);
        // The longer delays make the right side differ from the left.
        Fill(dry.Right, wet.Right, size, dry.Rate, 23);
        return wet;
    }

    private static void Fill(ReadOnlySpan<float> dry, Span<float> wet, float size, int rate, int offset)
    {
        float stretch = rate / BASE_RATE * (0.6f + 0.7f * size);
        // Strength is 0.62 to 0.88 for sizes 0 to 1; it has to stay below 1 for the echoes to die
        // out.
        foreach (int echo in s_Echoes)
            Echo(dry, wet, (int)((echo + offset) * stretch), 0.62f + 0.26f * size);

        foreach (int spreader in s_Spreaders)
            Spread(wet, (int)((spreader + offset) * stretch));
    }

    private static void Echo(ReadOnlySpan<float> dry, Span<float> wet, int delay, float strength)
    {
        const float SOFTNESS = 0.42f;
        var wall = new float[delay];
        float dull = 0;
        for (int i = 0, place = 0; i < wet.Length; i++, place = place + 1 == delay ? 0 : place + 1)
        {
            float back = wall[place];
            // Dulls what is fed back, so high tones fade faster than low ones.
            dull = back + (dull - back) * SOFTNESS;
            wall[place] = (i < dry.Length ? dry[i] : 0) + dull * strength;
            wet[i] += back * 0.125f;
        }
    }

    private static void Spread(Span<float> wet, int delay)
    {
        var wall = new float[delay];
        for (int i = 0, place = 0; i < wet.Length; i++, place = place + 1 == delay ? 0 : place + 1)
        {
            float back = wall[place];
            // A single click of 1 comes out as -1, then 1, 0.5, 0.25 and so on, one delay apart.
            wall[place] = wet[i] + back * 0.5f;
            wet[i] = back - wet[i];
        }
    }
}
