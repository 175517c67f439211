/*
 * Runs one build from start to end: Build takes a lock on the work folder, starts a headless Host,
 * and BuildAll then finds the files, reads the tables, loads the assets, runs the checks and
 * packs. Each stage adds to the shared list m_Problems, and unless the caller packs anyway, errors
 * stop the build before anything is written to the target folder. Content errors that are thrown
 * become entries in that list too. The steps in Pack depend on what the loading stage left in the
 * PackedContent.
 */
using System.Diagnostics;
using Ironvale.ContentBuild.Checks;
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Images;
using Ironvale.ContentBuild.Sound;
using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Checks the content folder and packs it for game and server.</summary>
public sealed class ContentBuilder(string content, string work, string target)
{
    private const string STATE = "state.json";
    private const string LOCK = "lock";
    private const int PAUSE = 100;

    private readonly List<Problem> m_Problems = [];
    private readonly BuildCache m_Made = new(Path.Combine(work, "made"));

    public IReadOnlyList<Problem> Problems => m_Problems;

    /// <param name="anyway">Packs despite problems, leaving out the invalid content.</param>
    /// <returns>False if there are errors.</returns>
    public bool Build(bool anyway)
    {
        using FileStream turn = AcquireLock();
        try
        {
            return BuildAll(anyway);
        }
        catch (ContentException problem)
        {
            Report(problem);
            return false;
        }
        catch (DesignException problems)
        {
            m_Problems.AddRange(problems.Problems);
            return false;
        }
        catch (IOException problem)
        {
            // An editor may be writing the file right now.
            m_Problems.Add(new Problem("content", "", "", problem.Message));
            return false;
        }
        catch (AggregateException problems) when (problems.InnerExceptions.All(problem => problem is ContentException))
        {
            // Parallel queries wrap what their workers throw. The filter lets an aggregate that
            // holds anything but content errors pass on to the caller.
            foreach (ContentException problem in problems.InnerExceptions.Cast<ContentException>())
                Report(problem);
            return false;
        }
        finally
        {
            // Runs on success and failure alike, and before the lock is released, since turn is
            // disposed only when the method ends.
            Host.Dispose();
        }
    }

