/*
 * Turns the clip and animator JSON below a content folder into files for bundles. Find reads and
 * checks the clips, then the animators, because both the animators' check and the writer need the
 * clips. Each model's row is then merged with its kind by AnimatorKinds, and AnimatorWriter
 * generates the animator from the result; a file with "animator" skips both steps. Failed lookups
 * along the way leave as errors in the source file.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Packing;
using Ironvale.ContentBuild.Sound;

namespace Ironvale.ContentBuild.Motion;

/// <summary>
/// Provides clips and animators. Files in <c>animators</c> start with "kind" (a shared definition), "animators" (each model's kind and clip
/// overrides) or "animator" (a complete hand-written one).
/// </summary>
public sealed class MotionAssets : IAssetSource
{
    /// <summary>Clips are shared, so they have their own bundle.</summary>
    private const string CLIPS = "motion";

    private static readonly JsonDocumentOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, JsonObject> clips = Read(Path.Combine(content, "clips"), (text, name) => MotionValidator.CheckClip(text, name));
        // Keys such as "clips/people_throw.json" give "people_throw". CheckClip has already
        // required the "clip" field to equal this name, so the dictionary built for the writer
        // below can't meet a duplicate.
        HashSet<string> names = [.. clips.Keys.Select(file => Path.GetFileNameWithoutExtension(file))];
        Dictionary<string, JsonObject> files = Read(Path.Combine(content, "animators"), (text, _) => MotionValidator.CheckAnimators(text, names));
        var writer = new AnimatorWriter(
            clips.Values.ToDictionary(static clip => clip["clip"]!.GetValue<string>(), ClipInfo.Of),
            SoundBankBuilder.Loops(Path.Combine(content, SoundBankBuilder.FOLDER)));
        // The list is filled at once, so an error in an animator is thrown from this call and not
        // later, while the caller enumerates.
        return [.. clips.Select(clip => Pack(CLIPS, clip.Key, clip.Value, clip.Key)), .. Animators(files, writer)];
    }

    /// <summary>All animators as complete JSON, with their source files.</summary>
    private static IEnumerable<AssetFile> Animators(Dictionary<string, JsonObject> files, AnimatorWriter writer)
    {
        var kinds = new AnimatorKinds(files.Where(file => file.Value.ContainsKey("kind")));
        // A file with "kind" yields nothing here: it only feeds the definitions above.
        foreach ((string source, JsonObject file) in files)
        {
            if (file["animator"] is { } whole)
                yield return PackAnimator(whole.GetValue<string>(), file, source);

            foreach ((string name, JsonNode? row) in file["animators"]?.AsObject() ?? [])
                yield return PackAnimator(name, Write(writer, kinds, name, row!.AsObject(), source), source);
        }
    }

    /// <summary>
    /// Both steps report an unknown kind, state or clip as a KeyNotFoundException that doesn't know
    /// the file. A ContentException, as for a kind that inherits from itself, already names its
    /// source and passes through.
    /// </summary>
    private static JsonObject Write(AnimatorWriter writer, AnimatorKinds kinds, string name, JsonObject row, string source)
    {
        try
        {
            return writer.Write(name, kinds.With(row));
        }
        catch (KeyNotFoundException problem)
        {
            // The line is found by the name that the message quotes.
            throw new ContentException(source, 0, $"{name}: {problem.Message}");
        }
    }

    private static AssetFile PackAnimator(string name, JsonObject text, string source) =>
        Pack(ModelAssets.BundleOf(name), name + ".json", text, $"{source} ({name})");

    /// <summary>
    /// The folder is cut from names such as "clips/people_throw.json". OfText uses the JSON text as
    /// the version too, so an edit that changes only comments or layout doesn't change the asset.
    /// </summary>
    private static AssetFile Pack(string bundle, string file, JsonObject content, string source) =>
        AssetFile.OfText(bundle, Path.GetFileName(file), content.ToJsonString()) with { Source = source };

    /// <summary>All files of a folder by their path below the content folder.</summary>
    private static Dictionary<string, JsonObject> Read(string folder, Action<ContentNode, string> check) => !Directory.Exists(folder) ? [] : Directory
        .EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal)
        .ToDictionary(path => $"{Path.GetFileName(folder)}/{Path.GetFileName(path)}", path => Parse(path, check));

    /// <summary>
    /// The bytes are parsed twice: as ContentNode for the checks, whose errors belong to a node,
    /// and as JsonObject for merging and generating. The check comes first, so that later code can
    /// rely on required fields such as "length".
    /// </summary>
    private static JsonObject Parse(string path, Action<ContentNode, string> check)
    {
        byte[] text = File.ReadAllBytes(path);
        ContentNode written = ContentNode.Parse($"{Path.GetFileName(Path.GetDirectoryName(path))}/{Path.GetFileName(path)}", text);
        written.AsRecord();
        check(written, Path.GetFileNameWithoutExtension(path));
        return JsonNode.Parse(text, documentOptions: s_Options)!.AsObject();
    }
}
