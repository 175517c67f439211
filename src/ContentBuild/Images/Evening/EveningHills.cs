/*
 * Paints the land above the horizon, pixel by pixel for the hills and with shapes for what stands
 * on them. RidgeAt gives the height of a chain at any x, and DrawChain, DrawVillage and the place
 * of the lighthouse all rest on it, so a change to the hills moves the trees and houses along.
 * Each chain covers the one drawn before it, and the village and lighthouse must follow the last
 * chain.
 */
using Ironvale.Engine;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>Three chains of hills around the bay, the farther the paler. On the nearest stand a village and a lighthouse among trees.</summary>
internal static class EveningHills
{
    private static readonly Vector3 s_Window = Hex(0xFFD87A);

    /// <summary>The gable of a house that is 1 high, and the outline of the lighthouse in pixels.</summary>
    private static readonly SKPath s_Roof = SKPath.ParseSvgPathData("M-.8-.92L0-1.7L.8-.92Z"),
        s_Tower = SKPath.ParseSvgPathData("M-13 0L-8-92L8-92L13 0Z");

    /// <summary>The middle of each hill, its height and half its width, from the farthest chain to the nearest.</summary>
    private static readonly (float X, float Height, float Width)[][] s_Chains =
    [
        [(60, 170, 230), (330, 130, 170), (620, 178, 200), (860, 96, 150), (1040, 40, 120), (1480, 84, 150), (1690, 150, 190), (1960, 190, 210)],
        [(-20, 126, 240), (260, 104, 150), (500, 118, 170), (740, 56, 130), (1600, 72, 130), (1800, 112, 150), (2030, 134, 170)],
        [(20, 92, 210), (330, 80, 170), (560, 40, 130), (1730, 40, 110), (1960, 84, 190)],
    ];

    /// <summary>
    /// One entry for each chain, under the same index as in s_Chains.
    /// </summary>
    private static readonly (Vector3 Shade, Vector3 Lit, Vector3 Haze)[] s_Paints =
    [
        (Hex(0xB0789A), Hex(0xE6A095), Hex(0xF6B48C)), (Hex(0x7D6394), Hex(0xBE8290), Hex(0xD2938E)), (Hex(0x43587A), Hex(0x8A8468), Hex(0x6C6A86)),
    ];

    public static void Draw(SKCanvas canvas)
    {
        for (int i = 0; i < s_Chains.Length; i++)
            DrawChain(canvas, i);
        DrawVillage(canvas);
        // The foot is sunk 6 pixels below the ridge, so that no gap shows where the ground slopes.
        DrawLighthouse(canvas, 424, EveningView.HORIZON - RidgeAt(2, 424) + 6);
    }

    /// <summary>
    /// Returns pixels above the horizon. The result is negative away from the hills, which leaves
    /// the bay open there.
    /// </summary>
    private static float RidgeAt(int chain, float x)
    {
        float height = 0;
        foreach ((float middle, float top, float width) in s_Chains[chain])
        {
            float away = (x - middle) / width;
            // A hill adds less where earlier ones already stand high: on 95 pixels it adds only
            // 75% of its own height. The order within a chain therefore matters.
            height = MathF.Max(height, 0) + top * MathF.Exp(-away * away * 1.6f) * (height > 0 ? 1 - .5f * height / 190 : 1);
        }

        // The blots roughen the ridge by up to 3.5 pixels either way, and the 6 pull its thin ends
        // below the horizon.
        return height + (EveningView.Blots(x / 34, 0, chain) - .5f) * 7 - 6;
    }

    private static void DrawChain(SKCanvas canvas, int chain)
    {
        (Vector3 shade, Vector3 lit, Vector3 haze) = s_Paints[chain];
        using var paint = new SKPaint();
        for (int x = 0; x < EveningView.WIDTH; x++)
        {
            // The slope is measured over 12 pixels and is positive where the ground faces the sun,
            // on either side of it.
            float ridge = RidgeAt(chain, x), slope = (RidgeAt(chain, x + 6) - RidgeAt(chain, x - 6)) / 12 * MathF.Sign(x - EveningView.Sun.X);
            for (int up = 0; up < ridge; up++)
            {
                // Large folds and, below, smaller ones lean in opposite directions. Together they
                // range from -.7 to .7, so they lighten as much as they darken.
                float fold = EveningView.Blots((x + up * .8f) / 46, up / 30f, chain + 3) - .7f;
                fold += EveningView.Blots((x - up) / 17, up / 13f, chain + 7) * .4f;
                // The light fades down from the crest: 45 pixels below it, the sum is .5 lower.
                float light = Maths.Smooth(-.25f, .5f, slope * .9f + fold * .8f + (up - ridge) / 90 + .12f);
                // Haze gathers at the foot, with a share of .75 at the horizon and about .28 at 16
                // pixels up.
                Vector3 colour = Mix(Mix(shade, lit, light), haze, .75f * MathF.Exp(-up / 16f));
                // The topmost pixel is as opaque as the part of it that the ridge covers: a ridge
                // of 40.3 gives it .3, which smooths the outline.
                paint.Color = EveningView.Of(colour, MathF.Min(ridge - up, 1));
                canvas.DrawPoint(x, EveningView.HORIZON - 1 - up, paint);
            }
        }
    }

