/*
 * Turns the command line into one call of the content tool and an exit code. Run matches the
 * arguments by command name and count, and either calls the tool directly or goes through a helper
 * below. Build and BuildData both send their problems through Report to the error stream, while
 * measurements and listings go to standard output.
 */
using Ironvale.ContentBuild.Checks;
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Progression;
using Ironvale.ContentBuild.Packing;
using Ironvale.ContentBuild.Images;
using Ironvale.ContentBuild.Sound;

namespace Ironvale.ContentBuild;

/// <summary>The command line of the content tool.</summary>
internal static class Commands
{
    /// <summary>
    /// Returns 0 for success, 1 if the work failed or found errors, and 2 if no command fits. A
    /// pattern without a slice needs the exact number of arguments, so "build" with only two paths
    /// prints the help; a slice such as "var names" accepts none or many.
    /// </summary>
    public static int Run(string[] args)
    {
        switch (args)
        {
            case ["build", var content, var work, var target]:
                return Build(content, new ContentBuilder(content, work, target), anyway: false);
            case ["watch", var content, var work, var target]:
                // Every callback makes a new ContentBuilder, so the problems of one round are not
                // carried into the next. The exit code of Build is dropped here, as watching goes
                // on regardless.
                ContentWatcher.Run(content, () => Build(content, new ContentBuilder(content, work, target), anyway: true));
                return 0;
            case ["number", var source, var target]:
                BuildNumber.Write(target, SourceNumber.Of(source));
                return 0;
            case ["data", var folder, var target]:
                return BuildData(folder, target);
            case ["fields", var className]:
                return FieldGuide.Write(className, Console.Out) ? 0 : 1;
            case ["pace", var folder]:
                return ProgressionReport.Write(folder, Console.Out) ? 0 : 1;
            case ["time", var file]:
                return TimeLoading(file);
            case ["models", var folder]:
                return BakeModels(folder);
            case ["sheet", var model, var image]:
                ModelSheet.Save(model, image);
                return 0;
            case ["ruins", var building, var image]:
                ModelSheet.Save(building, image, areRuined: true);
                return 0;
            case ["clips", var model, var image, .. var clips]:
                ClipSheet.Save(model, image, clips);
                return 0;
            case ["around", var model, var image, var clip]:
                ClipSheet.SaveAround(model, image, clip);
                return 0;
            case ["faces", var content]:
                // The share is a fraction that P0 prints as a percentage: 0.25 comes out as 25
                // percent.
                foreach ((string model, string clip, int side, float hidden) in FaceCover.FindWorst(content))
                    Console.WriteLine($"{hidden:P0} {model} {clip}, from side {side}");
                return 0;
            case ["grips", var content]:
                foreach ((string model, string clip, string arm, float gap) in GripCheck.FindWorst(content))
                    Console.WriteLine($"{gap:0.00} {model} {clip} {arm}");
                return 0;
            case ["colours"]:
                // Lists the squads as they look when they are not enemies first, then as enemies;
                // the cast gives the bracketed list its type.
                foreach (bool areEnemies in (ReadOnlySpan<bool>)[false, true])
                {
                    foreach ((string one, string other, float alike) in SquadColours.FindClosest(areEnemies))
                        Console.WriteLine($"{alike:0.00} {one} {other}{(areEnemies ? ", as enemies" : "")}");
                }

                return 0;
            case ["parade", var image, .. var models]:
                Lineup.Save(models, image);
                return 0;
            case ["portraits", var content, var text, var image]:
                PortraitSheet.Save(content, text, image);
                return 0;
            case ["pictures", var folder, var target]:
                UiSprites.Save(folder, target);
                return 0;
            case ["sounds", var folder, var recording, .. var names]:
                SoundDemo.Record(SoundBankBuilder.Make(folder, Path.Combine(Path.GetTempPath(), "ironvale-sounds")), recording, names);
                return 0;
            default:
                // Keep this text in step with the patterns above, since nothing ties the two
                // together. It goes to the error stream, so that redirected output never contains
                // it.
                Console.Error.WriteLine("""
                    build <content> <work> <target>      checks and packs all content, caching in <work>
                    watch <content> <work> <target>      repacks on every change, even if there are errors
                    number <source> <target>             numbers the build by the game's source
                    data <folder> <file>                 builds the design tables
                    fields <class>                       lists what content may set in a behaviour, component or data asset
                    pace <folder>                        simulates a playthrough and reports how long progression takes
                    time <file>                          measures how long the built tables take to load
                    models <folder>                      bakes every model to a separate file
                    sheet <model> <image>                renders all models whose names contain this text
                    ruins <building> <image>             renders what is left of these buildings when they are destroyed
                    clips <model> <image> <clip files>   renders a model's clips frame by frame
                    around <model> <image> <clip file>   renders a clip from eight sides, as seen in battles
                    faces <content>                      lists how much of soldiers' faces their weapons hide in each clip
                    grips <content>                      lists how far soldiers' tools are from their fists in each clip
                    colours                              lists how alike the squads of each side look in battles, the closest first
                    parade <image> <models>              renders models side by side at their in-game size
                    portraits <content> <text> <image>   renders the images of cards whose names contain this text
                    pictures <folder> <target>           renders the UI sprites
                    sounds <folder> <recording> <names>  records the sounds with these name prefixes, or all, to a WAV file
                    """);
                return 2;
        }
    }

