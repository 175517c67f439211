namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Brings assets that are made in code or need work before they are packed: models, sounds, pictures. The build finds
/// every class that implements it.
/// </summary>
public interface IAssetSource
{
    /// <param name="content">The folder that designers edit.</param>
    /// <param name="work">A folder for what is worth keeping until the next build. It may be gone at any time.</param>
    IEnumerable<AssetFile> Find(string content, string work);
}
