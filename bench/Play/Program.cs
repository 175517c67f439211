using Ironvale.Bench.Drawing;
using Ironvale.Bench.Play;

// Simulated players on the real client, headless. Random input, for so many minutes of game time in sessions with consecutive seeds:
//   dotnet run -c Release --project bench/Play -- monkey 120 [--seed 1] [--session 15] [--log FILE]
var options = new Options(args);
TextWriter report = Console.Out;

// The logs of game and server would drown the report.
using TextWriter log = options["log"] is { } file ? new StreamWriter(file) { AutoFlush = true } : TextWriter.Null;
Console.SetOut(log);
switch (options.Scene)
{
    case "monkey":
        return MonkeyRun.Run(options, report);
    default:
        Console.Error.WriteLine("The first argument must be: monkey");
        return 2;
}
