using Ironvale.ContentBuild.Packing;
using SkiaSharp;

namespace Ironvale.ContentBuild.Blasts;

/// <summary>Provides the pictures of fireballs: the moments of a form from left to right, and the forms one above the other.</summary>
internal sealed class BlastAssets : IAssetSource
{
    /// <summary>Increment when the simulation or the rendering changes, to invalidate the cache.</summary>
    private const int VERSION = 4;

    /// <summary>The size of a moment in pixels.</summary>
    private const int SIZE = 160;

    /// <summary>The greatest heat that a picture can hold.</summary>
    private const float HOTTEST = 1.6f;

    private const int BEST = 100;

    public IEnumerable<AssetFile> Find(string content, string work) => [Make("Blast", BlastForms.Common), Make("Tongue", BlastForms.Tongues)];

    private static AssetFile Make(string name, BlastForm[] forms) =>
        new(PackedNames.RESOURCES, $"Effects/{name}.png", $"{VERSION} {SIZE} {string.Join<BlastForm>(' ', forms)}", () => Paint(forms))
        {
            Source = $"the pictures {name}",
        };

    private static byte[] Paint(BlastForm[] forms)
    {
        int width = SIZE * BlastForm.MOMENTS, height = SIZE * forms.Length;
        var pixels = new SKColor[width * height];
        for (int i = 0; i < forms.Length; i++)
        {
            int left = 0, bottom = SIZE * (forms.Length - i) - 1;
            foreach (GasPicture picture in forms[i].Play())
            {
                int from = left;
                picture.Paint(forms[i].Shown, SIZE, (x, y, seen) => pixels[(bottom - y) * width + from + x] = Pack(seen));
                left += SIZE;
            }
        }

        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque)) { Pixels = pixels };
        using SKData data = sheet.Encode(SKEncodedImageFormat.Png, BEST);
        return data.ToArray();
    }

    private static SKColor Pack(Vector3 seen)
    {
        Vector3 shares = Vector3.Clamp(seen / new Vector3(1, 1, HOTTEST), Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)MathF.Round(shares.X), (byte)MathF.Round(shares.Y), (byte)MathF.Round(shares.Z));
    }
}
