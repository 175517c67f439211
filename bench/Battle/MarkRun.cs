using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Plays the camps without a window, and shows how often bars and signs would lie on each other or seem to belong to others.</summary>
internal static class MarkRun
{
    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListCamps(options), (series, camp) => Watch(series, camp, options));

        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine($"{"",-10} {"marks",6} {"kpx²",6} {"touch",6} {"piled",6} {"on hq",6} {"heads",6} {"others",6} {"moves",6} {"news",6} {"alarm",6} {"own",7} {"faces",7} {"friend",6} {"foe",6}");
        MarkQuality.Figures all = default;
        bool hasFailed = false;
        foreach (Outcome outcome in Workers.Collect<Outcome>(options).OrderBy(static outcome => outcome.Camp, StringComparer.Ordinal))
        {
            Print(outcome.Camp, outcome.Marks);
            all += outcome.Marks;
            hasFailed |= outcome.Result.Errors > 0;
        }

        Print("all", all);
        return hasFailed ? 1 : 0;
    }

    private static IEnumerable<string> ListCamps(Options options) =>
        FightSeries.GetCamps().Select(static camp => camp.m_ID).Where(id => options["camps"]?.Split(',').Any(id.Contains) != false);

    private static Outcome Watch(FightSeries series, string camp, Options options)
    {
        int[] size = [.. (options["size"] ?? "1280x720").Split('x').Select(int.Parse)];
        Display.Resize(size[0], size[1]);
        FigureLook.WorksHeadless = true;
        Fight fight = series.Start(new FightOptions { Row = camp, Seed = options.GetNumber("seed", 1), Auto = true, Sensible = true });
        fight.Object.Add<AttackCamera>();
        var marks = fight.Object.Add<MarkQuality>();
        return new Outcome(camp, HeadlessFight.Run(fight) with { LogicMs = 0 }, marks.GetFigures());
    }

    /// <summary>Marks and their area at a time, what share of them is unclear, how often bars move and come and go in a second, and
    /// for what share of the fight a squad calls in red; and what share of the faces is below their own bars and below other marks.
    /// The last two are the shares of marks on bodies of others of the owner's side, and of the other side.</summary>
    private static void Print(string name, MarkQuality.Figures marks)
    {
        float looks = Math.Max(marks.Looks, 1), count = Math.Max(marks.Count, 1), seconds = looks / 10, faces = Math.Max(marks.Faces, 1);
        Console.WriteLine($"{name,-10} {marks.Count / looks,6:F1} {marks.Area / looks / 1000,6:F1} {marks.Touching / count,6:P1} "
            + $"{marks.Piled / count,6:P1} {marks.OnHome / count,6:P1} {marks.OnOthers / count,6:P1} {marks.Mistaken / count,6:P1} "
            + $"{marks.Moves / seconds,6:F2} {marks.Changes / seconds,6:F2} {marks.Alarms / looks,6:P0} "
            + $"{marks.OwnHidden / faces,7:P2} {marks.Hidden / faces,7:P2} "
            + $"{marks.OnFriends / count,6:P1} {marks.OnFoes / count,6:P1}");
    }

    internal sealed record Outcome(string Camp, FightResult Result, MarkQuality.Figures Marks);
}
