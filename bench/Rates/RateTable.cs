using static System.FormattableString;

namespace Ironvale.Bench.Rates;

/// <summary>Prints measures of several frame rates side by side.</summary>
internal sealed class RateTable(TextWriter report, int[] rates)
{
    /// <summary>Of a longer list, only the largest differences are shown.</summary>
    private const int SHOWN = 5;

    /// <param name="title">What has been measured.</param>
    /// <param name="measures">By name, for each frame rate.</param>
    /// <param name="largest">The largest tolerated difference, as a share.</param>
    /// <returns>The names of those that differ by more.</returns>
    public string[] Print(string title, Dictionary<string, Measure>[] measures, double largest)
    {
        var rows = measures.SelectMany(static one => one.Keys).Distinct()
            .Select(name => (Name: name, Values: Array.ConvertAll(measures, one => one.GetValueOrDefault(name))))
            .Select(static row => (row.Name, row.Values, Difference: Compare(row.Values)))
            .OrderByDescending(static row => row.Difference).ToArray();
        string[] faults = [.. rows.Where(row => row.Difference > largest).Select(static row => row.Name)];
        report.WriteLine($"\n{$"{title} ({rows.Length})",-40}{string.Concat(rates.Select(static rate => Invariant($"{$"{rate}/s",10}")))}{"differ by",12}");
        foreach ((string name, Measure[] values, double difference) in rows.Take(Math.Max(faults.Length, SHOWN)))
            report.WriteLine($"{name,-40}{string.Concat(values.Select(static value => Invariant($"{value.Value,10:F2}")))}" + Invariant($"{difference,12:P1}"));
        return faults;
    }

    private static double Compare(Measure[] values)
    {
        double least = values.Min(static measure => measure.Value), most = values.Max(static measure => measure.Value);
        return Math.Max(most - least - values.Max(static measure => measure.Slack), 0) / Math.Max(least, 1e-9);
    }
}
