using System.Globalization;
using Ironvale.Bench.Battle;
using Ironvale.Bench.Drawing;

// What a frame of battle costs with so many soldiers, half on each side, around the buildings of a camp. Headless, logic only:
//   dotnet run -c Release --project bench/Battle [-- 50,150,500 600]             (soldiers, frames)
// In a window, with bars and effects, from the usual distance or another one in metres; another program can be measured beside it, as in
// bench/Drawing:
//   … -- 80 90 --size 1280x720 [--distance 60] [--picture a.png] [--beside "dotnet look.dll battle {0}" --in FOLDER]
// Random battles with their replays and many awkward orders, checked for errors, stalled units, wrong states and results, and differences in
// playback; a number always plays the same:
//   … -- soak 1000 [--first 1] [--jobs 4]                                        (battles)
// Stars of several attackers in every camp, and how the first one's battles feel; --cards adds each card's damage
// and healing, and how long it sailed or stood about without a hit:
//   … -- balance 5 [--attackers sensible,lazy,random,lower,higher,squads] [--camps B04,S1] [--rank 3] [--cards yes] [--jobs 4]    (seeds)
// The same in the challenges, or in the tutorial's battles with their lessons:
//   … -- balance 5 --type Challenge|Tutorial
// The same with defences that are some levels higher or lower, to find the level of a camp's buildings:
//   … -- balance 1 --upgrade -2 --camps 07
// The same in the bases of simulated players, here with cards that are four levels lower:
//   … -- balance 1 --rivals B07,S12_0 --levels -4
// What each card is worth for its action points, by the results of random hands in the camps from headquarters 5 on:
//   … -- worth 20 [--first 1] [--camps B10,S1] [--levels -2] [--jobs 4]          (hands for each camp)
// How often a generated base holds against simulated raiders, and how often the same buildings do when scattered:
//   … -- raids 50 [--rival Rival_B06_0] [--above 2] [--jobs 4]                    (seeds; levels of the raiders' headquarters above the base's)
// How much of the landing ground the HUD leaves free when a battle opens, in all camps, challenges and generated bases:
//   … -- views [--camps B14,S18] [--jobs 4]
// How much of the fighting the automatic view leaves under the HUD or out of sight, how restless it is, and how many deeds show, in ten battles:
//   … -- watch [--camps Camp_B03,Rival_B12_1] [--size 1920x1080] [--seed 2] [--jobs 4]
// How often health bars and signs lie on each other or seem to belong to others, in all camps:
//   … -- marks [--camps B14,S18] [--size 1920x1080] [--seed 1] [--jobs 4]
// How many soldiers cover each other on the screen or are drawn within buildings or vehicles, in all camps and at their worst moments:
//   … -- crowds [--camps B14,S18] [--seed 1] [--jobs 4]
// The wait from the map to the scouting view, and the memory after each of so many battles in a row:
//   … -- loop 20 [--size 1280x720]                                               (battles)
// Pictures of a battle every few seconds, from its first second to the rewards or within a part of it; with --samples 2 as good graphics cards
// draw them; with cards that are six levels lower, to see a defeat. At the end it says how many soldiers cover each other or stand in buildings:
//   … -- film --camp Camp_B07 --to FOLDER --size 1280x720 [--every 5] [--from 30] [--until 60] [--seed 1] [--samples 2] [--levels -6]
// Pictures of spells, cast one after another in a battle, at some seconds after each cast; prints where on the screen each was cast:
//   … -- spells --camp Camp_B10 --spells Sp_S_Cut10,Sp_S_Levy10 --to FOLDER --size 1280x720 [--at 0.2,1,2] [--from 20] [--squad Hero_Plumb06]
// Pictures of all soldiers and heroes as battles show them, the player's and the same as enemies, and the triangles of their models; or one of each
// card whose name begins like that:
//   … -- cast --to FOLDER --size 1280x720 [--samples 2] [--distance 42] [--kinds Hero_,Veh_]
// Sequences of effects, and of buildings that fall, or that burn with a share of their health left, on an empty island:
//   … -- blasts --show FX_Explosion,BBuild_OilStor05 --to FOLDER --size 480x400 [--every 0.1] [--until 1.6] [--distance 24] [--left 0.2]
// Sequences of effects or statuses on some units:
//   … -- blasts --show Status_Slow,FX_SoupServed --on BDef_Cannon05,Troop_Deckhand05 --to FOLDER --size 640x400
// Sequences of the shots and blows of cards at a target, from the moment they leave:
//   … -- shots --cards Troop_Deckhand05,BDef_Cannon05 --to FOLDER --size 1280x720 [--target Troop_Opener05] [--team Defender] [--distance 55] [--turn -70]
var options = new Options(args.Length > 0 ? args : ["50,150,500", "600"]);
if (options.Scene == "soak")
    return SoakRun.Run(options);
if (options.Scene == "balance")
    return BalanceRun.Run(options);
if (options.Scene == "worth")
    return WorthRun.Run(options);
if (options.Scene == "raids")
    return RaidRun.Run(options);
if (options.Scene == "views")
    return ViewRun.Run(options);
if (options.Scene == "watch")
    return WatchRun.Run(options);
if (options.Scene == "marks")
    return MarkRun.Run(options);
if (options.Scene == "crowds")
    return CrowdingRun.Run(options);
if (options["beside"] is { } beside)
    return Comparison.Run(beside, options["in"] ?? ".", options.Scene, options.Frames, args);

int[]? size = options["size"]?.Split('x').Select(Parse).ToArray();
HostOptions hostOptions = size == null ? new HostOptions { Headless = true } : new HostOptions { Width = size[0], Height = size[1] };
if (options.Scene == "loop")
    return LoopRun.Run(options, hostOptions);

if (options.Scene is "cast" or "blasts" or "shots")
{
    Host.Start(hostOptions);
    return options.Scene switch { "cast" => CastRun.Run(options), "blasts" => BlastRun.Run(options), _ => ShotRun.Run(options) };
}

using var host = new BenchHost(hostOptions);
if (options.Scene == "spells")
    return SpellRun.Run(options);
if (options.Scene == "film")
    return FilmRun.Run(options);

var trial = new CrowdTrial();
trial.Load();
Console.WriteLine(trial.MeasureFirstDrops());
if (options["distance"] is { } distance)
    trial.LookFrom(float.Parse(distance, CultureInfo.InvariantCulture));
foreach (int soldiers in options.Scene.Split(',').Select(Parse))
    Console.WriteLine(trial.Measure(soldiers, options.Frames, options["picture"]));
return trial.Errors > 0 ? 1 : 0;

static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);
