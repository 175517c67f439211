/*
 * Write reads the list, resolves each pattern against the bundle states of the named set, adds the
 * dependencies and writes the result below the current platform's name. The sets must have been
 * packed before, since patterns match the names in their States. An unknown set or bundle throws a
 * ContentException.
 */
using System.Text.Json;

namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Lists the intro's bundles and their dependencies, which the game opens without asking a server. <c>content/intro.json</c> names them by
/// content set; a trailing "*" matches any suffix.
/// </summary>
internal static class ShippedBundles
{
    private const string LIST = "intro.json";
    private const string FOLDER = "AssetBundles";
    private const string MANIFEST = "intro_bundle_manifest.json";

    private static readonly JsonSerializerOptions s_Options = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static void Write(string content, string target, IReadOnlyDictionary<string, BundleSet> sets)
    {
        string list = Path.Combine(content, LIST);
        // Without a list the manifest is still written, with no sets in it.
        Dictionary<string, string[]> wanted = File.Exists(list) ? JsonRecord.Read<Dictionary<string, string[]>>(list, LIST, s_Options) : [];
        Dictionary<string, string[]> shipped = wanted.ToDictionary(set => set.Key, set => Choose(Find(sets, set.Key), set.Value));
        string manifest = Json.Write(new Dictionary<string, object> { [App.Platform] = shipped }, indented: true),
            path = Path.Combine(target, FOLDER, MANIFEST);
        // An unchanged manifest isn't rewritten.
        if (!File.Exists(path) || File.ReadAllText(path) != manifest)
            SafeFile.Write(path, manifest);
    }

    private static BundleSet Find(IReadOnlyDictionary<string, BundleSet> sets, string name) => sets.GetValueOrDefault(name)
        ?? throw new ContentException(LIST, 1, $"There is no content set \"{name}\"; expected one of {string.Join(", ", sets.Keys)}");

    /// <summary>
    /// Patterns may overlap and bundles may share dependencies, so duplicates are dropped. Sorting
    /// keeps the text comparable between builds.
    /// </summary>
    private static string[] Choose(BundleSet set, string[] patterns) =>
    [
        .. patterns.SelectMany(pattern => Match(set, pattern)).SelectMany(set.WithDependencies).Distinct().Order(StringComparer.Ordinal),
    ];

    private static string[] Match(BundleSet set, string pattern)
    {
        // "ui_*" matches "ui_main" and also "ui_" itself; "*" alone matches all the set's bundles.
        // Without a star the name has to be equal, including case.
        string[] found = [.. set.States.Keys.Where(name => pattern.EndsWith('*') ? name.StartsWith(pattern[..^1], StringComparison.Ordinal) : name == pattern)];
        return found.Length > 0 ? found : throw new ContentException(LIST, 1, $"There is no bundle \"{pattern}\"");
    }
}
