namespace Ironvale.ContentBuild.Packing;

/// <summary>A file on its way into a bundle.</summary>
/// <param name="Bundle">In lower case, with folders: "soldier/troop_rifle". See <see cref="PackedNames.RESOURCES"/>.</param>
/// <param name="File">Folders, name and ending inside the bundle; the asset is called by the name.</param>
/// <param name="Version">Changes whenever the bytes would: the result of <see cref="Make"/> is kept under it.</param>
/// <param name="Make">Works the bytes out; runs on any thread.</param>
public sealed record AssetFile(string Bundle, string File, string Version, Func<byte[]> Make)
{
    /// <summary>Where a person would mend it: a file below the content folder or a class.</summary>
    public string Source { get; init; } = File;

    /// <summary>Making it takes no longer than reading it.</summary>
    public bool IsCheap { get; init; }

    /// <summary>Gives way to another asset of the same name and kind.</summary>
    public bool IsFallback { get; init; }

    public string Name => Path.GetFileNameWithoutExtension(File);

    /// <summary>A file that is packed as it is.</summary>
    public static AssetFile Of(string bundle, string file, string path, string source)
    {
        var info = new FileInfo(path);
        return new AssetFile(bundle, file, $"{info.LastWriteTimeUtc.Ticks}-{info.Length}", () => System.IO.File.ReadAllBytes(path))
        {
            Source = source,
            IsCheap = true,
        };
    }

    /// <summary>A short text that the build itself writes.</summary>
    public static AssetFile OfText(string bundle, string file, string text) =>
        new(bundle, file, text, () => System.Text.Encoding.UTF8.GetBytes(text)) { IsCheap = true };
}
