using static Ironvale.Engine.TileShapes;

namespace Ironvale.Engine;

/// <summary>
/// Paints the ornaments that stand side by side around an area on the ground. Points are from (-1, -1), on the inner side, to (1, 1). What reaches
/// the left edge goes on at the right one.
/// </summary>
internal static class BorderShapes
{
    private static readonly Color s_White = new(1, 1, 1), s_Cream = new(1, .94f, .78f), s_Gold = new(1, .77f, .16f), s_Orange = new(1, .5f, .12f);
    private static readonly Color s_Teal = new(.1f, .74f, .68f), s_Cyan = new(.3f, .9f, 1), s_Blue = new(.12f, .5f, .95f);
    private static readonly Color s_Violet = new(.64f, .4f, 1), s_Green = new(.46f, .84f, .22f), s_Wood = new(.8f, .56f, .32f);
    private static readonly Color s_Coffee = new(.5f, .27f, .12f), s_Paper = new(.98f, .97f, .93f), s_Steel = new(.74f, .8f, .88f);
    private static readonly Color s_Crimson = new(.88f, .14f, .25f);

    public static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.BorderBroth => Broth(point),
        EffectStyle.BorderClouds => Clouds(point),
        EffectStyle.BorderNotes => Notes(point),
        EffectStyle.BorderBeams => Draw(default, Box(point, .6f, .3f), s_Gold),
        EffectStyle.BorderAirMail => AirMail(point),
        EffectStyle.BorderRope => Rope(point),
        EffectStyle.BorderPennants => Pennants(point),
        EffectStyle.BorderSound => Sound(point),
        EffectStyle.BorderChevrons => Chevrons(point),
        EffectStyle.BorderCoins => Coins(point),
        EffectStyle.BorderStars => Stars(point),
        EffectStyle.BorderZigzag => Zigzag(point),
        EffectStyle.BorderTabs => Tabs(point),
        EffectStyle.BorderTicks => Ticks(point),
        EffectStyle.BorderCoffee => Coffee(point),
        EffectStyle.BorderRivets => Rivets(point),
        EffectStyle.BorderSheets => Sheets(point),
        EffectStyle.BorderSurf => Surf(point),
        EffectStyle.BorderBulbs => Bulbs(point),
        EffectStyle.BorderHours => Hours(point),
        EffectStyle.BorderCord => Cord(point),
        EffectStyle.BorderReceipt => Receipt(point),
        EffectStyle.BorderChain => Chain(point),
        EffectStyle.BorderPlanks => Planks(point),
        EffectStyle.BorderBand => Band(point),
        _ => s_White with { A = MathF.Pow(Maths.Smooth(-1, .9f, point.Y), 1.6f) * Maths.Smooth(1, .93f, point.Y) },
    };

    /// <summary>It slops over in large and small waves, with a glint.</summary>
    private static Color Broth(Vector2 point)
    {
        float small = MathF.Min(Disc(point, -1, 0, .64f), Disc(point, 1, 0, .64f));
        float away = MathF.Min(MathF.Min(Disc(point, 0, .1f, .85f), small), point.Y);
        Color color = Draw(default, away, s_Green, new Color(.14f, .46f, .12f));
        color = Fill(color, Maths.DistanceToLine(point, new Vector2(-.38f, .26f), new Vector2(-.05f, .44f)) - .09f, s_White);
        return color with { A = color.A * Maths.Smooth(-1, -.2f, point.Y) };
    }

    private static Color Clouds(Vector2 point)
    {
        float away = MathF.Min(Disc(point, 0, .08f, .78f), MathF.Min(Disc(point, -1, -.12f, .62f), Disc(point, 1, -.12f, .62f)));
        return Draw(default, away, Color.Lerp(new Color(.66f, .8f, .94f), s_White, Maths.Smooth(-.55f, .1f, point.Y)), new Color(.36f, .54f, .74f));
    }

    private static Color Notes(Vector2 point)
    {
        float head = ((point - new Vector2(-.22f, -.42f)) * new Vector2(1, 1.25f)).Length() - .5f;
        float stem = Box(point - new Vector2(.16f, .2f), .17f, .7f);
        return Draw(default, MathF.Min(MathF.Min(head, stem), Box(point - new Vector2(.4f, .62f - .3f * (point.X - .4f)), .4f, .24f)), s_Gold);
    }

    private static Color AirMail(Vector2 point)
    {
        float stripe = Maths.Fraction((point.X + .8f * point.Y) / 2);
        return Draw(default, MathF.Abs(point.Y) - .62f, stripe < .3f ? s_Blue : stripe is > .5f and < .8f ? s_Orange : s_Paper);
    }

    private static Color Rope(Vector2 point)
    {
        float strand = Maths.Fraction(point.X + .7f * point.Y), seam = MathF.Min(strand, 1 - strand);
        Color fiber = Color.Lerp(s_Wood, s_Cream, Maths.Smooth(.1f, .4f, strand));
        return Draw(default, MathF.Abs(point.Y) - .55f, Color.Lerp(Dark(s_Wood), fiber, Maths.Smooth(.04f, .1f, seam)));
    }

    private static Color Pennants(Vector2 point)
    {
        Color color = Draw(default, Cone(point - new Vector2(-.5f, 0), .02f, .5f), s_Teal);
        color = Draw(color, Cone(point - new Vector2(.5f, 0), .02f, .5f), s_Cream);
        return Draw(color, MathF.Abs(point.Y - .78f) - .16f, s_Orange);
    }

    /// <summary>Arcs that run outwards.</summary>
    private static Color Sound(Vector2 point)
    {
        float distance = (point + new Vector2(0, 1.4f)).Length();
        Color color = Draw(default, MathF.Max(MathF.Abs(distance - 1) - .24f, MathF.Abs(point.X) - .5f), s_White, s_Cyan);
        return Draw(color, MathF.Max(MathF.Abs(distance - 1.85f) - .3f, MathF.Abs(point.X) - .86f), s_Cyan);
    }

    private static Color Chevrons(Vector2 point)
    {
        Color color = Draw(default, MathF.Abs(point.Y - .82f) - .14f, s_Crimson);
        return Draw(color, MathF.Max(MathF.Abs(point.Y + .55f - .8f * MathF.Abs(point.X)) - .28f, MathF.Abs(point.X) - .82f), s_Crimson);
    }

    private static Color Coins(Vector2 point)
    {
        Color color = Coin(Coin(default, -1, .6f), 1, .6f);
        return Coin(color, 0, .82f);

        Color Coin(Color under, float x, float radius)
        {
            float away = Disc(point, x, 0, radius);
            under = Draw(under, away, s_Gold);
            return Fill(under, MathF.Abs(away + .42f * radius) - .06f, new Color(.78f, .46f, .06f));
        }
    }

    /// <summary>One star out of two is missing.</summary>
    private static Color Stars(Vector2 point)
    {
        return Star(Star(default, new Vector2(-.5f, 0), s_Gold), new Vector2(.5f, 0), new Color(.42f, .26f, .66f));

        Color Star(Color under, Vector2 middle, Color fill)
        {
            Vector2 from = (point - middle) * new Vector2(1, .6f);
            float reach = EffectMaterials.Outline(new Vector2(from.Y, from.X), 10, static corner => corner % 2 == 0 ? .5f : .25f);
            return Draw(under, from.Length() - reach, fill);
        }
    }

    private static Color Zigzag(Vector2 point)
    {
        float wave = 1.1f * (2 * MathF.Abs(Maths.Fraction(point.X) - .5f) - .5f), away = MathF.Abs(point.Y - wave) * .45f;
        return Draw(Draw(default, away - .3f, s_Blue), away - .14f, s_White, s_Cyan);
    }

    private static Color Tabs(Vector2 point)
    {
        Color color = Draw(default, Box(point - new Vector2(0, -.1f), .78f, .7f), s_Paper);
        color = Fill(color, Box(point - new Vector2(0, .25f), .62f, .14f), s_Crimson);
        return Fill(color, Box(point - new Vector2(-.15f, -.3f), .42f, .08f), s_Steel);
    }

    private static Color Ticks(Vector2 point)
    {
        Color color = Draw(Draw(default, Box(point - new Vector2(-.5f, .3f), .15f, .5f), s_Cyan), MathF.Abs(point.Y - .82f) - .15f, s_Cyan);
        return Draw(color, Box(point - new Vector2(.5f, -.05f), .17f, .85f), s_White);
    }

    /// <summary>What a cup leaves.</summary>
    private static Color Coffee(Vector2 point)
    {
        float wave = MathF.Sin(point.X * MathF.PI);
        Color color = Draw(default, MathF.Abs(point.Y - .35f) - .34f - .12f * wave, s_Coffee);
        color = Fill(color, MathF.Abs(point.Y + .35f) - .06f - .04f * wave, s_Coffee);
        return Draw(color, Disc(point, .45f, -.68f, .2f), s_Coffee);
    }

    private static Color Rivets(Vector2 point)
    {
        Color color = Draw(default, MathF.Abs(point.Y) - .72f, s_Orange);
        return Fill(Draw(color, Disc(point, 0, 0, .48f), s_Cream), Disc(point, -.12f, .14f, .12f), s_White);
    }

    private static Color Sheets(Vector2 point)
    {
        Color color = Sheet(Sheet(default, -1, -.35f), 1, -.35f);
        return Sheet(color, 0, .25f);

        Color Sheet(Color under, float x, float turn)
        {
            (float sine, float cosine) = MathF.SinCos(turn);
            Vector2 from = point - new Vector2(x, 0);
            from = new Vector2(from.X * cosine + from.Y * sine, from.Y * cosine - from.X * sine);
            under = Draw(under, Box(from, .52f, .74f), s_Paper);
            return Fill(under, MathF.Max(MathF.Abs(MathF.Abs(from.Y) - .2f) - .07f, MathF.Abs(from.X) - .3f), s_Gold);
        }
    }

    private static Color Surf(Vector2 point)
    {
        float crest = .75f * MathF.Abs(MathF.Cos(point.X * MathF.PI / 2)), behind = .75f * MathF.Abs(MathF.Sin(point.X * MathF.PI / 2));
        Color color = Draw(default, MathF.Max(-.5f - point.Y + crest, point.Y - .85f), new Color(.2f, .66f, .95f));
        color = Fill(color, MathF.Abs(point.Y + .02f - behind) - .07f, new Color(.66f, .9f, 1));
        return Fill(color, MathF.Abs(point.Y + .42f - crest) - .15f, s_White);
    }

    private static Color Bulbs(Vector2 point)
    {
        Color color = Draw(default, MathF.Abs(point.Y) - .6f, new Color(.62f, .1f, .2f));
        return Fill(Draw(color, Disc(point, 0, 0, .56f), s_Gold), Disc(point, 0, 0, .28f), s_White);
    }

    private static Color Hours(Vector2 point)
    {
        Color color = Draw(default, MathF.Abs(point.Y - .78f) - .18f, s_Violet);
        color = Draw(Draw(color, Disc(point, -1, .05f, .2f), s_Violet), Disc(point, 1, .05f, .2f), s_Violet);
        return Draw(color, Box(point - new Vector2(0, -.15f), .2f, .6f), s_White);
    }

    /// <summary>Loops of the wire between a telephone and its receiver.</summary>
    private static Color Cord(Vector2 point)
    {
        Color color = default;
        for (int i = -2; i <= 2; i++)
            color = Draw(color, MathF.Abs(((point - new Vector2(i * 2 / 3f, 0)) * new Vector2(1.2f, 1)).Length() - .62f) - .18f, s_Violet);
        return color;
    }

    private static Color Receipt(Vector2 point)
    {
        float torn = -.75f + .5f * MathF.Abs(2 * Maths.Fraction(point.X) - 1);
        Color color = Draw(default, MathF.Max(torn - point.Y, point.Y - .8f), s_Paper);
        return Fill(color, MathF.Max(MathF.Abs(point.Y - .35f) - .1f, MathF.Abs(point.X) - .7f), s_Violet);
    }

    private static Color Chain(Vector2 point)
    {
        Color color = Draw(default, MathF.Abs(Box(point, .5f, .34f) - .02f) - .16f, s_Steel);
        return Draw(Draw(color, Box(point - new Vector2(-1, 0), .62f, .18f), s_Steel), Box(point - new Vector2(1, 0), .62f, .18f), s_Steel);
    }

    private static Color Planks(Vector2 point)
    {
        Color color = Draw(default, Box(point, .92f, .55f), s_Wood);
        return Fill(Fill(color, Disc(point, -.62f, 0, .13f), Dark(s_Wood)), Disc(point, .62f, 0, .13f), Dark(s_Wood));
    }

    /// <summary>It has the colour of its particle.</summary>
    private static Color Band(Vector2 point)
    {
        const float HALF = .85f, EDGE = .3f;
        float away = MathF.Abs(point.Y) - HALF;
        return Fill(Fill(default, away, Dark(s_White)), away + EDGE, s_White);
    }

    /// <summary>Narrow on the inner side and wide on the outer one.</summary>
    private static float Cone(Vector2 point, float inner, float outer) =>
        MathF.Max(MathF.Abs(point.X) - float.Lerp(inner, outer, (point.Y + .85f) / 1.7f), MathF.Abs(point.Y) - .85f);
}
