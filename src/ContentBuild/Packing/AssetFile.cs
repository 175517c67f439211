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

    public string Name => Path.GetFileNameWithoutExtension(File);
}
