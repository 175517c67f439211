using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides three sprites of each reward crate: closed, as its drop leaves it, and emptied.</summary>
public sealed class CratePortraits : IAssetSource
{
    private const string BUNDLE = "sprites/cargo", MODEL = "_Model01", DROP = "clips/crate_drop.json", CARDS = "bn_cards01";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> versions = ModelVersions.Find(work);
        string drop = Path.Combine(content, DROP), motion = File.ReadAllText(drop);
        foreach (ModelRecipe crate in ModelCatalogue.All.Where(static recipe => recipe.Name.StartsWith("Cargo") && recipe.Name.EndsWith(MODEL)))
        {
            string name = crate.Name[..^MODEL.Length], version = $"{versions[crate.Name]} {Portrait.VERSION}";
            yield return Take(name + "_Image01", version, () => new Portrait(crate));
            yield return Take(name + "_Open01", $"{version} {motion}", () => new Portrait(crate, ClipSheet.Read(drop)));
            yield return Take(name + "_Empty01", $"{version} {motion}", () => new Portrait(crate, WithoutCards(ClipSheet.Read(drop))));
        }
    }

    private static AnimationClip WithoutCards(AnimationClip drop)
    {
        JointPose gone = JointPose.Rest with { Scale = new Vector3(.001f) };
        return new AnimationClip
        {
            Length = drop.Length, Joints = [.. drop.Joints.Where(static joint => joint.Name != CARDS), new ClipJoint(CARDS, [gone, gone])],
        };
    }

    private static AssetFile Take(string image, string version, Func<Portrait> stand) =>
        new(BUNDLE, image + ".png", version, () => stand().Square()) { Source = $"the image {image}" };
}
