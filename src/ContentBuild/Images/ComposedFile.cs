using System.Text.Json;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>The schema of "composed.json": images composed from icons, by bundle and name.</summary>
/// <param name="Icons">Maps icon name prefixes to the bundle that holds those icons as separate images.</param>
/// <param name="Pictures">By bundle, then by name: frame, icons and options.</param>
internal sealed record ComposedFile(Dictionary<string, string> Icons, Dictionary<string, Dictionary<string, string>> Pictures)
{
    private const string FILE = "composed.json";

    /// <summary>The path used in error messages.</summary>
    public const string SOURCE = UiSpriteSource.FOLDER + "/" + FILE;

    private static readonly JsonSerializerOptions s_Options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    public static ComposedFile Read(string folder) => JsonRecord.Read<ComposedFile>(Path.Combine(folder, FILE), SOURCE, s_Options);
}
