using Ironvale.Bench.Drawing;
using Ironvale.Bench.Play;

// Simulated players on the real client, headless. Random input, for so many minutes of game time in sessions with consecutive seeds:
//   dotnet run -c Release --project bench/Play -- monkey 120 [--seed 1] [--session 15] [--log FILE]
// Every event in every situation, or in those whose names contain one of the given parts:
//   dotnet run -c Release --project bench/Play -- matrix [--seed 1] [--rows "turret,store"] [--columns "Escape,raid"] [--log FILE]
// Buildings dragged to random places:
//   dotnet run -c Release --project bench/Play -- moves 400 [--seed 1] [--log FILE]
// A sensible player from the end of the tutorial on, for so many days. No game runs, and chance decides the battles; --sheets takes other tables:
//   dotnet run -c Release --project bench/Play -- month 30 [--side Skarn] [--seed 1] [--sheets FILE] [--log FILE]
// The same player in the real game from the first start on, with real battles, which takes an hour; --from resumes a run from its data folder:
//   dotnet run -c Release --project bench/Play -- clicks 30 [--side Skarn] [--seed 1] [--data FOLDER [--from DAY]] [--log FILE]
// Pictures of the pages of an advanced account; --player copies another simulated player, --walk leads elsewhere:
//   dotnet run -c Release --project bench/Play -- tour --to FOLDER [--side Skarn] [--size 1280x720] [--player s-420] [--walk FILE]
var options = new Options(args);
TextWriter report = Console.Out;

// The logs of game and server would drown the report.
using TextWriter log = options["log"] is { } file ? new StreamWriter(file) { AutoFlush = true } : TextWriter.Null;
Console.SetOut(log);
switch (options.Scene)
{
    case "monkey":
        return MonkeyRun.Run(options, report);
    case "matrix":
        return new MatrixRun(options, report).Run();
    case "moves":
        return new MovesRun(options, report).Run();
    case "tour":
        return TourRun.Run(options);
    case "month" when options.Frames > 0:
        return QuickMonth.Run(options, report);
    case "month":
    case "clicks":
        return new MonthRun(options, report).Run();
    default:
        Console.Error.WriteLine("The first argument must be: matrix, monkey, month, moves or tour");
        return 2;
}
