/*
 * Turns the model catalogue into PNG assets for cards, building sprites and full figures. Find
 * walks the recipes and hands each to Of for its card images, then adds figures for names ending
 * in _Inv01: one for most kinds, a risen image and five poses for Hero and Troop. Version strings
 * are built during the walk, while a Portrait is created only when an asset's delegate runs, so
 * whatever alters a picture has to show in its version.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the card portraits, rendered from the models.</summary>
public sealed class CardPortraits : IAssetSource
{
    /// <summary>Before what nobody reaches into is trimmed.</summary>
    private const int FIGURE_WIDTH = 640;

    /// <summary>
    /// Also written into the version, so a new width gives the risen images a new version.
    /// </summary>
    private const int RISEN_WIDTH = 384;

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // Being in an iterator, this runs at the first step of the enumeration, not at the call of
        // Find.
        Dictionary<string, string> versions = ModelVersions.Find(work);
        foreach (ModelRecipe recipe in ModelCatalogue.All)
        {
            string version = $"{versions[recipe.Name]} {Portrait.VERSION}";
            foreach (AssetFile image in Of(recipe, version))
                yield return image;
            // Hero_Wenna_Inv01 gives the unit Hero_Wenna; recipes with another ending are done
            // after Of.
            if (Cut(recipe.Name, "_Inv01") is not { } unit)
                continue;
            if (unit.Split('_')[0] is not ("Hero" or "Troop"))
            {
                yield return Stand(unit + "_Figure01", $"{version} {FIGURE_WIDTH}", () => new Portrait(recipe) { Width = FIGURE_WIDTH });
                continue;
            }

            yield return new AssetFile(
                "sprites/cards", unit + "_Risen01.png", $"{version} {RISEN_WIDTH}", () => new Portrait(recipe) { Width = RISEN_WIDTH }.Risen())
            {
                Source = $"the image {unit}_Risen01",
            };
            // The numbers are fixed by outcome: 01 defeat, 02 full victory, 03 narrow victory, 04
            // and 05 the same two victories after a beating.
            yield return Stand(content, unit + "_Figure01", recipe, version, CrewPoses.GetDefeat(unit));
            yield return Stand(content, unit + "_Figure02", recipe, version, CrewPoses.GetCheer(unit));
            yield return Stand(content, unit + "_Figure03", recipe, version, CrewPoses.GetRelief(unit));
            yield return Stand(content, unit + "_Figure04", recipe, version, CrewPoses.GetWetCheer(unit));
            yield return Stand(content, unit + "_Figure05", recipe, version, CrewPoses.GetDrying(unit));
        }
    }

    /// <summary>
    /// The three endings exclude each other, so a recipe passes through one branch at most; a name
    /// with none of them yields nothing.
    /// </summary>
    private static IEnumerable<AssetFile> Of(ModelRecipe recipe, string version)
    {
        string kind = recipe.Name.Split('_')[0];
        if (Cut(recipe.Name, "_Inv01") is { } person)
        {
            yield return Take(recipe, version, "sprites/cards", person + "_Image01", portrait => portrait.Whole());
            if (kind == "Hero")
                yield return Take(recipe, version, "sprites/cards", person + "_Small01", portrait => portrait.Head());
            // The extra word sets this version apart from that of the whole image, so the gun
            // picture can be invalidated alone.
            if (kind == "HQGun")
                yield return Take(recipe, $"{version} gun", "sprites/cards", person + "_Small01", portrait => portrait.Gun());
        }

        if (Cut(recipe.Name, "_Inv") is { } spell)
            yield return Take(recipe, version, "sprites/cards", spell + "_Image01", portrait => portrait.Whole());
        if (Cut(recipe.Name, "_Model01") is not { } thing || BundleOf(kind) is not { } bundle)
            yield break;
        // Uses the version of the finished recipe, which Portrait renders, instead of the one
        // passed in.
        yield return Take(recipe, Portrait.GetVersion(recipe), bundle, thing + "_Image01", portrait => portrait.Whole());
        if (kind is "BDef" or "SDef" || thing.EndsWith("_HQ", StringComparison.Ordinal))
            yield return Take(recipe, $"{Portrait.GetVersion(recipe)} gun2", bundle, thing + "_Small01", portrait => portrait.Gun());
    }

    private static string? Cut(string name, string end) => name.EndsWith(end, StringComparison.Ordinal) ? name[..^end.Length] : null;

    private static string? BundleOf(string kind) => kind switch
    {
        "BBuild" or "BDef" => "sprites/brask_building",
        "SBuild" or "SDef" => "sprites/skarn_building",
        _ => null,
    };

    private static AssetFile Take(ModelRecipe recipe, string version, string bundle, string image, Func<Portrait, byte[]> take) =>
        new(bundle, image + ".png", version, () => take(new Portrait(recipe))) { Source = $"the image {image}" };

    private static AssetFile Stand(string content, string image, ModelRecipe recipe, string version, CrewPose pose)
    {
        // The posture changes the recipe at once, but the clip is parsed only on rendering. Its
        // text is already read for the version, so a missing clip file fails during the
        // enumeration.
        ModelRecipe posed = pose.Posture.Apply(recipe);
        return Stand(image, $"{version} {FIGURE_WIDTH} stature {pose.GetVersion(content)}",
            () => new Portrait(posed, ClipSheet.Read(pose.GetClip(content))) { Width = FIGURE_WIDTH });
    }

    /// <summary>For the page of a battle's result: beaten, cheering, relieved, and drying after a full and a narrow victory.</summary>
    private static AssetFile Stand(string image, string version, Func<Portrait> portrait) =>
        new("sprites/cards", image + ".png", version, () => portrait().Standing()) { Source = $"the image {image}" };
}
