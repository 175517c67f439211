/*
 * Paints two sheets of effect pictures and offers them as PNG assets. Find names the forms of each
 * sheet, and MakeSheet wraps them with a key and a delayed call of Paint, which asks each form for
 * its moments and evaluates them pixel by pixel.
 */
using Ironvale.ContentBuild.Packing;
using SkiaSharp;

namespace Ironvale.ContentBuild.Blasts;

/// <summary>Provides the pictures of fireballs and of earth: the moments of a form from left to right, and the forms one above the other.</summary>
internal sealed class BlastAssets : IAssetSource
{
    /// <summary>Increment when the painting changes, to invalidate the cache.</summary>
    private const int VERSION = 50;

    /// <summary>The size of a moment in pixels.</summary>
    private const int SIZE = 160;

    private const int BEST = 100;

    public IEnumerable<AssetFile> Find(string content, string work) =>
    [
        MakeSheet("Blast", [.. BlastForms.All, .. BlastForms.Heaps], "the pictures of fireballs"),
        MakeSheet("Earth", [.. BlastForms.Earth, .. BlastForms.Spouts], "the pictures of earth and water that are thrown up"),
    ];

    /// <summary>
    /// The key holds the parameters of the forms but not the constants inside them, so a change to
    /// those needs a new VERSION.
    /// </summary>
    private static AssetFile MakeSheet(string name, IPlayedForm[] forms, string source) =>
        new(PackedNames.RESOURCES, $"Effects/{name}.png", $"{VERSION} {SIZE} {string.Join<IPlayedForm>(' ', forms)}", () => Paint(forms)) { Source = source };

    private static byte[] Paint(IPlayedForm[] forms)
    {
        int width = SIZE * BlastForm.MOMENTS, height = SIZE * forms.Length;
        var pixels = new SKColor[width * height];
        for (int i = 0; i < forms.Length; i++)
        {
            // Rows are filled upwards, as y points up in a form. Of two forms, the first gets rows
            // 319 to 160, the lower half.
            int left = 0, bottom = SIZE * (forms.Length - i) - 1;
            foreach (Func<Vector2, Vector3> look in forms[i].Play())
            {
                int from = left;
                Parallel.For(0, SIZE, y =>
                {
                    for (int x = 0; x < SIZE; x++)
                        pixels[(bottom - y) * width + from + x] = Pack(look(new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One));
                });
                left += SIZE;
            }
        }

        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque)) { Pixels = pixels };
        using SKData data = sheet.Encode(SKEncodedImageFormat.Png, BEST);
        return data.ToArray();
    }

    private static SKColor Pack(Vector3 seen)
    {
        // Values can leave the range, such as heat, which peaks at 1.25 in a BlastForm, and must
        // be clamped before the cast to byte.
        Vector3 shares = Vector3.Clamp(seen, Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)MathF.Round(shares.X), (byte)MathF.Round(shares.Y), (byte)MathF.Round(shares.Z));
    }
}