    private static void DrawVillage(SKCanvas canvas)
    {
        for (int i = 0; i < 420; i++)
        {
            // About two thirds stand on the left shore and the rest on the right one, so the
            // middle of the bay stays free.
            float x = Chance(i, 1) < .66f ? Chance(i, 2) * 690 : 1690 + Chance(i, 2) * 358, ridge = RidgeAt(2, x);
            // Too little ground here to stand on.
            if (ridge < 9)
                continue;
            // The index runs from just above the crest down to the shore, so later and slightly
            // larger trees and houses cover those behind them.
            float up = ridge * (1.02f - i / 420f * .98f), foot = EveningView.HORIZON - up;
            // Houses keep off the upper fifth of the hill, so the first of them comes at index 99.
            if (i % 9 == 0 && up < ridge * .8f)
                DrawHouse(canvas, x, foot, 10 + 5 * Chance(i, 4) + i / 80f, i);
            else
                DrawTree(canvas, x, foot, 5 + 4 * Chance(i, 5) + i / 130f, i);
        }
    }

    /// <summary>A round crown, or a slender one, with the sun on one side.</summary>
    private static void DrawTree(SKCanvas canvas, float x, float foot, float size, int seed)
    {
        Vector3 leaves = Mix(Hex(0x2C5F68), Hex(0x5A8258), Chance(seed, 6));
        float wide = seed % 4 == 0 ? .55f : 1.15f, high = seed % 4 == 0 ? 1.7f : .9f, side = MathF.Sign(EveningView.Sun.X - x) * size * wide * .4f;
        using SKShader light = SKShader.CreateRadialGradient(new SKPoint(x + side, foot - size * high * 1.3f), size * 1.7f,
            [EveningView.Of(Mix(leaves, Hex(0xF0B070), .5f)), EveningView.Of(leaves), EveningView.Of(leaves * .78f)], [0, .5f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsAntialias = true };
        // The centre lies .8 of the half height above the foot, so the crown dips a little into
        // the ground.
        canvas.DrawOval(x, foot - size * high * .8f, size * wide, size * high, paint);
    }

    /// <summary>Its gable faces the bay, and somebody is at home.</summary>
    private static void DrawHouse(SKCanvas canvas, float x, float foot, float size, int seed)
    {
        using var paint = new SKPaint { Color = EveningView.Of(Mix(Hex(0xC89A92), Hex(0xE8BC9C), Chance(seed, 7))), IsAntialias = true };
        canvas.DrawRect(x - size * .6f, foot - size, size * 1.2f, size, paint);
        paint.Color = EveningView.Of(seed % 2 == 0 ? Hex(0xB4583E) : Hex(0x3E7484));
        canvas.Save();
        canvas.Translate(x, foot);
        // The roof is drawn in units of the house's height: at a size of 12, its tip is 20.4
        // pixels above the foot.
        canvas.Scale(size);
        canvas.DrawPath(s_Roof, paint);
        canvas.Restore();
        // Comes before the panes, which would otherwise lie under the glow.
        Glow(canvas, x, foot - size * .5f, size * 1.5f, .5f);
        paint.Color = EveningView.Of(s_Window);
        canvas.DrawRect(x - size * .38f, foot - size * .72f, size * .26f, size * .36f, paint);
        canvas.DrawRect(x + size * .12f, foot - size * .72f, size * .26f, size * .36f, paint);
    }

    private static void DrawLighthouse(SKCanvas canvas, float x, float foot)
    {
        // Must match the height of s_Tower, which clips the walls and bands.
        const float HEIGHT = 92;
        using SKShader round = SKShader.CreateLinearGradient(new SKPoint(x - 13, 0), new SKPoint(x + 13, 0),
            [EveningView.Of(Hex(0xA58CA0)), EveningView.Of(Hex(0xE9CDBC)), EveningView.Of(Hex(0xFFE6C4))], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = round, IsAntialias = true };
        canvas.Save();
        canvas.Translate(x, foot);
        canvas.ClipPath(s_Tower, antialias: true);
        // The clip stays where it was set, while the drawing and the gradient go on in coordinates
        // of the picture.
        canvas.Translate(-x, -foot);
        canvas.DrawRect(x - 20, foot - HEIGHT, 40, HEIGHT, paint);
        using var band = new SKPaint { Color = EveningView.Of(Hex(0xD2503A), .86f) };
        canvas.DrawRect(x - 20, foot - HEIGHT * .42f, 40, HEIGHT * .2f, band);
        canvas.DrawRect(x - 20, foot - HEIGHT * .84f, 40, HEIGHT * .2f, band);
        // Lifts the clip, or the lantern above the tower would be cut away.
        canvas.Restore();
        Glow(canvas, x, foot - HEIGHT - 9, 70, .75f);
        // A shader would take precedence over the colours set below.
        paint.Shader = null;
        paint.Color = EveningView.Of(Hex(0x4A4668));
        canvas.DrawRoundRect(x - 12, foot - HEIGHT - 3, 24, 5, 2, 2, paint);
        paint.Color = EveningView.Of(Hex(0xFFF0B4));
        canvas.DrawRect(x - 6, foot - HEIGHT - 16, 12, 13, paint);
        paint.Color = EveningView.Of(Hex(0xC8503C));
        // The upper half of a circle, whose flat side lies on the top of the lantern, 16 pixels
        // above the tower.
        canvas.DrawArc(new SKRect(x - 10, foot - HEIGHT - 27, x + 10, foot - HEIGHT - 5), 180, 180, true, paint);
    }

    /// <summary>
    /// The light runs out to nothing at the radius, so the circle has no visible edge.
    /// </summary>
    private static void Glow(SKCanvas canvas, float x, float y, float radius, float strength)
    {
        using SKShader light = SKShader.CreateRadialGradient(new SKPoint(x, y), radius,
            [EveningView.Of(s_Window, strength), EveningView.Of(s_Window, 0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        canvas.DrawCircle(x, y, radius, paint);
    }
}
