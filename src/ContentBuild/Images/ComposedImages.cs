/*
 * Yields PNG assets for the pictures in composed.json, then for the SVG icons that belong to a
 * bundle. Both go through Make, which attaches a version and a callback, so an image is composed
 * only when that callback runs. Find is an iterator, so even composed.json is not read before
 * enumeration starts.
 */
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides icons and composed images in the bundles where the game looks them up by name.</summary>
public sealed class ComposedImages : IAssetSource
{
    /// <summary>Holds the icon of each stat.</summary>
    public const string ATTRIBUTES = "sprites/icons/attributes";

    private const string DONE = "done";

    private static readonly HashSet<string> s_Attributes = [.. Enum.GetNames<Game.AttributeType>().Select(name => "Icon_" + name)];

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        string folder = Path.Combine(content, UiSpriteSource.FOLDER);
        ComposedFile file = ComposedFile.Read(folder);
        var composer = new ImageComposer(folder);
        foreach ((string bundle, Dictionary<string, string> images) in file.Pictures)
        {
            foreach ((string name, string recipe) in images)
            {
                // A recipe "a b done" yields two images, both made from "a b": the normal one and
                // a second with the suffix "_Done".
                string plain = recipe.Replace(" " + DONE, "");
                yield return Make(bundle, name, plain, done: false);
                if (plain != recipe)
                    yield return Make(bundle, name + "_Done", plain, done: true);
            }
        }

        foreach (string path in Directory.EnumerateFiles(Path.Combine(folder, "icons"), "*.svg").Order(StringComparer.Ordinal))
        {
            string icon = Path.GetFileNameWithoutExtension(path);
            // Stat icons take precedence over the prefixes. An icon that matches neither gets null
            // here and is skipped.
            string? bundle = s_Attributes.Contains(icon) ? ATTRIBUTES : file.Icons.FirstOrDefault(one => icon.StartsWith(one.Key)).Value;
            if (bundle != null)
                yield return Make(bundle, icon, $"plain {icon}", done: false);
        }

        // The version and the callback must receive the same recipe and flag, or the version would
        // describe another image.
        AssetFile Make(string bundle, string name, string recipe, bool done) =>
            new(bundle, name + ".png", composer.VersionOf(recipe, done), () => composer.Compose(recipe, done)) { Source = $"{ComposedFile.SOURCE} ({name})" };
    }
}
