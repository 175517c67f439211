/*
 * Runs a wave through four parallel band-passes whose frequencies and levels glide from vowel to
 * vowel. Move retunes them for a place in the note, and Shape then filters single samples and sums
 * the bands. Move must come before the first Shape, since the levels start at zero, and there must
 * be at least one vowel.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>A formant filter that shapes a wave into a sequence of vowels.</summary>
internal sealed class FormantFilter(string vowels, float head, int rate)
{
    private static readonly float[] s_Focus = [7, 9, 11, 12];

    private readonly Filter[] m_Filters = new Filter[4];
    private readonly float[] m_Levels = new float[4];

    /// <param name="share">0 at the note's start, 1 at its end.</param>
    public void Move(float share)
    {
        float place = Math.Clamp(share, 0, 1) * (vowels.Length - 1);
        // Stops one short of the last vowel, so that the end is a full blend: with "aou", share
        // 0.75 gives place 1.5, halfway from o to u (first band 415 Hz), and share 1 gives from 1,
        // between 1. A single vowel blends with itself.
        int from = Math.Min((int)place, Math.Max(0, vowels.Length - 2));
        float between = place - from;
        (float Hz, float Level)[] before = Vowel(vowels[from]);
        (float Hz, float Level)[] after = Vowel(vowels[Math.Min(from + 1, vowels.Length - 1)]);
        for (int i = 0; i < m_Filters.Length; i++)
        {
            float hz = before[i].Hz + (after[i].Hz - before[i].Hz) * between;
            float level = before[i].Level + (after[i].Level - before[i].Level) * between;
            m_Filters[i].Tune(hz / head, s_Focus[i], rate);
            m_Levels[i] = MathF.Pow(10, level / 20);
        }
    }

    public float Shape(float sample)
    {
        float sum = 0;
        for (int i = 0; i < m_Filters.Length; i++)
            sum += m_Filters[i].Band(sample) * m_Levels[i];

        return 2 * sum;
    }

    private static (float Hz, float Level)[] Vowel(char name) => name switch
    {
        'a' => [(730, 0), (1090, -5), (2440, -16), (3400, -24)],
        'e' => [(480, 0), (1840, -10), (2480, -14), (3500, -22)],
        'i' => [(280, 0), (2200, -16), (2900, -18), (3600, -24)],
        'o' => [(520, 0), (860, -6), (2400, -24), (3300, -30)],
        'u' => [(310, 0), (800, -12), (2240, -32), (3300, -38)],
        'm' => [(250, -4), (1000, -24), (2200, -34), (3300, -42)],
        'x' => [(500, 0), (1450, -9), (2450, -18), (3400, -26)],
        _ => throw new InvalidDataException($"'{name}' is not a vowel; use a, e, i, o, u, m and x."),
    };
}
