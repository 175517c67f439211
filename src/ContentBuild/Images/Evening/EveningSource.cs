using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>Provides the view from the pier on which Ironvale's crates land.</summary>
public sealed class EveningSource : IAssetSource
{
    /// <summary>Increment when the painting changes, to invalidate the cache.</summary>
    private const int VERSION = 3;

    public IEnumerable<AssetFile> Find(string content, string work) =>
    [
        new AssetFile(PackedNames.RESOURCES, "View_Evening.jpg", $"{VERSION}", EveningView.Paint) { Source = $"the painting of {nameof(EveningView)}" },
    ];
}
