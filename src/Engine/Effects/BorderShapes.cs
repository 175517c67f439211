namespace Ironvale.Engine;

/// <summary>Paints the tiles that stand side by side around an area on the ground. Points are from (-1, -1), on the inner side, to (1, 1).</summary>
internal static class BorderShapes
{
    private static readonly Color s_Edge = Color.Lerp(Color.White, new Color(.07f, .05f, .14f), .68f);

    public static Color Paint(EffectStyle style, Vector2 point) => style == EffectStyle.BorderBand
        ? Band(point)
        : Color.White with { A = MathF.Pow(Maths.Smooth(-1, .9f, point.Y), 1.6f) * Maths.Smooth(1, .93f, point.Y) };

    /// <summary>It has the colour of its particle.</summary>
    private static Color Band(Vector2 point)
    {
        const float HALF = .85f, EDGE = .3f, SOFT = .05f;
        float away = MathF.Abs(point.Y) - HALF;
        return Color.Lerp(s_Edge, Color.White, Maths.Smooth(SOFT, -SOFT, away + EDGE)) with { A = Maths.Smooth(SOFT, -SOFT, away) };
    }
}
