/*
 * Defines the commands load, crash, flood and start and runs the one named in the arguments. The
 * actions of load and flood compare their measurements with the limits below and return 0 or 1, so
 * a script can tell a pass from a failure; crash and start return no verdict of their own and
 * print what they find. Each action reads its values through the same option objects that its
 * command lists, so a new option must be added in both places.
 */
using System.CommandLine;
using System.Diagnostics;
using Ironvale.Server;
using Ironvale.ServerBench;

const double LONGEST_WAIT = 50;
const double LONGEST_WAIT_IN_FLOOD = 100;
const double MAX_GROWTH_PER_HOUR = 100;
const double MAX_MEMORY = 400;

var players = new Option<int>("--players") { DefaultValueFactory = _ => 200, Description = "Number of players, each sending one request per second" };
// Excludes the five seconds of warm-up in LoadTrial, so the default run plays for about 25
// seconds.
var seconds = new Option<int>("--seconds") { DefaultValueFactory = _ => 20, Description = "Duration of the run" };
var load = new Command("load", "Measures request latency and the server's memory use") { players, seconds };
load.SetAction(async (arguments, _) =>
{
    LoadTrial.Result result = await LoadTrial.Run(arguments.GetValue(players), TimeSpan.FromSeconds(arguments.GetValue(seconds)));
    Console.WriteLine(
        $"{result.Requests} requests: median {result.Median:0.0} ms, p99 {result.P99:0.0} ms, longest {result.Longest:0.0} ms; {result.Megabytes:0} MB");
    // Both limits are exclusive: a p99 of exactly 50 ms fails. The longest delay is printed but
    // not judged.
    return result.P99 < LONGEST_WAIT && result.Megabytes < MAX_MEMORY ? 0 : 1;
});

var rounds = new Option<int>("--rounds") { DefaultValueFactory = _ => 200, Description = "How often the server is killed" };
// The default comes from the system's tick count, so the action prints the seed to let a run be
// repeated.
var seed = new Option<int>("--seed") { DefaultValueFactory = _ => Environment.TickCount, Description = "Repeats a trial" };
var crash = new Command("crash", "Kills the server at random moments and checks that no request is lost or applied twice") { rounds, seed };
crash.SetAction(async (arguments, _) =>
{
    int count = arguments.GetValue(rounds);
    Console.WriteLine($"Seed {arguments.GetValue(seed)}");
    int acknowledged = await CrashTrial.Run(count, arguments.GetValue(seed), round =>
    {
        if (round % 20 == 0)
            Console.WriteLine($"{round} of {count}");
    });
    // Reached only if the trial returns without an exception.
    Console.WriteLine($"{count} crashes, {acknowledged} acknowledged requests, each applied exactly once");
});

var floodSeconds = new Option<int>("--seconds") { DefaultValueFactory = _ => 12, Description = "How long each route is flooded" };
var flood = new Command("flood", "Floods each kind of route from one address and measures an honest player at another") { floodSeconds };
flood.SetAction(async (arguments, _) =>
{
    bool passed = true;
    await foreach (FloodTrial.Result result in FloodTrial.Run(TimeSpan.FromSeconds(arguments.GetValue(floodSeconds))))
    {
        Console.WriteLine($"{result.Route}: p99 {result.P99:0.0} ms, longest {result.Longest:0.0} ms; {result.Megabytes:0} MB; "
            + $"database grows by {result.GrowthPerHour:0} MB an hour");
        // One failed route fails the whole run, but the loop goes on so that the remaining routes
        // are still measured and printed.
        passed &= result is { P99: < LONGEST_WAIT_IN_FLOOD, Megabytes: < MAX_MEMORY, GrowthPerHour: < MAX_GROWTH_PER_HOUR };
    }

    return passed ? 0 : 1;
});

var tables = new Option<string?>("--sheets") { Description = "File with the real design tables; defaults to a minimal design" };
var start = new Command("start", "Measures the startup time of the embedded server") { tables };
start.SetAction(arguments =>
{
    using SheetPack? pack = arguments.GetValue(tables) is { } file ? new SheetPack(file) : null;
    string folder = Directory.CreateTempSubdirectory("ironvale-server-").FullName;
    var time = Stopwatch.StartNew();
    // The time is printed before the server is disposed, so shutdown is not counted. Disposal
    // comes before the folder is deleted, since the server keeps its data there.
    using (GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = pack ?? (ISheetSource)new SmallDesign() }))
        Console.WriteLine($"Started in {time.ElapsedMilliseconds} ms");
    Directory.Delete(folder, true);
});

return await new RootCommand("Benchmarks and stress-tests the game server.") { load, flood, crash, start }.Parse(args).InvokeAsync();
