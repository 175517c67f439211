/*
 * ReadAll loads each text asset through Get, which runs its format's Make. While an asset is being
 * made, the references in it come back through TryFind and TemplateText, which record the
 * dependency and may load the asset they find, so loading follows references in depth. Errors go
 * to the problem list shared with the caller, and reading continues with the next asset.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Loads all hand-written assets as the game would, recording their dependencies and all errors.</summary>
public sealed class PackedContent : IContent
{
    /// <summary>
    /// Leads from the file in which a reference stands to the asset that owns it, whose Needs then
    /// grow.
    /// </summary>
    private readonly Dictionary<string, PackedAsset> m_BySource = [];
    private readonly AssetMaker m_Maker;
    private readonly List<Problem> m_Problems;

    /// <summary>The UI sprite sheets are always loaded, so their sprites don't count as dependencies.</summary>
    private readonly HashSet<string> m_OnSheets;

    public PackedContent(IEnumerable<PackedAsset> assets, List<Problem> problems)
    {
        m_Problems = problems;
        m_Maker = new AssetMaker(this);
        All = [.. assets];
        foreach (PackedAsset asset in All)
            m_BySource[asset.File.Source] = asset;
        ByName = All.ToLookup(asset => asset.File.Name, StringComparer.OrdinalIgnoreCase);
        m_OnSheets = [.. All.Where(asset => asset.Format.Gives(typeof(SpriteSheet))).SelectMany(sheet => SpriteSheet.ReadNames(sheet.Bytes))];
    }

    public ILookup<string, PackedAsset> ByName { get; }

    public IReadOnlyList<PackedAsset> All { get; }

    public void ReadAll()
    {
        foreach (PackedAsset asset in All.Where(asset => asset.IsText))
            Get(asset);
    }

    /// <summary>The assets of a file, read at most once.</summary>
    public EngineObject[] Get(PackedAsset asset)
    {
        // Null means not read yet. A failed read stores an empty array, so its errors aren't
        // reported again on the next call.
        if (asset.Assets == null)
            m_Maker.Make(() => asset.Assets = Read(asset));
        return asset.Assets!;
    }

    public bool TryFind(ContentNode name, Type kind, out EngineObject? asset)
    {
        asset = null;
        // A sprite on a UI sheet counts as found, though asset stays null and no dependency is
        // recorded.
        if (ByName[name.Text].FirstOrDefault(one => one.Format.Gives(kind)) is not { } found)
            return kind == typeof(Sprite) && m_OnSheets.Contains(name.Text);
        // Recorded before loading, so the dependency is kept even if the found asset has errors.
        // For an image the result is true with a null asset.
        m_BySource[name.File].Needs.Add(found);
        // Images and sounds are not decoded just to resolve a reference.
        if (found.IsText)
            asset = Array.Find(Get(found), kind.IsInstanceOfType);
        return true;
    }

    /// <summary>
    /// Gives the parsed text of a template instead of its objects, and counts as a dependency just
    /// the same.
    /// </summary>
    public ContentNode? TemplateText(ContentNode name)
    {
        if (ByName[name.AsText()].FirstOrDefault(one => one.Format.Gives(typeof(Template))) is not { } found)
            return null;
        m_BySource[name.File].Needs.Add(found);
        return (ContentNode)found.Decoded;
    }

    public void Report(ContentException problem) => m_Problems.Add(Problem.At(problem.File, problem.Line, problem.Problem));

    private EngineObject[] Read(PackedAsset asset)
    {
        try
        {
            if (asset.Key == AssetFormats.SCENE)
                asset.SceneRoots = m_Maker.Templates.ReadScene((ContentNode)asset.Decoded);
            EngineObject[] made = asset.Format.Make(asset.Decoded, m_Maker);
            foreach (EngineObject one in made)
                one.Name = asset.File.Name;
            return made;
        }
        catch (ContentException problem)
        {
            Report(problem);
            return [];
        }
        catch (Exception problem) when (problem is InvalidDataException or System.Text.Json.JsonException or KeyNotFoundException or InvalidOperationException)
        {
            // These exceptions carry no position in the content, so the problem points to the
            // file's first line.
            m_Problems.Add(Problem.At(asset.File.Source, 1, problem.Message));
            return [];
        }
    }
}
