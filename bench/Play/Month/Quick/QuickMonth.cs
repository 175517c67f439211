/*
 * Simulates as many days as Options.Frames says, against one server that lasts the whole run. Each
 * sitting becomes a login in which a QuickVisit plays and adds to the day's record. That record is
 * printed when the day is over, and the summary follows the last day.
 */
using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>Plays a month without the game, in about a minute, and prints its progress next to the design's aims.</summary>
internal static class QuickMonth
{
    public static int Run(Options options, TextWriter report)
    {
        using var server = new QuickServer(
            options.GetNumber("seed", 1), Sitting.FirstStart, Enum.Parse<Faction>(options["side"] ?? nameof(Faction.Brask)), options["sheets"]);
        // Shared by the visits, so that its draws go on from one to the next instead of starting
        // over.
        var odds = new Odds(new Random(options.GetNumber("seed", 1)));
        var days = new List<DayRecord>();
        report.WriteLine(MonthReport.HEADING);
        for (int day = 1; day <= options.Frames; day++)
        {
            var today = new DayRecord { Day = day };
            foreach (Sitting sitting in Sitting.ListFor(day))
            {
                server.Visit(sitting.Start, today, desk => new QuickVisit(desk, today, odds)
                    .Play(UnixTime.ToSeconds(sitting.Leaving), UnixTime.ToSeconds(sitting.Returning), sitting.Battles));
            }

            days.Add(today);
            report.WriteLine(MonthReport.Describe(today));
        }

        foreach (string line in MonthReport.Summarize(days))
            report.WriteLine(line);
        return 0;
    }
}
