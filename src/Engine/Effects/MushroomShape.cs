namespace Ironvale.Engine;

/// <summary>
/// The greatest fireball: it bursts on the ground, and its head rises on a stem. The rim of the head rolls outwards and down, while billows run out
/// over the ground.
/// </summary>
internal static class MushroomShape
{
    private const int LOBES = 13, CURLS = 6, STEM = 8, FEET = 8;

    private const float GROUND = -.7f;

    /// <summary>How high the middle of the head is.</summary>
    public static float HeadAt(float age) => float.Lerp(-.38f, .52f, 1 - MathF.Exp(-4.5f * age));

    /// <summary>How far it has cooled. It begins so, as a fire that is white all over has no shape.</summary>
    public static float ColdAt(float age) => age + .14f * Maths.Smooth(.35f, 0, age);

    /// <param name="age">From 0 to 1.</param>
    public static IEnumerable<BlastBall> MakeBalls(float age)
    {
        float head = HeadAt(age), wide = float.Lerp(.28f, .74f, 1 - MathF.Exp(-4.5f * age));
        yield return new BlastBall(new Vector3(0, head - .04f, -.08f), wide * .5f * Shrink(age, 1), 1.25f - 1.3f * ColdAt(age));
        IEnumerable<BlastBall> balls =
        [
            new(new Vector3(.03f, head + wide * .46f, .05f), wide * .44f * Shrink(age, 1.1f), .9f - 1.45f * ColdAt(age)),
            .. Enumerable.Range(0, LOBES).Select(index => MakeLobe(index, head, wide, age)),
            .. Enumerable.Range(0, CURLS).Select(index => MakeCurl(index, head, wide, age)),
            .. Enumerable.Range(0, STEM).Select(index => MakeStem(index, head, age)),
            .. Enumerable.Range(0, FEET).Select(index => MakeFoot(index, age)),
        ];
        foreach (BlastBall ball in balls.SelectMany(static (ball, index) => ball.WithBuds(index, seed: 0)))
            yield return ball;
    }

    /// <summary>Along the dome of the head, in all sizes.</summary>
    private static BlastBall MakeLobe(int index, float head, float wide, float age)
    {
        float angle = MathF.PI * (-.1f + 1.2f * (index + .7f * Chance(index, 0)) / LOBES);
        float height = float.Lerp(.95f, .56f, Maths.Smooth(0, .3f, age));
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle) * height, float.Lerp(-.1f, .6f, Chance(index, 1)));
        float radius = wide * float.Lerp(.2f, .42f, Chance(index, 2)) * Shrink(age, float.Lerp(.9f, 1.2f, Chance(index, 3)));
        float far = wide * float.Lerp(.64f, .9f, Chance(index, 4));
        return new BlastBall(new Vector3(0, head, 0) + way * far, radius, float.Lerp(.7f, 1, Chance(index, 5)) - 1.5f * ColdAt(age));
    }

    /// <summary>Below the rim of the head, on both sides of the stem.</summary>
    private static BlastBall MakeCurl(int index, float head, float wide, float age)
    {
        float away = float.Lerp(.45f, 1, (index / 2 + .5f * Chance(index, 20)) / (CURLS / 2f)), across = index % 2 == 0 ? away : -away;
        var middle = new Vector3(across * wide * .9f, head - wide * (.12f + .12f * Chance(index, 21)), .1f * Chance(index, 23));
        float radius = wide * float.Lerp(.16f, .3f, Chance(index, 22)) * Maths.Smooth(.05f, .3f, age) * Shrink(age, .95f);
        return new BlastBall(middle, radius, .75f - 1.35f * ColdAt(age));
    }

    /// <summary>It is thin in its middle once the head has risen, and hot for longer than all else.</summary>
    private static BlastBall MakeStem(int index, float head, float age)
    {
        float up = index / (STEM - 1f), waist = float.Lerp(1.2f, .55f + 1.8f * (up - .5f) * (up - .5f), Maths.Smooth(.05f, .3f, age));
        var middle = new Vector3((Chance(index, 30) - .5f) * .12f, float.Lerp(GROUND, head - .1f, up), .14f * Chance(index, 31));
        float radius = .2f * Maths.Smooth(-.1f, .15f, age) * waist * float.Lerp(.85f, 1.2f, Chance(index, 32)) * Shrink(age, float.Lerp(.7f, 1, up));
        return new BlastBall(middle, radius, 1.15f - 1.25f * ColdAt(age) - .28f * Chance(index, 33));
    }

    private static BlastBall MakeFoot(int index, float age)
    {
        float across = 2 * (index + Chance(index, 40)) / FEET - 1, far = .1f + .2f * (1 - MathF.Exp(-5 * age));
        float radius = float.Lerp(.1f, .19f, Chance(index, 41)) * (1.15f - .5f * MathF.Abs(across)) * Maths.Smooth(0, .25f, age)
            * Shrink(age, float.Lerp(.35f, .6f, Chance(index, 42)));
        var middle = new Vector3(across * far, GROUND + radius * .8f, .2f * Chance(index, 43));
        return new BlastBall(middle, radius, 1 - 1.4f * ColdAt(age) - .1f * MathF.Abs(across));
    }

    private static float Shrink(float age, float end) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(age / end, 3)));

    private static float Chance(int index, int what) => ModelMaths.Chance(index, what + 300);
}
