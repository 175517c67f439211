using System.Text.Json;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>What designers write in "composed.json": pictures that are put together out of icons, by bundle and name.</summary>
/// <param name="Icons">Beginnings of icons' names, and the bundle that holds these icons as pictures of their own.</param>
/// <param name="Pictures">By bundle, then by name: frame, icons, and what to do with them.</param>
internal sealed record ComposedFile(Dictionary<string, string> Icons, Dictionary<string, Dictionary<string, string>> Pictures)
{
    private static readonly JsonSerializerOptions s_Options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    public static ComposedFile Read(string path) => JsonSerializer.Deserialize<ComposedFile>(File.ReadAllText(path), s_Options)!;
}
