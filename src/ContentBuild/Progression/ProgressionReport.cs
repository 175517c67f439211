using System.Globalization;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Progression;

/// <summary>Simulates a playthrough and compares it with the progression that the design intends.</summary>
internal static class ProgressionReport
{
    /// <summary>The design table with the target progression.</summary>
    public const string TABLE = "pace";

    private const int LONGEST_GAME = 2000;
    private const double TOLERANCE = 1 / 3.0;

    /// <summary>In the first days, a single visit makes a large difference.</summary>
    private const double MIN_TOLERANCE = 1.5;

    /// <summary>The hours of the daily visits, counted from the first start in the early evening.</summary>
    private static readonly double[] s_Visits = [0, 4, 14, 18.5];

    /// <returns>Whether every headquarters level is reached in time and income covers the costs.</returns>
    public static bool Write(string folder, TextWriter output)
    {
        var problems = new List<Problem>();
        var design = new DesignFolder(folder, problems);
        var player = new SimulatedPlayer(design);
        int day = 0;
        for (; day < LONGEST_GAME && !player.IsDone; day++)
        {
            foreach (double hour in s_Visits)
                player.Visit(day * 24 + hour);
        }

        foreach ((double minute, string building, int level, int minutes) in player.FirstHour)
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Minute {minute,2:0}: {building} {level}, takes {minutes} min"));

        bool sound = player.IsDone;
        foreach (DesignRow row in design[TABLE])
        {
            double wanted = row.Number("Days");
            double reached = player.Reached.GetValueOrDefault(row.Whole("HQ"), double.PositiveInfinity);
            bool inTime = Math.Abs(reached - wanted) <= Math.Max(wanted * TOLERANCE, MIN_TOLERANCE);
            sound &= inTime;
            output.WriteLine(string.Create(
                CultureInfo.InvariantCulture, $"HQ {row["HQ"],2}: day {reached,6:0.0}, target {wanted,6:0.0}{(inTime ? "" : "  <- off target")}"));
        }

        output.WriteLine(player.IsDone ? $"Everything is built after {day} days." : $"Not done after {day} days.");
        foreach ((CurrencyType currency, double earned) in player.Earned)
        {
            double spent = player.Spent[currency];
            output.WriteLine(string.Create(
                CultureInfo.InvariantCulture, $"{(currency == CurrencyType.Gold ? "Intel" : "Oil")}: {earned / 1e6:0.0} M earned, {spent / 1e6:0.0} M spent"));
        }

        return sound && problems.Count == 0;
    }
}
