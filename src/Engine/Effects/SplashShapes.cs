namespace Ironvale.Engine;

/// <summary>
/// Paints liquids that burst on something. They lie flat on it: they are darkest where most of it is, and have no glint, which would make balls of them.
/// Points are from (-1, -1) to (1, 1).
/// </summary>
internal static class SplashShapes
{
    /// <summary>How many forms a splash has on each side of its square.</summary>
    private const int SIDE = 2;

    /// <summary>How far parts that are close to each other melt together.</summary>
    private const float MELT = .035f;

    /// <summary>Returns the part of the square with one of the forms.</summary>
    /// <param name="chance">From 0 to 1.</param>
    public static Rect FormOf(float chance)
    {
        const float INSET = .01f;
        int form = Math.Min((int)(chance * SIDE * SIDE), SIDE * SIDE - 1);
        return new Rect(form % SIDE / (float)SIDE + INSET, form / SIDE / (float)SIDE + INSET, 1f / SIDE - 2 * INSET, 1f / SIDE - 2 * INSET);
    }

    /// <summary>Thin arms of uneven length, some of which have thrown off a drop, around a small pool.</summary>
    public static Color Splash(Vector2 point)
    {
        Vector2 place = (point + Vector2.One) * SIDE / 2;
        Vector2 cell = Vector2.Min(new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y)), new Vector2(SIDE - 1));
        int form = (int)(cell.X + SIDE * cell.Y), arms = 6 + form % 3;
        Vector2 at = (place - cell) * 2 - Vector2.One;
        float pool = Lobe(at, .2f);
        for (int i = 0; i < arms; i++)
        {
            int own = form * 16 + i;
            float turn = (i + .8f * ModelMaths.Chance(own, 51)) * MathF.Tau / arms, reach = float.Lerp(.4f, .78f, ModelMaths.Chance(own, 52));
            var way = new Vector2(MathF.Cos(turn), MathF.Sin(turn));
            pool += Arm(at, way * reach, float.Lerp(.05f, .09f, ModelMaths.Chance(own, 53)));
            if (reach < .6f)
                pool += Lobe(at - way * (reach + .27f), .06f);
        }

        return Flat(MELT * MathF.Log(pool));
    }

    /// <summary>A small pool at the top, out of which three drops run down.</summary>
    public static Color Drip(Vector2 point)
    {
        float pool = Lobe(point - new Vector2(0, .5f), .26f) + Lobe(point - new Vector2(-.34f, .6f), .12f) + Lobe(point - new Vector2(.4f, .44f), .14f)
            + Lobe(point - new Vector2(.2f, .82f), .07f);
        pool += Run(-.3f, -.1f, .08f) + Run(.04f, -.82f, .1f) + Run(.4f, -.36f, .08f);
        return Flat(MELT * MathF.Log(pool));

        float Run(float x, float end, float thick) => Arm(point - new Vector2(x, .5f), new Vector2(0, end - .5f), thick);
    }

    /// <summary>An arm that gets thinner on its way, and ends in a drop.</summary>
    private static float Arm(Vector2 at, Vector2 end, float thick)
    {
        float along = Maths.Clamp01(Vector2.Dot(at, end) / end.LengthSquared());
        return Lobe(at - end * along, thick * float.Lerp(1.1f, .5f, along)) + Lobe(at - end, thick);
    }

    private static float Lobe(Vector2 away, float radius) => MathF.Exp((radius - away.Length()) / MELT);

    private static Color Flat(float depth) => ShotShapes.Inked(0, .5f * Maths.Smooth(.02f, .16f, depth), Maths.Smooth(-.02f, .05f, depth));
}
