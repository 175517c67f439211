/*
 * Builds the texture of cloud banks. Make() gets the pixels through DerivedData, which is given
 * Paint() to compute them. Paint() turns each pixel into a place within its bank, and PaintPoint()
 * colours it by the slope and thickness of the heap that Thickness() describes.
 */
using System.Runtime.InteropServices;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Several banks of cloud as seen from above, side by side, with soft rims.</summary>
internal static class CloudTexture
{
    public const int BANKS = 3;

    /// <summary>The width of a bank, in multiples of its depth.</summary>
    public const float ASPECT = 1.5f;

    /// <summary>
    /// A bank is 192 pixels wide, so three of them make 576.
    /// </summary>
    private const int HEIGHT = 128, BANK_WIDTH = (int)(HEIGHT * ASPECT), WIDTH = BANK_WIDTH * BANKS;
    private const int PUFFS = 7;
    private const float SLOPE_STEP = .06f, DENSEST = .86f;

    private static readonly Vector3 s_Shade = ModelMaths.Hex(0xB4C4DC), s_Bright = ModelMaths.Hex(0xF7FAFD);
    private static readonly Vector3 s_ToSun = Vector3.Normalize(new Vector3(-.5f, .55f, .75f));

    public static Texture Make()
    {
        var texture = new Texture(WIDTH, HEIGHT, TextureFormat.Rgba, "Clouds") { Readable = false };
        texture.SetPixels(0, 0, WIDTH, HEIGHT, DerivedData.Get("clouds", "", Paint));
        return texture;
    }

    private static byte[] Paint()
    {
        byte[] bytes = new byte[WIDTH * HEIGHT * sizeof(uint)];
        // Each row writes only its own slice of the array, so the workers need no lock.
        Parallel.For(0, HEIGHT, Workers.Options, row =>
        {
            Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bytes.AsSpan()).Slice(row * WIDTH, WIDTH);
            for (int column = 0; column < WIDTH; column++)
            {
                // Measures from the middle of the bank in half heights: y runs from about -1 to 1
                // and x from about -1.5 to 1.5, which keeps the puffs undistorted.
                var place = new Vector2(column % BANK_WIDTH + .5f - BANK_WIDTH / 2f, row + .5f - HEIGHT / 2f) / (HEIGHT / 2f);
                pixels[column] = PaintPoint(place, column / BANK_WIDTH).Packed;
            }
        });
        return bytes;
    }

    private static Color PaintPoint(Vector2 place, int bank)
    {
        float here = Thickness(place, bank);
        // Positive where the surface falls away along an axis, so it points downhill, as the
        // sideways part of a surface normal must.
        var slope = new Vector2(here - Thickness(place + Vector2.UnitX * SLOPE_STEP, bank), here - Thickness(place + Vector2.UnitY * SLOPE_STEP, bank));
        // The factor flattens the relief. A level spot gets about .71, so slopes that face the sun
        // are brighter and the others darker.
        float light = Vector3.Dot(Vector3.Normalize(new Vector3(slope / SLOPE_STEP * .55f, 1)), s_ToSun);
        Vector3 color = Vector3.Lerp(s_Shade, s_Bright, Maths.Smooth(.15f, .85f, light));
        // Opacity starts at a thickness of .02 and reaches DENSEST at .4, which makes the rims
        // soft.
        return new Color(color.X, color.Y, color.Z, DENSEST * Maths.Smooth(.02f, .4f, here));
    }

    /// <summary>The height of the round tops of a bank, which melt into each other.</summary>
    private static float Thickness(Vector2 place, int bank)
    {
        // The bank shifts the noise and also feeds the chances below, so that each bank gets its
        // own outline.
        float ragged = Noise.Clouds(place.X * 2 + bank * 9, place.Y * 2, 3) - .5f, sum = 0;
        for (int i = 0; i < PUFFS; i++)
        {
            Vector3 way = ModelMaths.Around((i + .5f * ModelMaths.Chance(bank, i)) * 360 / PUFFS, .3f + .25f * ModelMaths.Chance(i, bank + 3));
            float radius = .34f + .16f * ModelMaths.Chance(i + 5, bank) + ragged * .2f;
            // 1 in the middle of a puff, 0 at its rim and negative outside. The puffs are spread
            // wider in x than in y, to suit the shape of a bank.
            float inside = 1 - Vector2.DistanceSquared(place, new Vector2(way.X * 1.7f, way.Z * .9f)) / (radius * radius);
            // Without the maximum, a negative base with a fractional power would give NaN.
            sum += MathF.Pow(MathF.Max(inside, 0), 1.5f) * radius * radius;
        }

        // The root undoes the squared radius, so the middle of a lone puff is as thick as its
        // radius. Two puffs of .4 at the same place give about .57, not .8, which lets them merge
        // without a step.
        return MathF.Sqrt(sum);
    }
}
