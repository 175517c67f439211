using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Store;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the sprites of the store's packs: their still lifes, and each hero from the knees up.</summary>
public sealed class PackPortraits : IAssetSource
{
    private const string BUNDLE = "sprites/storeitems", HERO = "Hero_", FIGURE = "_Inv01";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        foreach (ModelRecipe pack in StorePacks.All)
            yield return Take(pack.Name, ModelVersions.VersionOf(pack), () => new Portrait(pack).Square());
        foreach (ModelRecipe hero in ModelCatalogue.All.Where(static recipe => recipe.Name.StartsWith(HERO) && recipe.Name.EndsWith(FIGURE)))
            yield return Take(
                "Bundle_" + hero.Name[..^FIGURE.Length], versions[hero.Name] + " soft", () => new Portrait(hero) { HasSoftEdges = true }.FromTheKnees());
    }

    private static AssetFile Take(string image, string version, Func<byte[]> paint) =>
        new(BUNDLE, image + ".png", $"{version} {Portrait.VERSION}", paint) { Source = $"the image {image}" };
}
