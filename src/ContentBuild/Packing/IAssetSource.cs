namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Provides assets that are generated or processed before packing: models, sounds, images. The build discovers every implementation.
/// </summary>
public interface IAssetSource
{
    /// <param name="content">The folder that designers edit.</param>
    /// <param name="work">A cache folder that persists between builds but may be deleted at any time.</param>
    IEnumerable<AssetFile> Find(string content, string work);
}
