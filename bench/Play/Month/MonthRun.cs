using System.Globalization;
using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>Plays a new account day by day, and prints its progress next to the design's aims. Every morning's data is kept, to resume from.</summary>
internal sealed class MonthRun(Options options, TextWriter report)
{
    private const int BATTLES = 2, FIRST_BATTLES = 3;
    private const string TABLE = "table.txt", DUELS = "duels.txt";

    /// <summary>Days that one share of won duels covers.</summary>
    private const int PERIOD = 10;

    private static readonly DateTime s_FirstMorning = new(2027, 3, 1, 8, 0, 0, DateTimeKind.Utc);
    private static readonly TimeSpan s_Visit = TimeSpan.FromMinutes(15), s_FirstVisit = TimeSpan.FromMinutes(45);

    /// <summary>Hours after the morning; the last is the next day's first visit.</summary>
    private static readonly double[] s_Visits = [0, 4.5, 10, 14, 24];

    private readonly string m_Folder = options["data"] ?? Directory.CreateTempSubdirectory("ironvale-month-").FullName;
    private readonly Faction m_Side = Enum.Parse<Faction>(options["side"] ?? nameof(Faction.Brask));
    private readonly int m_Seed = options.GetNumber("seed", 1);

    private string Current => Path.Combine(m_Folder, "current");

    public int Run()
    {
        int first = options.GetNumber("from", 0);
        Copy(Morning(first), Current);
        if (first > 0)
            report.Write(File.ReadAllText(Path.Combine(Current, TABLE)));
        for (int day = first; day <= options.Frames; day++)
        {
            try
            {
                string[] lines = day == 0 ? PlayTutorial() : [PlayDay(day), .. SummarizeDuels(day)];
                Array.ForEach(lines, report.WriteLine);
                File.AppendAllLines(Path.Combine(Current, TABLE), lines);
            }
            catch (Exception fault) when (fault is PlayFault or Interruption or WalkException)
            {
                report.WriteLine($"FAULT: {fault}\nTo play this day again: --data {m_Folder} --from {day}");
                return 1;
            }

            Copy(Current, Morning(day + 1));
        }

        if (options["data"] == null)
            Directory.Delete(m_Folder, recursive: true);
        return 0;
    }

    /// <summary>A missing source leaves the target empty.</summary>
    private static void Copy(string source, string target)
    {
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        foreach (string file in Directory.Exists(source) ? Directory.GetFiles(source, "*", SearchOption.AllDirectories) : [])
        {
            string copy = Path.Combine(target, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private string Morning(int day) => Path.Combine(m_Folder, $"day{day:00}");

    /// <summary>It counts as day 0, and ends just before the first morning.</summary>
    private string[] PlayTutorial()
    {
        using var host = new PlayHost(m_Seed, s_FirstMorning - s_Visit, skipTutorial: false, Current);
        var tutorial = new TutorialRecord(host);
        AccountsManager.SetGDPRAccepted();
        new Controls(host, m_Side).Settle();
        return [.. tutorial.Summarize(), DayRecord.HEADING];
    }

    /// <summary>The server stops between visits, as a player's own does.</summary>
    private string PlayDay(int day)
    {
        var today = new DayRecord(day);
        DateTime morning = s_FirstMorning.AddDays(day - 1);
        string line = "";
        for (int visit = 0; visit < s_Visits.Length - 1; visit++)
        {
            bool isFirst = day == 1 && visit == 0;
            DateTime start = morning.AddHours(s_Visits[visit]);
            using var host = new PlayHost(HashOf(day, visit), start, skipTutorial: false, Current);
            Controls.Note($"day {day}, visit {visit + 1}");
            new Visit(new Controls(host, m_Side), today)
                .Play(start + (isFirst ? s_FirstVisit : s_Visit), morning.AddHours(s_Visits[visit + 1]), isFirst ? FIRST_BATTLES : BATTLES);
            line = today.Summarize();
        }

        File.AppendAllLines(Path.Combine(Current, DUELS), today.Duels.Select(duel => $"{day} {duel.Level} {duel.Stars}"));
        return line;
    }

    /// <summary>Sums up the battles against players at the end of each period and of the run.</summary>
    private IEnumerable<string> SummarizeDuels(int day)
    {
        if (day % PERIOD != 0 && day != options.Frames)
            yield break;
        int first = day - ((day - 1) % PERIOD);
        int[][] duels =
        [
            .. File.ReadLines(Path.Combine(Current, DUELS))
                .Select(static line => Array.ConvertAll(line.Split(' '), int.Parse)).Where(duel => duel[0] >= first),
        ];
        int won = duels.Count(static duel => duel[2] > 0);
        yield return string.Create(CultureInfo.InvariantCulture,
            $"Days {first} to {day}: {won} of {duels.Length} battles against players won ({(double)won / duels.Length:0%})");
    }

    private int HashOf(int day, int visit) => (m_Seed * 10_000) + (day * 10) + visit;
}
