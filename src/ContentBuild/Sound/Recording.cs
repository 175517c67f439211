/*
 * Joins one take of a sound with its sheet and recipe while the bank is built. SoundBankBuilder
 * creates these with Of, fills in File and Clip when it records, and only then calls Variation.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>One rendered take of a recipe, to be added to the bank.</summary>
internal sealed class Recording(SoundSheet sheet, string name, SoundRecipe recipe, int take)
{
    public SoundSheet Sheet => sheet;

    public string Name => name;

    public SoundRecipe Recipe => recipe;

    public int Take => take;

    public float Loudness => sheet.Loudness + recipe.Level;

    public string File { get; set; } = "";

    public SoundClip? Clip { get; set; }

    /// <summary>
    /// Takes count from 0; a recipe with 0 takes yields no recording.
    /// </summary>
    public static IEnumerable<Recording> Of(SoundSheet sheet, string name, SoundRecipe recipe) =>
        Enumerable.Range(0, recipe.Takes).Select(take => new Recording(sheet, name, recipe, take));

    /// <summary>
    /// A single pitch serves as both ends of the range; an empty list throws.
    /// </summary>
    public SoundVariation Variation() => new()
    {
        Clip = Clip,
        Style = sheet.Style,
        Pitch = new Vector2(recipe.Pitch[0], recipe.Pitch[^1]),
        Loop = recipe.Loop > 0,
        RandomStart = recipe.RandomStart,
        FadeIn = recipe.FadeIn,
        FadeOut = recipe.FadeOut,
    };
}
