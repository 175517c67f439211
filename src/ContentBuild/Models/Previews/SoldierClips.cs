using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Motion;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Models;

/// <summary>Finds which clips the people play who fight in battles.</summary>
internal static class SoldierClips
{
    /// <summary>Returns each of them as seen in battles, with a clip and the states that play it.</summary>
    public static IEnumerable<(ModelRecipe Recipe, string Clip, string[] States)> Find(string content) =>
        from file in new MotionAssets().Find(content, content)
        where file.Name.StartsWith("Troop_", StringComparison.Ordinal) || file.Name.StartsWith("Hero_", StringComparison.Ordinal)
        from recipe in ModelCatalogue.All
        where recipe.Name == file.Name + "_Model01"
        from clip in FindStates(file)
        select (recipe, clip.Key, clip.ToArray());

    private static IEnumerable<IGrouping<string, string>> FindStates(AssetFile animator) =>
        from layer in JsonNode.Parse(animator.Version)!["layers"]!.AsArray()
        from state in layer["states"]!.AsArray()
        where state["clip"] != null
        group state["name"]!.GetValue<string>() by state["clip"]!.GetValue<string>();
}
