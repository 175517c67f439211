namespace Ironvale.Engine;

/// <summary>Finds the weights with which the samples before one predict it best.</summary>
internal static class LinearPrediction
{
    /// <summary>Keeps the weights small where a sound is nearly regular.</summary>
    private const double NOISE = 1e-7;

    /// <returns>The weights, that of the oldest sample first, with some bits of fraction; they fit into 16 bits.</returns>
    public static int[] Fit(ReadOnlySpan<int> samples, int count, int precision)
    {
        double[] alike = Correlate(samples, count);
        double error = alike[0] * (1 + NOISE) + samples.Length * 1e-3;
        double[] weights = [];
        for (int i = 0; i < count; i++)
        {
            double rest = alike[i + 1];
            for (int j = 0; j < i; j++)
                rest -= weights[j] * alike[i - j];
            double next = rest / error;
            double[] old = weights;
            weights = [.. old.Select((weight, j) => weight - next * old[i - 1 - j]), next];
            error *= 1 - next * next;
        }

        return [.. weights.Reverse().Select(weight => (int)Math.Clamp(Math.Round(weight * (1 << precision)), short.MinValue, short.MaxValue))];
    }

    private static double[] Correlate(ReadOnlySpan<int> samples, int count)
    {
        var faded = new double[samples.Length];
        for (int i = 0; i < faded.Length; i++)
            faded[i] = samples[i] * (.5 - .5 * Math.Cos(Math.Tau * (i + .5) / faded.Length));

        var alike = new double[count + 1];
        for (int shift = 0; shift <= count; shift++)
        {
            for (int i = shift; i < faded.Length; i++)
                alike[shift] += faded[i] * faded[i - shift];
        }

        return alike;
    }
}
