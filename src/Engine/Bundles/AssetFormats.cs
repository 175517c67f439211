using System.Text;

namespace Ironvale.Engine;

/// <summary>The registry of asset formats. JSON files are identified by their first field, other files by their extension.</summary>
public static class AssetFormats
{
    public const string SCENE = "scene";
    public const string TEXT_ENDING = ".json";

    private static readonly AssetFormat s_Raw = AssetFormat.Of(bytes => new RawAsset(bytes));

    /// <summary>An image can be loaded as a texture or as a sprite.</summary>
    private static readonly AssetFormat s_Image = new(
        [typeof(Texture), typeof(Sprite)],
        (_, file) => ImageTexture.Open(file),
        (image, _) => MakeImage((ImageTexture)image));

    private static readonly Dictionary<string, AssetFormat> s_All = new()
    {
        ["template"] = AssetFormat.OfText((text, maker) => maker.Templates.ReadTemplate(text)),
        ["asset"] = AssetFormat.OfText((text, maker) => maker.MakeData(text)),
        ["material"] = AssetFormat.OfText((text, _) => MaterialReader.Read(text)),
        ["mesh"] = AssetFormat.OfText((text, _) => MeshReader.Read(text)),
        ["animator"] = AssetFormat.OfText((text, maker) => maker.Animators.Read(text["animator"]!.AsText(), text)),
        [SCENE] = new([], (name, file) => ContentNode.Parse(name, file()), (_, _) => []),
        [".manifest"] = AssetFormat.Of(bytes => BundleManifest.Read(bytes)),
        ["clip"] = AssetFormat.Of(ReadClip),
        [".model"] = AssetFormat.Of(ModelFile.Read),
        [".png"] = s_Image,
        [".jpg"] = s_Image,
        [".sheet"] = new([typeof(SpriteSheet)], (_, file) => SpriteSheet.Read(file), (sheet, _) => [((SpriteSheet)sheet).Publish()]),
        [".wav"] = AssetFormat.Of(bytes => WavFile.Read(bytes)),
        [".bytes"] = s_Raw,
        [".txt"] = s_Raw,
    };

    public static AssetFormat? Find(string key) => s_All.GetValueOrDefault(key);

    /// <summary>Returns the key of a file's format, or null if the file is not an asset.</summary>
    /// <param name="file">Only the extension is used.</param>
    /// <param name="bytes">Inspected for JSON files only.</param>
    /// <param name="source">The file name to use in error messages.</param>
    public static string? KeyOf(string file, byte[] bytes, string? source = null)
    {
        string key = Path.GetExtension(file).ToLowerInvariant();
        if (key == TEXT_ENDING)
        {
            ContentNode text = ContentNode.Parse(source ?? file, bytes);
            key = text.AsRecord() is [var first, ..] ? first.Key : throw text.Error("The file is empty");
        }

        return s_All.ContainsKey(key) ? key : null;
    }

    /// <summary>Images are drawn at many sizes, mostly scaled down.</summary>
    private static EngineObject[] MakeImage(ImageTexture texture)
    {
        texture.Filter = TextureFilter.Mipmaps;
        return [texture, Sprite.Of(texture)];
    }

    private static AnimationClip ReadClip(byte[] bytes)
    {
        using var text = System.Text.Json.JsonDocument.Parse(
            Encoding.UTF8.GetString(bytes), new() { CommentHandling = System.Text.Json.JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return ClipReader.Read(text.RootElement.GetProperty("clip").GetString()!, text.RootElement);
    }
}
