/*
 * Plays a month day by day on a folder of game data and writes the tables to the report. Run
 * copies the chosen morning to the current folder, plays there, and copies the result to the next
 * morning after each finished day, so a day can be repeated from the state before it. Day 0 is the
 * tutorial; the later days consist of visits, each with a host of its own on the same folder. The
 * texts and day records lie in that folder too, so a resumed run finds just the days before its
 * start.
 */
using System.Text.Json;
using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>
/// Plays a new account day by day in the real game, and prints the same as <see cref="QuickMonth"/>. Every morning's data is kept, to resume from.
/// </summary>
internal sealed class MonthRun(Options options, TextWriter report)
{
    private const string TUTORIAL = "tutorial.txt", DAYS = "days.json";

    /// <summary>
    /// Without the option the data goes to a temporary folder, which Run deletes after success but
    /// keeps after a fault, because the printed advice refers to it.
    /// </summary>
    private readonly string m_Folder = options["data"] ?? Directory.CreateTempSubdirectory("ironvale-month-").FullName;
    private readonly Faction m_Side = Enum.Parse<Faction>(options["side"] ?? nameof(Faction.Brask));
    private readonly int m_Seed = options.GetNumber("seed", 1);

    private string Current => Path.Combine(m_Folder, "current");

    public int Run()
    {
        int first = options.GetNumber("from", 0);
        // Whatever an interrupted day left in the current folder is dropped here. No run writes a
        // morning for day 0, so a new account starts from an empty folder.
        Copy(Morning(first), Current);
        List<DayRecord> days = [];
        if (first > 0)
        {
            // Prints the earlier days again, so that the report of a resumed run is complete and
            // the summary covers them.
            report.Write(File.ReadAllText(Path.Combine(Current, TUTORIAL)));
            days = [.. File.ReadLines(Path.Combine(Current, DAYS)).Select(static line => JsonSerializer.Deserialize<DayRecord>(line)!)];
            days.ForEach(day => report.WriteLine(MonthReport.Describe(day)));
        }

        for (int day = first; day <= options.Frames; day++)
        {
            try
            {
                if (day == 0)
                    PlayTutorial();
                else
                    days.Add(PlayDay(day));
            }
            catch (Exception fault) when (fault is PlayFault or Interruption or WalkException)
            {
                // The morning of this day is still untouched, as play only changes the current
                // folder. Exceptions of other kinds aren't caught.
                report.WriteLine($"FAULT: {fault}\nTo play this day again: --data {m_Folder} --from {day}");
                return 1;
            }

            Copy(Current, Morning(day + 1));
        }

        if (days.Count > 0)
            Write(MonthReport.Summarize(days));
        if (options["data"] == null)
            Directory.Delete(m_Folder, recursive: true);
        return 0;
    }

    /// <summary>A missing source leaves the target empty.</summary>
    private static void Copy(string source, string target)
    {
        // Files that exist only in the target would otherwise mix with the copied state.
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
    private void PlayTutorial()
    {
        using var host = new PlayHost(m_Seed, Sitting.FirstStart, skipTutorial: false, Current);
        var tutorial = new TutorialRecord(host);
        AccountsManager.SetGDPRAccepted();
        new Controls(host, m_Side).Settle();
        string[] lines = [.. tutorial.Summarize(), MonthReport.HEADING];
        Write(lines);
        File.WriteAllLines(Path.Combine(Current, TUTORIAL), lines);
        // The empty file lets a run from day 1 read zero records instead of failing.
        File.WriteAllText(Path.Combine(Current, DAYS), "");
    }

    /// <summary>The server stops between visits, as a player's own does.</summary>
    private DayRecord PlayDay(int day)
    {
        var today = new DayRecord { Day = day };
        foreach ((int visit, Sitting sitting) in Sitting.ListFor(day).Index())
        {
            // Disposed at the end of each round, so one host is gone before the next opens the
            // same folder.
            using var host = new PlayHost(HashOf(day, visit), sitting.Start, skipTutorial: false, Current);
            Controls.Note($"day {day}, visit {visit + 1}");
            new Visit(new Controls(host, m_Side), today).Play(sitting);
            string[] changes = host.ReadJournal();
            host.Look((player, data) => today.Note(player, changes, data));
        }

        // The serializer writes no line breaks by default, so each day is one line, as Run expects
        // when it reads them back.
        File.AppendAllLines(Path.Combine(Current, DAYS), [JsonSerializer.Serialize(today)]);
        Write([MonthReport.Describe(today)]);
        return today;
    }

    private void Write(IEnumerable<string> lines)
    {
        foreach (string line in lines)
            report.WriteLine(line);
    }

    /// <summary>
    /// Seed 1, day 12 and visit 2 give 10122. A repeated visit gets the same number again, and
    /// numbers stay distinct for up to ten visits a day and days below 1000.
    /// </summary>
    private int HashOf(int day, int visit) => (m_Seed * 10_000) + (day * 10) + visit;
}
