/*
 * Gives each item model one square PNG under its own name in sprites/items, with the version
 * computed on enumeration and the rendering left to the asset's delegate.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Items;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the sprites of the items, rendered from their models.</summary>
public sealed class ItemPortraits : IAssetSource
{
    public IEnumerable<AssetFile> Find(string content, string work) =>
        from item in ItemModels.All
        select new AssetFile("sprites/items", item.Name + ".png", Portrait.GetVersion(item), () => new Portrait(item).Square())
        {
            Source = $"the image {item.Name}",
        };
}
