namespace Ironvale.Engine;

/// <summary>
/// Paints what is left of a fireball: round tongues that wave, come loose from the ground and fly up as drops. They have no ragged edges, so that they stay
/// whole however small they get. The texture holds two forms in two rows each, from the first moment to the last.
/// </summary>
internal static class LickShapes
{
    private const int FORMS = 2, COLUMNS = 4, ROWS = 4, MOMENTS = COLUMNS * ROWS / FORMS;

    /// <summary>The number of balls that a tongue is made of.</summary>
    private const int BALLS = 28;

    /// <summary>How soft edges are.</summary>
    private const float EDGE = .07f;

    private static readonly Color s_Rim = new(.93f, .31f, .06f), s_Body = new(1, .5f, .08f), s_Inner = new(1, .8f, .26f), s_Core = new(1, .97f, .78f);

    /// <summary>Returns the part of the texture with a moment of one of the forms, which may be mirrored.</summary>
    /// <param name="age">From 0 to 1.</param>
    /// <param name="chance">Chooses the form.</param>
    public static Rect Find(float age, float chance)
    {
        int look = (int)(chance * 61 * FORMS * 2) % (FORMS * 2), image = look / 2 * MOMENTS + Math.Min((int)(age * MOMENTS), MOMENTS - 1);
        bool isMirrored = look % 2 == 1;
        return new Rect((image % COLUMNS + (isMirrored ? 1 : 0)) / (float)COLUMNS, image / COLUMNS / (float)ROWS, (isMirrored ? -1f : 1f) / COLUMNS, 1f / ROWS);
    }

    /// <param name="point">Of the whole texture, from (-1, -1) to (1, 1).</param>
    public static Color At(Vector2 point)
    {
        Vector2 place = (point + Vector2.One) / 2 * new Vector2(COLUMNS, ROWS);
        int column = Math.Min((int)place.X, COLUMNS - 1), row = Math.Min((int)place.Y, ROWS - 1), image = row * COLUMNS + column;
        return Paint((place - new Vector2(column, row)) * 2 - Vector2.One, image / MOMENTS, image % MOMENTS / (MOMENTS - 1f));
    }

    /// <summary>A large tongue with a smaller one at its side, which leaves it in the end.</summary>
    private static Color Paint(Vector2 point, int form, float age)
    {
        (float Within, float Heat) large = form == 0 ? Tongue(point, 0, 1.3f, .5f, age) : Tongue(point, .16f, 1.1f, .46f, age);
        Vector2 aside = form == 0 ? new Vector2(-.2f - .12f * age, -.16f) : new Vector2(.22f + .12f * age, -.04f);
        (float Within, float Heat) small = form == 0 ? Tongue(point + aside, .5f, .6f, .24f, age) : Tongue(point + aside, -.45f, .7f, .26f, age);
        float heat = MathF.Max(large.Heat, small.Heat) - .25f * age;
        Color color = Color.Lerp(Color.Lerp(s_Rim, s_Body, Maths.Smooth(.1f, .2f, heat)), s_Inner, Maths.Smooth(.4f, .52f, heat));
        return Color.Lerp(color, s_Core, Maths.Smooth(.76f, .9f, heat)) with { A = Maths.Smooth(0, EDGE, MathF.Max(large.Within, small.Within)) };
    }

    /// <summary>Returns how deep a point lies within a tongue, and how hot it is there.</summary>
    private static (float Within, float Heat) Tongue(Vector2 point, float lean, float length, float width, float age)
    {
        const float FOOT = -.45f, BEND = .17f;
        (float sine, float cosine) = MathF.SinCos(lean);
        float within = 0, heat = 0;
        for (int i = 0; i < BALLS; i++)
        {
            float along = i / (float)BALLS, loose = float.Lerp(1, Maths.Smooth(-.3f, .45f, along), Maths.Clamp01(age));
            float radius = width * MathF.Pow(1 - along, .7f) * loose + .001f, aside = BEND * along * MathF.Sin(along * 5 - age * 4 + lean * 3);
            var middle = new Vector2(sine * length * along + cosine * aside, FOOT + cosine * length * along - sine * aside);
            float share = 1 - Vector2.Distance(point, middle) / radius;
            within = MathF.Max(within, share * radius);
            heat = MathF.Max(heat, share * (1 - .4f * along) * loose);
        }

        return (within, heat);
    }
}
