/*
 * Draws each bank as a heap of puffs on the canvas it is given. A bank gets a layer of its own, in
 * which a pass of shaded puffs is followed by a pass of lit ones at the same places. Restoring the
 * layer blurs the bank and thins it as a whole.
 */
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>Banks of round clouds with a flat foot, which the sun lights from below.</summary>
internal static class EveningClouds
{
    /// <summary>The middle of each bank's foot, and its width.</summary>
    private static readonly (float X, float Y, float Width)[] s_Banks =
    [
        (250, 150, 420), (640, 235, 300), (905, 120, 360), (1510, 205, 420), (1850, 120, 460), (1190, 60, 300), (1700, 292, 330), (690, 306, 330),
        (1010, 268, 240), (130, 286, 300),
    ];

    public static void Draw(SKCanvas canvas)
    {
        foreach ((float x, float y, float width) in s_Banks)
            DrawBank(canvas, x, y, width);
    }

    private static void DrawBank(SKCanvas canvas, float x, float y, float width)
    {
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.2f, 1.4f), Color = SKColors.White.WithAlpha(215) };
        canvas.SaveLayer(soft);
        // Cuts off what hangs below the foot. Set inside the layer, the cut is softened too when
        // the blur is applied.
        canvas.ClipRect(new SKRect(0, 0, EveningView.WIDTH, y));
        // Warm near the sun or low in the sky, whichever gives more: the bank at (690, 306) gets
        // .42 from the sun but .78 from its height.
        float near = MathF.Max(MathF.Exp(-MathF.Abs(x - EveningView.Sun.X) / 620), 1.3f * y / EveningView.HORIZON - .1f);
        Vector3 shade = Mix(Hex(0x75689C), Hex(0xDC8E92), near), lit = Mix(Hex(0xE89A98), Hex(0xFFDDB2), near);
        int puffs = (int)(width / 9), seed = (int)x;
        foreach (bool isLight in (ReadOnlySpan<bool>)[false, true])
        {
            for (int i = 0; i < puffs; i++)
            {
                // The sum of two chances gathers the puffs around the middle, where broad nears 1
                // and they grow larger and rise higher.
                float along = Chance(i, seed) + Chance(i, seed + 1) - 1, broad = 1 - MathF.Abs(along);
                float radius = width * (.026f + .075f * broad * (.3f + .7f * Chance(i, seed + 2)));
                float up = radius * (.2f + .7f * broad * Chance(i, seed + 3));
                DrawPuff(canvas, x + along * width * .5f, y - up, radius, isLight ? lit : shade, isLight);
            }
        }

        canvas.Restore();
    }

    /// <summary>Light lies on the side of the sun, and runs out into the shade.</summary>
    private static void DrawPuff(SKCanvas canvas, float x, float y, float radius, Vector3 colour, bool isLight)
    {
        using var paint = new SKPaint { Color = EveningView.Of(colour), IsAntialias = true };
        float aside = isLight ? MathF.Sign(EveningView.Sun.X - x) * radius * .2f : 0;
        using SKShader light = SKShader.CreateRadialGradient(new SKPoint(x + aside, y - radius * .25f), radius * .9f,
            [EveningView.Of(colour, .8f), EveningView.Of(colour, .35f), EveningView.Of(colour, 0)], [0, .55f, 1], SKShaderTileMode.Clamp);
        if (isLight)
            paint.Shader = light;
        canvas.DrawOval(x, y, radius * 1.2f, radius, paint);
    }
}
