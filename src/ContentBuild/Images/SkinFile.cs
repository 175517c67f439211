using System.Text.Json;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>
/// The schema of "skins.json": each skin's colours, and which drawings become which sprites. Every sprite is rendered once per skin from
/// the same drawing.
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

    public static SkinFile Read(string path) => JsonRecord.Read<SkinFile>(path, $"{UiSpriteSource.FOLDER}/{Path.GetFileName(path)}", s_Options);
}