    private static int BakeModels(string folder)
    {
        Directory.CreateDirectory(folder);
        // Recipes are baked concurrently, so no two may share a name or alias, or their workers
        // would write to the same file.
        Parallel.ForEach(ModelCatalogue.All, recipe =>
        {
            // The model is baked once and the same bytes are written under each name: a recipe
            // with two aliases gives three identical files.
            byte[] file = ModelFile.Write(ModelCatalogue.Make(recipe));
            foreach (string name in recipe.Aliases.Prepend(recipe.Name))
                File.WriteAllBytes(Path.Combine(folder, name + ".model"), file);
        });
        return 0;
    }

    /// <summary>
    /// With anyway set, errors are shown as warnings and the result is 0 even if the builder did
    /// not finish; otherwise the result follows the builder.
    /// </summary>
    private static int Build(string content, ContentBuilder builder, bool anyway)
    {
        bool done = builder.Build(anyway);
        // Must come after the call above, so that the problems which that build found are there to
        // print.
        Report(content, builder.Problems, anyway);
        return done || anyway ? 0 : 1;
    }

    private static void Report(string content, IEnumerable<Problem> problems, bool anyway)
    {
        var locator = new ProblemLocator(content);
        // False sorts before true, so the descending order prints warnings first and leaves the
        // errors at the end, where they are easiest to see in a console. Distinct compares the
        // finished lines, so problems that read the same are printed once.
        IEnumerable<string> lines = problems.OrderByDescending(problem => problem.IsWarning)
            .Select(problem => locator.Describe(problem, anyway || problem.IsWarning ? "warning" : "error")).Distinct();
        foreach (string line in lines)
            Console.Error.WriteLine(line);
    }

    private static int TimeLoading(string file)
    {
        // Only the load lies between the two clock readings, including the time to print any
        // messages it passes to the callback; counting and printing the result come afterwards.
        long start = System.Diagnostics.Stopwatch.GetTimestamp();
        DesignTables tables = DesignTables.Load(file, Console.Error.WriteLine);
        double milliseconds = System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Console.WriteLine($"{tables.Soldiers.Count} soldiers, {tables.Abilities.Count} abilities in {milliseconds:0} ms");
        return 0;
    }

    private static int BuildData(string folder, string target)
    {
        DesignSheets sheets = DesignSheets.Build(folder);
        // The locator expects the content folder, which is the parent of the tables' folder: for
        // "content/data" it gets "content/data/..".
        Report(Path.Combine(folder, ".."), sheets.Problems, anyway: false);
        // The target is written even if there are errors, so a caller must go by the exit code and
        // not by the existence of the file.
        sheets.WriteTo(target);
        // Warnings alone still give 0; a single error gives 1.
        return sheets.Problems.Any(problem => !problem.IsWarning) ? 1 : 0;
    }
}
