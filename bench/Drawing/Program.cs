using System.Diagnostics;
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game;
using Ironvale.Game.Developer;
using Ironvale.Game.Island;
using Ironvale.Rules;

// Measures the frames of a developer scene in wall-clock time and in total CPU time; the latter hardly depends on the
// machine's other load:
//   dotnet run -c Release --project bench/Drawing -- Stage 90 [--quality Low] [--distance 68] [--size 1280x720] [--screenshot a.png]
// Another program that draws the same scene can be measured alternately for comparison:
//   … -- Stage 90 --beside "dotnet look.dll base-ironvale {0}" --in FOLDER      ({0} is the number of frames to draw)
const int WARM_UP = 60;
var options = new Options(args);
if (options["beside"] is { } beside)
    return Comparison.Run(beside, options["in"] ?? ".", options.Scene, options.Frames, args);

string[] size = (options["size"] ?? "1280x720").Split('x');
Host.Start(new HostOptions
{
    Title = options.Scene, Width = int.Parse(size[0], CultureInfo.InvariantCulture), Height = int.Parse(size[1], CultureInfo.InvariantCulture), Seed = 1,
});
Display.VerticalSync = false;
Types.Add(typeof(DeveloperScenes).Assembly);
if (options["quality"] is { } quality)
{
    QualityManager.CacheQuality(Enum.Parse<DeviceQuality>(quality, ignoreCase: true));
    World.Create("Quality").Add<QualityManager>();
}

var clock = Stopwatch.StartNew();
if (!DeveloperScenes.Open(options.Scene))
{
    Console.Error.WriteLine($"There is no scene {options.Scene}; there are {string.Join(", ", DeveloperScenes.Names)}");
    return 1;
}

if (options["distance"] is { } distance && World.First<StageCamera>() is { } eye)
    eye.Distance = float.Parse(distance, CultureInfo.InvariantCulture);
Host.Step(0);
Display.VerticalSync = false;
Console.WriteLine($"{options.Scene}: first frame after {clock.ElapsedMilliseconds} ms");
for (int i = 0; i < WARM_UP || HomeIsland.Current is { IsUpToDate: false }; i = World.First<LoadingManager>() is { IsDoneLoading: false } ? 0 : i + 1)
    Host.Step(1 / 30.0);
var times = new List<double>(options.Frames);
long allocated = GC.GetAllocatedBytesForCurrentThread();
TimeSpan worked = Environment.CpuUsage.TotalTime;
for (int i = 0; i < options.Frames; i++)
{
    if (i == options.Frames - 1 && options["screenshot"] is { } image)
        Display.Capture(image);
    clock.Restart();
    Host.Step(1 / 30.0);
    times.Add(clock.Elapsed.TotalMilliseconds);
}

allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
worked = Environment.CpuUsage.TotalTime - worked;
times.Sort();
(int calls, int triangles) = Graphics.Drawn;
Console.WriteLine(string.Create(
    CultureInfo.InvariantCulture,
    $"{options.Scene}: best {times[0]:F1} ms, median {times[options.Frames / 2]:F1} ms, {worked.TotalMilliseconds / options.Frames:F1} ms CPU per frame, "
    + $"{calls} draw calls, {triangles} triangles, {allocated / options.Frames} bytes allocated per frame"));
Host.Dispose();
return 0;
