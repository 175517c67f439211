/*
 * Yields a model file for each recipe, followed by one template for its name and one for each
 * alias, all in the same bundle. The model's bytes are made only when its callback is called; the
 * version string is what identifies them until then.
 */
using Ironvale.ContentBuild.Models;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Provides every model of the catalogue, and a default template for each that has no hand-written one.</summary>
internal sealed class ModelAssets : IAssetSource
{
    private static readonly string[] s_Soldiers = ["Troop", "Hero", "Veh", "Sea", "Air"];

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        foreach (ModelRecipe recipe in ModelCatalogue.All)
        {
            string bundle = BundleOf(recipe.Name);
            // Joins the file format's version, the hash of the geometry and the levels, so a
            // change in any of them gives another version.
            string version = $"{ModelFile.VERSION} {versions[recipe.Name]} {string.Join(' ', recipe.Levels)}";
            yield return new AssetFile(bundle, $"{recipe.Name}.model", version, () => ModelFile.Write(ModelCatalogue.Make(recipe)))
            {
                Source = $"the model {recipe.Name}",
            };
            foreach (string name in recipe.Aliases.Prepend(recipe.Name))
                yield return MakeTemplate(bundle, name, recipe);
        }
    }

    private static AssetFile MakeTemplate(string bundle, string name, ModelRecipe recipe)
    {
        // Brings its own leading comma, so that the JSON stays valid when the animator is left
        // out.
        string animator = recipe.Animator.Length > 0 ? $$""", { "type": "Animator", "Asset": "{{recipe.Animator}}" }""" : "";
        string material = recipe.IsCloseUp ? """, "SharedMaterials": [ "CloseUp" ]""" : "";
        return AssetFile.OfText(bundle, $"{name}.json", $$"""
            { "template": "{{name}}", "components": [ { "type": "SkinnedRenderer", "Model": "{{recipe.Name}}"{{material}} }{{animator}} ] }
            """) with { IsFallback = true, Source = $"animators ({name})" };
    }

    /// <summary>A card's assets share a bundle: "Troop_Rifle_Model01" is in soldier/troop_rifle.</summary>
    internal static string BundleOf(string model)
    {
        // The prefix is compared before lowering the case. "Tree_Oak_02" gives "model/tree_oak",
        // and a name without an underscore, such as "Rock", gives "model/rock".
        string[] parts = model.Split('_');
        string card = string.Join('_', parts.Take(2)).ToLowerInvariant();
        return (s_Soldiers.Contains(parts[0]) ? "soldier/" : "model/") + card;
    }
}