    /// <summary>Several projects may pack at the same time and share one cache.</summary>
    private FileStream AcquireLock()
    {
        string path = Path.Combine(work, LOCK);
        Directory.CreateDirectory(work);
        // The open handle is the lock: FileShare.None makes a second open fail until the first is
        // disposed. The file itself stays behind, so its existence says nothing about whether a
        // build is running.
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                // The filter reaches this only if the file exists, which means that it is in use.
                // Other IO errors, such as a file that can't be created, would never go away by
                // waiting and are thrown.
                Thread.Sleep(PAUSE);
            }
        }
    }

    private bool BuildAll(bool anyway)
    {
        long start = Stopwatch.GetTimestamp();
        Game.GameWorld.Register();
        Host.Start(new HostOptions { Headless = true });
        Shader.Folders.Add(Path.Combine(content, "shaders"));
        // Searches in the background while this thread reads the tables.
        Task<AssetFile[]> files = Task.Run(FindFiles);
        DesignSheets sheets = DesignSheets.Build(Path.Combine(content, "data"));
        m_Problems.AddRange(sheets.Problems);
        // Without readable tables there is nothing to check against. The search has to end first,
        // because returning disposes Host and frees the work folder for another build.
        if (!sheets.IsReadable && !anyway)
        {
            // Waits without throwing the errors that follow from those of the tables.
            Task.WhenAny(files).Wait();
            return false;
        }

        // Only problems added from here on stop the build at the next test. With 3 problems from
        // readable tables and none from the assets, the checks still run, and isValid decides.
        int known = m_Problems.Count;
        // GetResult on the awaiter rethrows the search's own exception, where Result would wrap it
        // in an aggregate.
        var packed = new PackedContent(FindAssets(files.GetAwaiter().GetResult(), sheets), m_Problems);
        packed.ReadAll();
        // The checks would report an unreadable asset again wherever it is needed.
        if (m_Problems.Count > known && !anyway)
            return false;

        Check(packed, sheets);
        PlainFiles.Check(content, Report);
        // Warnings alone leave the build valid. When packing anyway, errors still make the method
        // return false at the end.
        bool isValid = m_Problems.TrueForAll(static problem => problem.IsWarning);
        if (!isValid && !anyway)
            return false;

        int count = Pack(packed);
        sheets.WriteTo(Path.Combine(target, "sheets"));
        // Comes after Pack, which still takes files from the cache.
        m_Made.DeleteUnused();
        Console.WriteLine($"Content: {packed.All.Count} assets, {count} bundles packed, {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s");
        return isValid;
    }

    /// <summary>
    /// Creates each concrete source by reflection, so an implementation needs a parameterless
    /// constructor. Sorting by type name keeps the order of the files the same from build to build.
    /// </summary>
    private AssetFile[] FindFiles() =>
    [
        .. from type in typeof(IAssetSource).Assembly.GetTypes()
           where typeof(IAssetSource).IsAssignableFrom(type) && !type.IsAbstract
           orderby type.FullName
           from file in ((IAssetSource)Activator.CreateInstance(type)!).Find(content, work)
           select file,
    ];

    private List<PackedAsset> FindAssets(AssetFile[] files, DesignSheets sheets)
    {
        List<PackedAsset> assets = [];
        foreach (AssetFile file in files.Concat(ImageAliases.Of(files, sheets.Tables)).Concat(SheetAssets.Of(sheets.Rows)).Concat(CampTemplates.Of(sheets)))
        {
            // Comes before the constructor that may throw, so a file with an error is registered
            // with the cache as well.
            m_Made.Keep(file);
            try
            {
                assets.Add(new PackedAsset(file, m_Made));
            }
            catch (ContentException problem)
            {
                Report(problem);
            }
        }

        // A generated default gives way to a written asset with the same name and format key. If a
        // model's default template and a hand-written template are both called Troop_Rifle, only
        // the hand-written one remains.
        HashSet<(string, string)> written = [.. assets.Where(asset => !asset.File.IsFallback).Select(asset => (asset.File.Name, asset.Key))];
        assets.RemoveAll(asset => asset.File.IsFallback && written.Contains((asset.File.Name, asset.Key)));
        // Has to follow the removal above, or each replaced default would be reported as a
        // duplicate name.
        m_Problems.AddRange(CheckNames(assets));
        return assets;
    }

    /// <summary>The game looks up assets by name alone, and bundles in lower case. Only images may be in several bundles.</summary>
    private static IEnumerable<Problem> CheckNames(IReadOnlyCollection<PackedAsset> assets) =>
        (from same in assets.Where(asset => asset.IsText).GroupBy(asset => (asset.File.Name.ToLowerInvariant(), asset.Key))
         from other in same.Skip(1)
         select Problem.At(other.File.Source, 1, $"{same.First().File.Source} already has this name; rename one of them"))
        .Concat(
            from bundle in assets.Select(asset => asset.File.Bundle).Distinct()
            where bundle != bundle.ToLowerInvariant()
            select new Problem($"bundles/{bundle}", "", "", "write the folder's name in lower case"));

    private void Report(ContentException problem) => m_Problems.Add(Problem.At(problem.File, problem.Line, problem.Problem));

    private void Check(PackedContent packed, DesignSheets design)
    {
        // Checks look up assets by name, ignoring case. The format is tested before the file is
        // loaded, so asking an image for a template doesn't decode the image.
        ILookup<string, AssetSource> assets = packed.All.ToLookup(
            asset => asset.File.Name,
            asset => new AssetSource(
                asset.File.Name, asset.File.Bundle, asset.File.Source,
                kind => asset.Format.Gives(kind) ? Array.Find(packed.Get(asset), kind.IsInstanceOfType) : null)
            {
                SceneRoots = asset.SceneRoots,
            },
            StringComparer.OrdinalIgnoreCase);
        var set = new ContentSet(design, assets, SoundBankBuilder.Names(Path.Combine(content, SoundBankBuilder.FOLDER)));
        foreach (Type type in typeof(IContentCheck).Assembly.GetTypes().Where(type => typeof(IContentCheck).IsAssignableFrom(type) && !type.IsAbstract))
            m_Problems.AddRange(((IContentCheck)Activator.CreateInstance(type)!).Check(set));
    }

    private int Pack(PackedContent packed)
    {
        string statePath = Path.Combine(target, STATE);
        // Without a state file, as on a first build, no bundle has a known state.
        Dictionary<string, BundleState> known = File.Exists(statePath) ? Json.Read<Dictionary<string, BundleState>>(File.ReadAllText(statePath)) ?? [] : [];
        m_Made.BuildMissing(packed.All.Select(asset => asset.File));
        int count = 0;
        Dictionary<string, BundleSet> sets = [];
        foreach (string set in new[] { PackedNames.GAME_SET, PackedNames.DATA_SET })
        {
            var bundles = new BundleSet(set, FolderOf(set), known);
            // SetOf puts every bundle it doesn't list into the game's set, so resources has to be
            // excluded here; it is packed separately below.
            count += bundles.Write(packed.All.Where(asset => asset.File.Bundle != PackedNames.RESOURCES && PackedNames.SetOf(asset.File.Bundle) == set));
            sets[set] = bundles;
        }

        // Needs the states of both sets, and runs before resources is added, so the intro's list
        // can't name that set.
        ShippedBundles.Write(content, target, sets);
        PlainFiles.Write(content, target);
        IslandData.WriteLevels(target, FindIslands(packed));
        m_Made.Copy(
            SoundBankBuilder.Find(Path.Combine(content, SoundBankBuilder.FOLDER), Path.Combine(work, "sounds")), Path.Combine(target, SoundBankBuilder.FILE));

        var resources = new BundleSet(PackedNames.RESOURCES, target, known);
        count += resources.Pack(PackedNames.RESOURCES, [.. packed.All.Where(asset => asset.File.Bundle == PackedNames.RESOURCES)]);
        sets[PackedNames.RESOURCES] = resources;
        // Written last, so an exception in an earlier step leaves the previous state file in
        // place. ToDictionary throws on a repeated key, so a bundle name may occur in one set
        // only.
        SafeFile.Write(statePath, Json.Write(sets.Values.SelectMany(set => set.States).ToDictionary()));
        return count;
    }

    /// <summary>
    /// Maps a level's name to its island's data name. SceneRoots is null for assets that aren't
    /// scenes or couldn't be read, and these are passed over. Inactive objects are searched too.
    /// </summary>
    private static Dictionary<string, string> FindIslands(PackedContent packed) => new(
        from level in packed.All
        from root in level.SceneRoots ?? []
        let island = root.GetBelow<HomeIsland>(inactive: true)
        where island != null
        orderby level.File.Name
        select KeyValuePair.Create(level.File.Name, island.DataName));

    private string FolderOf(string set) => Path.Combine(target, Game.AssetBundleUtil.GetPackedPath(set));
}
