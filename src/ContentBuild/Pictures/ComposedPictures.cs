/*
 * Lists two kinds of pictures: those with a written recipe, and plain icons whose names begin with
 * a listed prefix. Both go through the local function Make, which only wraps the drawing in a
 * delegate, so nothing is composed until that delegate is called. One composer serves all of them.
 */
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>Brings icons and what is composed of them into the bundles in which the game looks for them by name.</summary>
public sealed class ComposedPictures : IAssetSource
{
    private const string DONE = "done";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // The version covers the whole picture folder, so a change to one drawing gives every
        // picture here a new version.
        string folder = Path.Combine(content, InterfacePictureSource.FOLDER), version = InterfacePictureSource.VersionOf(folder);
        ComposedFile file = ComposedFile.Read(Path.Combine(folder, "composed.json"));
        var composer = new PictureComposer(folder);
        foreach ((string bundle, Dictionary<string, string> pictures) in file.Pictures)
        {
            foreach ((string name, string recipe) in pictures)
            {
                // A recipe "plain coin done" named Coin yields Coin.png and Coin_Done.png; without
                // the mark, only the first.
                string plain = recipe.Replace(" " + DONE, "");
                yield return Make(bundle, name, () => composer.Compose(plain, done: false));
                if (plain != recipe)
                    yield return Make(bundle, name + "_Done", () => composer.Compose(plain, done: true));
            }
        }

        foreach (string path in Directory.EnumerateFiles(Path.Combine(folder, "icons"), "*.svg").Order(StringComparer.Ordinal))
        {
            string icon = Path.GetFileNameWithoutExtension(path);
            // Without a matching prefix, FirstOrDefault gives an empty pair whose Value is null,
            // and the icon is left out.
            if (file.Icons.FirstOrDefault(one => icon.StartsWith(one.Key)).Value is { } bundle)
                yield return Make(bundle, icon, () => composer.Compose($"plain {icon}", done: false));
        }

        AssetFile Make(string bundle, string name, Func<byte[]> draw) =>
            new(bundle, name + ".png", version, draw) { Source = $"{InterfacePictureSource.FOLDER}/composed.json ({name})" };
    }
}
