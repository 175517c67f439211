namespace Ironvale.Engine;

/// <summary>
/// The greatest fireball: it bursts on the ground, and its head rises on a stem. The rim of the head rolls outwards and down, while billows run out
/// over the ground.
/// </summary>
internal static class MushroomShape
{
    private const int LOBES = 11, BUDS = 2, CURLS = 5, STEM = 8, FEET = 9;

    private const float GROUND = -.7f;

    /// <summary>How high the middle of the head is.</summary>
    public static float HeadAt(float age) => float.Lerp(-.38f, .52f, 1 - MathF.Exp(-4.5f * age));

    /// <param name="age">From 0 to 1.</param>
    public static IEnumerable<BlastBall> MakeBalls(float age)
    {
        float head = HeadAt(age), wide = float.Lerp(.14f, .74f, 1 - MathF.Exp(-4.5f * age)), left = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(age, 4)));
        yield return new BlastBall(new Vector3(0, head - .04f, -.08f), wide * .5f * left, 1.25f - 1.3f * age);
        for (int i = 0; i < LOBES; i++)
        {
            BlastBall lobe = MakeLobe(i, head, wide, age);
            yield return lobe;
            for (int bud = 0; bud < BUDS; bud++)
                yield return MakeBud(lobe, head, i * BUDS + bud);
        }

        for (int i = 0; i < CURLS; i++)
            yield return MakeCurl(i, head, wide, age);
        for (int i = 0; i < STEM; i++)
            yield return MakeStem(i, head, age);
        for (int i = 0; i < FEET; i++)
            yield return MakeFoot(i, age);
    }

    /// <summary>Along the dome of the head, in all sizes.</summary>
    private static BlastBall MakeLobe(int index, float head, float wide, float age)
    {
        float angle = MathF.PI * (-.1f + 1.2f * (index + .7f * Chance(index, 0)) / LOBES);
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle) * .56f, float.Lerp(-.1f, .6f, Chance(index, 1)));
        float radius = wide * float.Lerp(.22f, .46f, Chance(index, 2)) * Shrink(age, float.Lerp(.9f, 1.2f, Chance(index, 3)));
        return new BlastBall(
            new Vector3(0, head, 0) + way * wide * float.Lerp(.62f, .9f, Chance(index, 4)), radius, float.Lerp(.7f, 1, Chance(index, 5)) - 1.5f * age);
    }

    private static BlastBall MakeBud(in BlastBall lobe, float head, int index)
    {
        float angle = MathF.Atan2(lobe.Middle.Y - head, lobe.Middle.X) + (Chance(index, 10) - .5f) * 2.4f;
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle), float.Lerp(.1f, .8f, Chance(index, 11)));
        float radius = lobe.Radius * float.Lerp(.35f, .62f, Chance(index, 12));
        return new BlastBall(lobe.Middle + Vector3.Normalize(way) * lobe.Radius * .8f, radius, lobe.Heat + float.Lerp(-.25f, .05f, Chance(index, 13)));
    }

    /// <summary>Below the rim of the head, which hides the fire behind them.</summary>
    private static BlastBall MakeCurl(int index, float head, float wide, float age)
    {
        float across = 2 * (index + .3f * (Chance(index, 20) - .5f)) / (CURLS - 1) - 1;
        var middle = new Vector3(across * wide * .92f, head - wide * (.14f + .1f * Chance(index, 21)), .16f * (1 - across * across));
        float radius = wide * float.Lerp(.2f, .32f, Chance(index, 22)) * Maths.Smooth(.05f, .3f, age) * Shrink(age, .95f);
        return new BlastBall(middle, radius, .75f - 1.35f * age);
    }

    /// <summary>It is thin in its middle, and hot for longer than all else.</summary>
    private static BlastBall MakeStem(int index, float head, float age)
    {
        float up = index / (STEM - 1f), waist = .55f + 1.8f * (up - .5f) * (up - .5f);
        var middle = new Vector3((Chance(index, 30) - .5f) * .12f, float.Lerp(GROUND, head - .1f, up), .04f * Chance(index, 31));
        float end = float.Lerp(.7f, 1, up);
        return new BlastBall(middle, .24f * Maths.Smooth(-.1f, .15f, age) * waist * float.Lerp(.85f, 1.2f, Chance(index, 32)) * Shrink(age, end), 1.15f - 1.25f * age - .1f * Chance(index, 33));
    }

    private static BlastBall MakeFoot(int index, float age)
    {
        float across = 2 * (index + Chance(index, 40)) / FEET - 1, far = .22f + .58f * (1 - MathF.Exp(-5 * age));
        float radius = float.Lerp(.13f, .24f, Chance(index, 41)) * (1.15f - .5f * MathF.Abs(across)) * Maths.Smooth(-.1f, .2f, age) * Shrink(age, float.Lerp(.5f, .75f, Chance(index, 42)));
        return new BlastBall(new Vector3(across * far, GROUND + radius * .7f, .2f * Chance(index, 43)), radius, .9f - 1.9f * age - .2f * MathF.Abs(across));
    }

    private static float Shrink(float age, float end) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(age / end, 3)));

    private static float Chance(int index, int what) => ModelMaths.Chance(index, what + 300);
}
