namespace Ironvale.Engine;

/// <summary>Paints the tiles that stand side by side around an area on the ground. Points are from (-1, -1), on the inner side, to (1, 1).</summary>
internal static class BorderShapes
{
    private static readonly Color s_Edge = Color.Lerp(Color.White, new Color(.07f, .05f, .14f), .68f);

    public static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.BorderBand => Band(point, .85f, .3f),
        _ => Color.White with { A = MathF.Pow(Maths.Smooth(-1, .9f, point.Y), 1.6f) * Maths.Smooth(1, .93f, point.Y) },
    };

    /// <summary>It has the colour of its particle.</summary>
    private static Color Band(Vector2 point, float half, float edge)
    {
        const float SOFT = .05f;
        float away = MathF.Abs(point.Y) - half;
        return Color.Lerp(s_Edge, Color.White, Maths.Smooth(SOFT, -SOFT, away + edge)) with { A = Maths.Smooth(SOFT, -SOFT, away) };
    }
}
