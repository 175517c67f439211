using System.Text.Json;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>What designers write in "composed.json": pictures that are put together out of icons, by bundle and name.</summary>
/// <param name="Icons">Beginnings of icons' names, and the bundle that holds these icons as pictures of their own.</param>
/// <param name="Pictures">By bundle, then by name: frame, icons, and what to do with them.</param>
internal sealed record ComposedFile(Dictionary<string, string> Icons, Dictionary<string, Dictionary<string, string>> Pictures)
{
    private const string FILE = "composed.json";

    /// <summary>Where its author finds it.</summary>
    public const string SOURCE = InterfacePictureSource.FOLDER + "/" + FILE;

    private static readonly JsonSerializerOptions s_Options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    public static ComposedFile Read(string folder) => WrittenRecord.Read<ComposedFile>(Path.Combine(folder, FILE), SOURCE, s_Options);
}
