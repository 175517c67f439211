using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Bench.Rates;

// Whether the game is the same at every frame rate. Shows frames on simulated displays, and plays gestures, effects, attacks, heals, spells
// and so many battles at 30, 60, 144 and 240 frames a second. Ends with 1 and names what differs:
//   dotnet run -c Release --project bench/Rates [-- all 40] [--jobs 4]        (battles)
// Only a part of it:
//   … -- displays|gestures|effects|cards|spells|battles 40
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
const double LARGEST_DIFFERENCE = .02, LARGEST_DIFFERENCE_OF_BATTLES = .05;
int[] rates = [30, 60, 144, 240];
(string Name, Action<RateTrial> Run)[] trials =
    [("gestures", GestureTrial.Run), ("effects", EffectTrial.Run), ("cards", CardTrial.Run), ("spells", SpellTrial.Run)];
var options = new Options(args is [['-', ..], ..] or [] ? ["all", "40", .. args] : args);
if (Ironvale.Bench.Battle.Workers.IsWorker(options))
    return BattleTrial.Work(options, rates);

// The game's log would drown the report.
TextWriter report = Console.Out;
Console.SetOut(TextWriter.Null);
List<string> faults = [];
bool Includes(string part) => options.Scene == "all" || options.Scene == part;
if (Includes("displays"))
    faults.AddRange(PacingTrial.Run(report));
var table = new RateTable(report, rates);
foreach ((string name, Action<RateTrial> run) in trials.Where(trial => Includes(trial.Name)))
{
    Dictionary<string, Measure>[] measures = Array.ConvertAll(rates, rate =>
    {
        using var trial = new RateTrial(rate);
        run(trial);
        faults.AddRange(trial.Errors);
        return trial.Measures;
    });
    faults.AddRange(table.Print(name, measures, LARGEST_DIFFERENCE));
}

if (Includes("battles"))
{
    double[] seconds = BattleTrial.Run(options, rates);
    Dictionary<string, Measure>[] measures =
        Array.ConvertAll(seconds, static mean => new Dictionary<string, Measure> { ["mean length"] = new(mean) });
    faults.AddRange(table.Print("battles", measures, LARGEST_DIFFERENCE_OF_BATTLES));
}

report.WriteLine(faults.Count == 0 ? "Everything agrees." : $"Differs: {string.Join(", ", faults)}");
return faults.Count == 0 ? 0 : 1;
