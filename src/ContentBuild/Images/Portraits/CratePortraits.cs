/*
 * Gives each catalogue recipe named Cargo…_Model01 one square PNG in sprites/cargo, with its
 * version computed on enumeration and its rendering left to the asset's delegate.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the sprites of the closed reward crates.</summary>
public sealed class CratePortraits : IAssetSource
{
    /// <summary>
    /// Replaced at the end of the name: Cargo_A_Model01 becomes Cargo_A_Image01.
    /// </summary>
    private const string MODEL = "_Model01";

    public IEnumerable<AssetFile> Find(string content, string work) =>
        from crate in ModelCatalogue.All
        where crate.Name.StartsWith("Cargo") && crate.Name.EndsWith(MODEL)
        let image = crate.Name[..^MODEL.Length] + "_Image01"
        select new AssetFile("sprites/cargo", image + ".png", Portrait.GetVersion(crate), () => new Portrait(crate).Square())
        {
            Source = $"the image {image}",
        };
}
