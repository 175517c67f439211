/*
 * Fills one SheetPainter per sheet from the drawings in the folder. Skin layers the placeholder
 * values, first the skin's colours, then the sprite's own, then those of a state or of hovering,
 * and puts them into the drawing's template. Icons takes each SVG as it is, in several sizes. Both
 * only queue the rasterizing, which runs in parallel in Finish. Save writes the same sheets to a
 * folder, along with other images.
 */
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Renders the UI sprite sheets: one for the plates, buttons and frames of each skin, and one for the icons.</summary>
public static class UiSprites
{
    /// <summary>Pixels per canvas unit; enough for a screen of twice the reference height.</summary>
    private const float SCALE = 2;

    /// <summary>
    /// Largest first: SheetPainter takes the first as the sprite and the others as its smaller
    /// versions.
    /// </summary>
    private static readonly int[] s_IconSizes = [128, 64, 32];

    /// <param name="folder">Contains "skins.json", "skin" and "icons".</param>
    /// <param name="skin">One of the skins in "skins.json".</param>
    public static byte[] Skin(string folder, string skin)
    {
        SkinFile file = ReadSkins(folder);
        Dictionary<string, DrawingTemplate> drawings = Directory.EnumerateFiles(Path.Combine(folder, "skin"), "*.svg")
            .ToDictionary(
                path => Path.GetFileNameWithoutExtension(path), path => new DrawingTemplate("skin/" + Path.GetFileName(path), File.ReadAllText(path)));
        var sheet = new SheetPainter(SCALE, skin);
        foreach (SkinSprite sprite in file.Sprites)
        {
            // Later values win, so a sprite can replace a colour of its skin under the same name.
            Dictionary<string, string> values = With(file.Skins[skin], sprite.With);
            string name = $"{skin}_{sprite.Name}";
            Add(name, sprite.Drawing, values, 0, sprite);
            foreach ((string state, SkinState look) in sprite.HasStates ? file.States : [])
                Add($"{name}_{state}", look.Drawing ?? sprite.Drawing, With(values, look.With), look.Light, sprite);
            // The lightening comes from the state "Hover", which must therefore exist in
            // "skins.json". A sprite uses either HasStates or Hover, as both together would add
            // the same name twice and Finish would throw.
            if (sprite.Hover != null)
                Add($"{name}_Hover", sprite.Drawing, With(values, sprite.Hover), file.States["Hover"].Light, sprite);
        }

        return sheet.Finish();

        // Fills the template at once, so a missing drawing is reported before anything is painted;
        // the queued function only rasterizes the finished text. The border goes along in canvas
        // units, since SheetPainter scales it.
        void Add(string name, string drawing, Dictionary<string, string> values, float light, SkinSprite sprite)
        {
            if (!drawings.TryGetValue(drawing, out DrawingTemplate? template))
                throw new InvalidDataException($"{name}: there is no drawing \"{drawing}\" in the folder \"skin\"");
            string svg = template.Fill(values, light);
            sheet.Add(name, () => [SvgPainter.Paint(Path.Combine(folder, "skin", drawing + ".svg"), svg, SCALE)], sprite.Border);
        }
    }

    internal static SkinFile ReadSkins(string folder) => SkinFile.Read(Path.Combine(folder, "skins.json"));

    public static byte[] Icons(string folder)
    {
        var sheet = new SheetPainter(SCALE);
        // Subfolders don't become part of the sprite's name, so file names have to be unique
        // across all of them.
        foreach (string path in Directory.EnumerateFiles(Path.Combine(folder, "icons"), "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string svg = File.ReadAllText(path);
            sheet.Add(Path.GetFileNameWithoutExtension(path), () => [.. s_IconSizes.Select(size => SvgPainter.PaintIcon(path, svg, size))]);
        }

        return sheet.Finish();
    }

    /// <summary>Writes the sheets, the composed images and the items for inspection.</summary>
    public static void Save(string folder, string target)
    {
        Directory.CreateDirectory(target);
        foreach (string skin in ReadSkins(folder).Skins.Keys)
            File.WriteAllBytes(Path.Combine(target, skin + ".sheet"), Skin(folder, skin));
        File.WriteAllBytes(Path.Combine(target, "icons.sheet"), Icons(folder));
        // The content folder is the parent of this one. The path must not end with a separator, or
        // GetDirectoryName would return the folder itself.
        string content = Path.GetDirectoryName(folder)!;
        foreach (AssetFile file in new ComposedImages().Find(content, target).Concat(new ItemPortraits().Find(content, target)))
            File.WriteAllBytes(Path.Combine(target, file.File), file.Make());
    }

    /// <summary>
    /// Copies before it overrides, because the same base values serve the sprite's other states and
    /// the skin's other sprites. Null gives a plain copy.
    /// </summary>
    private static Dictionary<string, string> With(Dictionary<string, string> values, Dictionary<string, string>? more)
    {
        var all = new Dictionary<string, string>(values);
        foreach ((string name, string value) in more ?? [])
            all[name] = value;
        return all;
    }
}
