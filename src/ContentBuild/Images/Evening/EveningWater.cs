/*
 * Computes the colour of one water pixel at a time, from the finished land and without changing
 * any state, so that rows can be painted in parallel. ColourAt bends the mirrored land with waves,
 * mixes it into the water's own colour, adds the sun's warmth, crests and troughs, and lays Glint
 * on top.
 */
using Ironvale.Engine;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>It mirrors the land in broad strokes, which become longer towards the viewer, and the sun lays a path of glints on it.</summary>
internal sealed class EveningWater(SKBitmap land)
{
    /// <summary>How much of its colour is left where warm light and cool water would mix to grey.</summary>
    private const float VIVID = 1.2f;

    private static readonly Vector3 s_Middle = Hex(0x5A74B0), s_Near = Hex(0x1E6E88), s_Deep = Hex(0x134E6C);

    /// <summary>
    /// Expects y at the horizon or below.
    /// </summary>
    public Vector3 ColourAt(int x, int y)
    {
        int below = y - EveningView.HORIZON;
        // The .035 keeps the size above 0 at the horizon, for the division and the logarithm.
        float near = below / (float)(EveningView.HEIGHT - EveningView.HORIZON), size = near + .035f;
        float along = (x - EveningView.WIDTH / 2f) / size, row = MathF.Log(size) * 26;
        float waves = EveningView.Blots(along / 150, row, 20) * .6f + EveningView.Blots(along / 62 + 9, row * 2.1f, 21) * .4f;

        int shift = (int)((waves - .5f) * (10 + 90 * near));
        // At 100 below the horizon with a shift of 20, this reads 75 above it. The maximum keeps
        // it from reading land below the horizon.
        Vector3 image = EveningView.Read(land, x + shift, EveningView.HORIZON - 1 - Math.Max((int)(below * .85f) - shift / 2, 0));
        Vector3 water = near < .45f ? Mix(s_Middle, s_Near, near / .45f) : Mix(s_Near, s_Deep, (near - .45f) / .55f);
        // The mirror image has a share of .9 at the horizon and about .07 at the lower edge.
        water = Mix(water, image, .84f * MathF.Exp(-near * 4.2f) + .06f);

        float besideSun = (x - EveningView.Sun.X) / (190 + 420 * near);
        water = Mix(water, Hex(0xF79C7C), .5f * MathF.Exp(-besideSun * besideSun - near * 3));

        float strength = Maths.Smooth(0, .05f, near);
        water = Mix(water, Mix(Hex(0xFFB094), Hex(0x58B4BC), Maths.Smooth(0, .5f, near)), .28f * strength * Maths.Smooth(.60f, .66f, waves));
        water *= 1 - .11f * strength * Maths.Smooth(.40f, .34f, waves);
        // A share above 1 leads away from grey and can turn a channel negative.
        water = Vector3.Max(Mix(V(water.Y, water.Y, water.Y), water, VIVID), Vector3.Zero);
        return Mix(water, Hex(0xFFE2A4), .92f * Glint(x, near, along, row));
    }

    private static float Glint(int x, float near, float along, float row)
    {
        float aside = (x - EveningView.Sun.X) / (46 + 190 * near), path = MathF.Exp(-aside * aside) * (1 - .75f * near);
        float strokes = EveningView.Blots(along / 52 + 40, row * 2.6f, 22) * .7f + EveningView.Blots(along / 22, row * 4, 23) * .3f;
        // Strokes reach at most 1, so they glint only with the path's help: in its middle from .36
        // on.
        return Maths.Smooth(1.02f, 1.08f, strokes + .66f * path) * MathF.Min(path * 1.6f, 1) + .3f * path * path;
    }
}
