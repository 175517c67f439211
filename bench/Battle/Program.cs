using System.Globalization;
using Ironvale;
using Ironvale.Bench.Battle;
using Ironvale.Bench.Drawing;

// What a frame of battle costs with so many soldiers, half on each side, around the buildings of a camp. Headless, logic only:
//   dotnet run -c Release --project bench/Battle [-- 50,150,500 600]             (soldiers, frames)
// In a window, with bars and effects; another program can be measured beside it, as in bench/Drawing:
//   … -- 80 90 --size 1280x720 [--picture a.png] [--beside "dotnet look.dll battle {0}" --in FOLDER]
var options = new Options(args.Length > 0 ? args : ["50,150,500", "600"]);
if (options["beside"] is { } beside)
    return Comparison.Run(beside, options["in"] ?? ".", options.Scene, options.Frames, args);

int[]? size = options["size"]?.Split('x').Select(Parse).ToArray();
DirectoryInfo folder = Directory.CreateTempSubdirectory("ironvale-bench-");
var host = new HostOptions { Headless = size == null, Seed = 1, DataFolder = folder.FullName };
Host.Start(size == null ? host : host with { Width = size[0], Height = size[1] });
int errors;
using (var server = new LocalServer(folder.FullName, isDeveloper: true))
{
    PlayCommand.LoadLooks();
    var trial = new CrowdTrial();
    PlayCommand.Reach(server.Address, server.Key);
    trial.Load();
    Console.WriteLine(trial.MeasureFirstDrops());
    foreach (int soldiers in options.Scene.Split(',').Select(Parse))
        Console.WriteLine(trial.Measure(soldiers, options.Frames, options["picture"]));
    errors = trial.Errors;
    Host.Dispose();
}

folder.Delete(recursive: true);
return errors > 0 ? 1 : 0;

static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);
