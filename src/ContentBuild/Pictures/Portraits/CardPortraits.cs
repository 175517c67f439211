/*
 * Derives card and building pictures from the names of the models. Find looks up the model
 * versions at once, then Of picks the pictures for each recipe by the ending and beginning of its
 * name. Take defers the work: a Portrait is created only when the file's bytes are asked for.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>The pictures on all cards, taken of the models themselves.</summary>
public sealed class CardPortraits : IAssetSource
{
    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        // A picture gets a new version when its model or the way of taking portraits changes. A
        // recipe without an entry in versions throws.
        return ModelCatalogue.All.SelectMany(recipe => Of(recipe, $"{versions[recipe.Name]} {Portrait.VERSION}"));
    }

    /// <summary>
    /// The conditions don't exclude each other: Hero_Ann_Inv01 gives Hero_Ann_Image01 of the whole
    /// model and Hero_Ann_Small01 of the head.
    /// </summary>
    private static IEnumerable<AssetFile> Of(ModelRecipe recipe, string version)
    {
        string name = recipe.Name;
        if (name.EndsWith("_Inv01"))
            yield return Take(recipe, version, "sprites/cards", name.Replace("_Inv01", "_Image01"), portrait => portrait.Whole());
        if (name.EndsWith("_Inv"))
            yield return Take(recipe, version, "sprites/cards", name.Replace("_Inv", "_Image01"), portrait => portrait.Whole());
        if (name.StartsWith("Hero_") && name.EndsWith("_Inv01"))
            yield return Take(recipe, version, "sprites/cards", name.Replace("_Inv01", "_Small01"), portrait => portrait.Head());
        if (name.EndsWith("_Model01") && BundleOfBuilding(name) is { } bundle)
            yield return Take(recipe, version, bundle, name.Replace("_Model01", "_Image01"), portrait => portrait.Whole());
    }

    /// <summary>
    /// Only the part before the first underscore counts: BDef_Gun_Model01 goes to
    /// sprites/brask_building. Null means the model gets no building picture.
    /// </summary>
    private static string? BundleOfBuilding(string model) => model.Split('_')[0] switch
    {
        "BBuild" or "BDef" => "sprites/brask_building",
        "SBuild" or "SDef" => "sprites/skarn_building",
        _ => null,
    };

    private static AssetFile Take(ModelRecipe recipe, string version, string bundle, string picture, Func<Portrait, byte[]> take) =>
        new(bundle, picture + ".png", version, () => take(new Portrait(recipe))) { Source = $"the picture {picture}" };
}
