using System.Text.Json;
using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Effects;

/// <summary>Turns the files in <c>content/effects</c> into templates and data assets, one for each entry under "assets".</summary>
internal sealed class EffectAssets : IAssetSource
{
    private const string FOLDER = "effects";

    private static readonly JsonDocumentOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        string folder = Path.Combine(content, FOLDER);
        if (!Directory.Exists(folder))
            return [];
        Dictionary<string, JsonNode> files = Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal).ToDictionary(SourceOf, Parse);
        var presets = new Presets(files.Values.SelectMany(static file => file["presets"]?.AsObject() ?? []));
        return [.. from file in files from asset in file.Value["assets"]?.AsObject() ?? [] select Pack(presets, asset.Key, asset.Value!, file.Key)];
    }

    private static AssetFile Pack(Presets presets, string name, JsonNode written, string source)
    {
        // A plain list is the most common entry: an effect made of these layers.
        JsonNode entry = written is JsonArray ? new JsonObject { ["is"] = "effect", ["layers"] = written.DeepClone() } : written.DeepClone();
        entry["id"] = name;
        try
        {
            return AssetFile.OfText(FOLDER, name + ".json", presets.Expand(entry).ToJsonString()) with { Source = $"{source} ({name})" };
        }
        catch (KeyNotFoundException problem)
        {
            throw new ContentException(source, 1, $"{name}: {problem.Message}");
        }
    }

    private static string SourceOf(string path) => $"{FOLDER}/{Path.GetFileName(path)}";

    private static JsonNode Parse(string path)
    {
        byte[] text = File.ReadAllBytes(path);

        // The content reader reports syntax errors with file and line.
        ContentNode.Parse(SourceOf(path), text).AsRecord();
        return JsonNode.Parse(text, documentOptions: s_Options)!;
    }
}
