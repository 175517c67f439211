using System.Diagnostics;
using Ironvale.Game.Developer;

// How long pictures of a developer scene take: dotnet run -c Release --project bench/Drawing -- Stage 90 [picture.png [width height]]
const int WARM_UP = 10;
string scene = args.ElementAtOrDefault(0) ?? "Stage";
int frames = int.Parse(args.ElementAtOrDefault(1) ?? "90");
Host.Start(new HostOptions
{
    Title = scene,
    Width = int.Parse(args.ElementAtOrDefault(3) ?? "1280"),
    Height = int.Parse(args.ElementAtOrDefault(4) ?? "720"),
    Seed = 1,
});
Display.VerticalSync = false;
Types.Add(typeof(DeveloperScenes).Assembly);
var clock = Stopwatch.StartNew();
if (!DeveloperScenes.Open(scene))
{
    Console.Error.WriteLine($"There is no scene {scene}; there are {string.Join(", ", DeveloperScenes.Names)}");
    return 1;
}

Host.Step(0);
Console.WriteLine($"{scene}: first picture after {clock.ElapsedMilliseconds} ms");
var times = new List<double>(frames);
long allocated = 0;
for (int i = 0; i < WARM_UP + frames; i++)
{
    if (i == WARM_UP)
        allocated = GC.GetAllocatedBytesForCurrentThread();
    if (i == WARM_UP + frames - 1 && args.ElementAtOrDefault(2) is { } picture)
        Display.Capture(picture);
    clock.Restart();
    Host.Step(1 / 30.0);
    if (i >= WARM_UP)
        times.Add(clock.Elapsed.TotalMilliseconds);
}

allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
times.Sort();
(int calls, int triangles) = Graphics.Drawn;
Console.WriteLine($"{scene}: best {times[0]:F1} ms, median {times[frames / 2]:F1} ms, {calls} draw calls, {triangles} triangles, {allocated / frames} bytes allocated a frame");
Host.Dispose();
return 0;
