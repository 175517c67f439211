using System.CommandLine;
using System.Diagnostics;
using Ironvale.Server;
using Ironvale.ServerBench;

const double LONGEST_WAIT = 50;
const double LONGEST_WAIT_IN_FLOOD = 100;
const double MOST_MEMORY = 400;

var players = new Option<int>("--players") { DefaultValueFactory = _ => 200, Description = "Players who each act once a second" };
var seconds = new Option<int>("--seconds") { DefaultValueFactory = _ => 20, Description = "How long they play" };
var load = new Command("load", "Measures how long players wait and how much memory the server takes") { players, seconds };
load.SetAction(async (arguments, _) =>
{
    LoadTrial.Result result = await LoadTrial.Run(arguments.GetValue(players), TimeSpan.FromSeconds(arguments.GetValue(seconds)));
    Console.WriteLine(
        $"{result.Requests} requests: half under {result.Median:0.0} ms, 99 % under {result.P99:0.0} ms, longest {result.Longest:0.0} ms; {result.Megabytes:0} MB");
    return result.P99 < LONGEST_WAIT && result.Megabytes < MOST_MEMORY ? 0 : 1;
});

var rounds = new Option<int>("--rounds") { DefaultValueFactory = _ => 200, Description = "How often the server is killed" };
var seed = new Option<int>("--seed") { DefaultValueFactory = _ => Environment.TickCount, Description = "Repeats a trial" };
var crash = new Command("crash", "Kills the server at random moments and checks that nothing is lost and nothing done twice") { rounds, seed };
crash.SetAction(async (arguments, _) =>
{
    int count = arguments.GetValue(rounds);
    Console.WriteLine($"Seed {arguments.GetValue(seed)}");
    int answered = await CrashTrial.Run(count, arguments.GetValue(seed), round =>
    {
        if (round % 20 == 0)
            Console.WriteLine($"{round} of {count}");
    });
    Console.WriteLine($"{count} crashes, {answered} answered requests, all there once");
});

var floodSeconds = new Option<int>("--seconds") { DefaultValueFactory = _ => 12, Description = "How long each route is flooded" };
var flood = new Command("flood", "Floods each public route from 127.0.0.2 and measures an honest player") { floodSeconds };
flood.SetAction(async (arguments, _) =>
{
    bool passed = true;
    await foreach (FloodTrial.Result result in FloodTrial.Run(TimeSpan.FromSeconds(arguments.GetValue(floodSeconds))))
    {
        Console.WriteLine($"{result.Route}: 99 % under {result.P99:0.0} ms; {result.Megabytes:0} MB");
        passed &= result.P99 < LONGEST_WAIT_IN_FLOOD && result.Megabytes < MOST_MEMORY;
    }

    return passed ? 0 : 1;
});

var tables = new Option<string?>("--sheets") { Description = "File of the real design tables; a tiny design without it" };
var start = new Command("start", "Measures how long a game waits for its own server") { tables };
start.SetAction(arguments =>
{
    using SheetPack? pack = arguments.GetValue(tables) is { } file ? new SheetPack(file) : null;
    string folder = Directory.CreateTempSubdirectory("ironvale-server-").FullName;
    var time = Stopwatch.StartNew();
    using (GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = pack ?? (ISheetSource)new SmallDesign() }))
        Console.WriteLine($"Started in {time.ElapsedMilliseconds} ms");
    Directory.Delete(folder, true);
});

return await new RootCommand("Measures and tortures the game server.") { load, flood, crash, start }.Parse(args).InvokeAsync();
