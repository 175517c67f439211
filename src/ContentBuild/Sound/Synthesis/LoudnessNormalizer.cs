namespace Ironvale.ContentBuild.Sound;

/// <summary>
/// Normalises perceived loudness, so that a sheet only has to say what should stand out. Short sounds are measured by their loudest moment.
/// </summary>
internal static class LoudnessNormalizer
{
    private const float WINDOW = 0.2f;
    private const float CEILING = 0.89f;

    /// <summary>How far a short click may exceed the target loudness.</summary>
    private const float CREST = 7;

    /// <summary>The weight of low frequencies, which only large speakers reproduce.</summary>
    private const float BODY = 0.5f;

    public static void Level(StereoBuffer sound, float decibels)
    {
        float loudness = Measure(sound);
        if (loudness <= 0)
            return;

        float factor = Loudness.Factor(decibels);
        sound.Scale(Math.Min(factor / loudness, factor * CREST / Peak(sound)));
        Soften(sound.Left);
        Soften(sound.Right);
    }

    /// <summary>Returns the loudest window after a perceptual weighting filter: less bass, more upper mids.</summary>
    private static float Measure(StereoBuffer sound)
    {
        int window = (int)(WINDOW * sound.Rate);
        var powers = new double[sound.Length / window + 1];
        Collect(sound.Left, sound.Rate, window, powers);
        Collect(sound.Right, sound.Rate, window, powers);
        double strongest = powers.Max();
        for (int i = 1; i < powers.Length; i++)
            strongest = Math.Max(strongest, (powers[i - 1] + powers[i]) / 1.6);

        return MathF.Sqrt((float)(strongest / (2 * window)));
    }

    private static void Collect(ReadOnlySpan<float> side, int rate, int window, double[] powers)
    {
        Filter bass = default, presence = default;
        bass.Tune(130, 0.6f, rate);
        presence.Tune(1800, 0.7f, rate);
        for (int i = 0; i < side.Length; i++)
        {
            float heard = bass.High(side[i]);
            heard += 0.6f * presence.High(heard);
            powers[i / window] += heard * heard + BODY * BODY * side[i] * side[i];
        }
    }

    private static float Peak(StereoBuffer sound)
    {
        float peak = 0;
        for (int i = 0; i < sound.Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(sound.Left[i]), Math.Abs(sound.Right[i])));

        return peak;
    }

    private static void Soften(Span<float> side)
    {
        const float KNEE = 0.6f;
        foreach (ref float sample in side)
        {
            float over = Math.Abs(sample) - KNEE;
            if (over > 0)
                sample = MathF.CopySign(KNEE + (CEILING - KNEE) * MathF.Tanh(over / (CEILING - KNEE)), sample);
        }
    }
}
