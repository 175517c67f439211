namespace Ironvale.Bench.Battle;

/// <summary>Explains results as the sum of what the parts of each sample contribute, by least squares.</summary>
internal sealed class Regression
{
    private const int ROUNDS = 500;

    /// <summary>Draws the weights of rare factors towards zero.</summary>
    private const double CAUTION = 0.02;

    private readonly List<(double Result, Dictionary<string, double> Amounts)> m_Samples = [];

    public void Add(double result, Dictionary<string, double> amounts) => m_Samples.Add((result, amounts));

    /// <summary>Improves one weight after the other until all fit together.</summary>
    public Factor[] Solve()
    {
        double[] rest = [.. m_Samples.Select(static sample => sample.Result)];
        (string Name, (int Sample, double Amount)[] Uses)[] factors =
        [
            .. m_Samples.SelectMany(static (sample, i) => sample.Amounts.Select(part => (part.Key, Use: (i, part.Value))))
                .GroupBy(static part => part.Key, static part => part.Use)
                .Select(static factor => (factor.Key, factor.ToArray())),
        ];
        double[] weights = new double[factors.Length];
        for (int round = 0; round < ROUNDS; round++)
        {
            for (int i = 0; i < factors.Length; i++)
            {
                double square = CAUTION + factors[i].Uses.Sum(static use => use.Amount * use.Amount);
                double step = (factors[i].Uses.Sum(use => use.Amount * rest[use.Sample]) - (CAUTION * weights[i])) / square;
                weights[i] += step;
                foreach ((int sample, double amount) in factors[i].Uses)
                    rest[sample] -= step * amount;
            }
        }

        double noise = rest.Average(static difference => difference * difference);
        return [.. factors.Select((factor, i) => new Factor(factor.Name, factor.Uses.Length, weights[i],
            Math.Sqrt(noise / factor.Uses.Sum(static use => use.Amount * use.Amount))))];
    }

    /// <param name="Error">The usual distance from the true weight.</param>
    internal sealed record Factor(string Name, int Count, double Weight, double Error);
}
