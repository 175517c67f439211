namespace Ironvale.Bench.Play;

/// <summary>When the scripted player plays, and how often they attack. There are four visits a day, of which the very first is longer.</summary>
/// <param name="Returning">The start of the next one.</param>
internal sealed record Sitting(DateTime Start, DateTime Leaving, DateTime Returning, int Battles)
{
    private const int BATTLES = 2, FIRST_BATTLES = 3;

    private static readonly TimeSpan s_Length = TimeSpan.FromMinutes(15), s_FirstLength = TimeSpan.FromMinutes(45);

    /// <summary>Hours after the morning; the last is the next day's first visit.</summary>
    private static readonly double[] s_Hours = [0, 4.5, 10, 14, 24];

    public static DateTime FirstMorning { get; } = new(2027, 3, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>When the first start of the game takes place.</summary>
    public static DateTime FirstStart => FirstMorning - s_Length;

    /// <param name="day">From 1.</param>
    public static IEnumerable<Sitting> ListFor(int day)
    {
        DateTime morning = FirstMorning.AddDays(day - 1);
        for (int visit = 0; visit < s_Hours.Length - 1; visit++)
        {
            bool isFirst = day == 1 && visit == 0;
            DateTime start = morning.AddHours(s_Hours[visit]);
            yield return new Sitting(
                start, start + (isFirst ? s_FirstLength : s_Length), morning.AddHours(s_Hours[visit + 1]), isFirst ? FIRST_BATTLES : BATTLES);
        }
    }
}
