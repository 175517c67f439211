using System.Text.Json;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>
/// What designers write in "skins.json": the colours of each skin, and which drawings become which sprites. Every sprite
/// is drawn once for each skin, out of the same drawing.
/// </summary>
public sealed record SkinFile(
    Dictionary<string, Dictionary<string, string>> Skins,
    Dictionary<string, SkinState> States,
    List<SkinSprite> Sprites)
{
    private static readonly JsonSerializerOptions s_Options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
    };

    public static SkinFile Read(string path) => WrittenRecord.Read<SkinFile>(path, $"{InterfacePictureSource.FOLDER}/{Path.GetFileName(path)}", s_Options);
}
