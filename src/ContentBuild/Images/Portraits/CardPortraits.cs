using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the card portraits, rendered from the models.</summary>
public sealed class CardPortraits : IAssetSource
{
    /// <summary>Before what nobody reaches into is trimmed.</summary>
    private const int FIGURE_WIDTH = 512;

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        return ModelCatalogue.All.SelectMany(recipe => Of(recipe, $"{versions[recipe.Name]} {Portrait.VERSION}"));
    }

    private static IEnumerable<AssetFile> Of(ModelRecipe recipe, string version)
    {
        string kind = recipe.Name.Split('_')[0];
        if (Cut(recipe.Name, "_Inv01") is { } person)
        {
            yield return Take(recipe, version, "sprites/cards", person + "_Image01", portrait => portrait.Whole());
            if (kind is "Hero" or "Troop")
                yield return Take(recipe, version, "sprites/cards", person + "_Figure01", portrait => portrait.Standing(), FIGURE_WIDTH);
            if (kind == "Hero")
                yield return Take(recipe, version, "sprites/cards", person + "_Small01", portrait => portrait.Head());
        }

        if (Cut(recipe.Name, "_Inv") is { } spell)
            yield return Take(recipe, version, "sprites/cards", spell + "_Image01", portrait => portrait.Whole());
        if (Cut(recipe.Name, "_Model01") is { } thing && BundleOf(kind) is { } bundle)
            yield return Take(recipe, version, bundle, thing + "_Image01", portrait => portrait.Whole());
    }

    private static string? Cut(string name, string end) => name.EndsWith(end, StringComparison.Ordinal) ? name[..^end.Length] : null;

    private static string? BundleOf(string kind) => kind switch
    {
        "BBuild" or "BDef" => "sprites/brask_building",
        "SBuild" or "SDef" => "sprites/skarn_building",
        _ => null,
    };

    private static AssetFile Take(ModelRecipe recipe, string version, string bundle, string image, Func<Portrait, byte[]> take, int width = 256) =>
        new(bundle, image + ".png", version, () => take(new Portrait(recipe) { Width = width })) { Source = $"the image {image}" };
}
