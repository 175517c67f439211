using static System.FormattableString;

namespace Ironvale.Bench.Rates;

/// <summary>Shows frames on simulated displays: each must stay for the same number of refreshes, and the game advance by as much.</summary>
internal static class PacingTrial
{
    private const int FRAMES = 20_000;

    /// <summary>While the pacer gets to know the display.</summary>
    private const int FIRST_FRAMES = 300;

    /// <summary>In seconds.</summary>
    private const double LARGEST_ERROR = .0005;

    /// <summary>With two monitors, the driver may wait for the one that doesn't show the game.</summary>
    private static readonly (double Rate, double Reported)[] s_Displays =
        [(60, 60), (75, 75), (144, 144), (240, 240), (60, 144), (144, 60)];

    /// <returns>The displays that show frames unevenly.</returns>
    public static IEnumerable<string> Run(TextWriter report)
    {
        report.WriteLine($"{"display",-10}{"reported",10}{"refreshes per frame",22}{"frames a second",18}{"game time off by",19}");
        foreach ((double rate, double reported) in s_Displays)
        {
            var pacer = new FramePacer();
            pacer.Follow(reported, sync: true);
            var shown = new SimulatedDisplay(rate).Show(pacer, FRAMES).Skip(FIRST_FRAMES).ToArray();
            int[] refreshes = [.. shown.Select(static frame => frame.Refreshes).Distinct().Order()];
            double error = shown.Max(frame => Math.Abs(frame.Step - refreshes[0] / rate));
            report.WriteLine(
                Invariant($"{rate,4} Hz   {reported,7} Hz{string.Join(" or ", refreshes),22}{1 / shown.Average(static frame => frame.Seconds),18:F1}")
                + Invariant($"{error * 1000,16:F2} ms"));
            if (refreshes.Length > 1 || error > LARGEST_ERROR)
                yield return Invariant($"a display of {rate} Hz that is reported as {reported}");
        }
    }
}
