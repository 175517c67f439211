namespace Ironvale.Engine;

/// <summary>One of the balls that the fire of <see cref="BlastPaint"/> consists of.</summary>
/// <param name="Middle">The viewer is at positive z.</param>
internal readonly record struct BlastBall(Vector3 Middle, float Radius, float Heat)
{
    /// <summary>The number of smaller billows on a ball.</summary>
    private const int BUDS = 5;

    /// <summary>Returns the ball and the billows on it, which are anywhere on the side that the viewer sees.</summary>
    /// <param name="index">Balls with different ones don't look alike.</param>
    public IEnumerable<BlastBall> WithBuds(int index, int seed)
    {
        yield return this;
        for (int i = index * BUDS; i < (index + 1) * BUDS; i++)
        {
            (float sine, float cosine) = MathF.SinCos(MathF.Tau * (i + Chance(i, 0)) / BUDS);
            Vector3 way = Vector3.Normalize(new Vector3(cosine, sine, float.Lerp(.1f, 1.3f, Chance(i, 1))));
            float heat = Heat + float.Lerp(-.28f, .08f, Chance(i, 3));
            yield return new BlastBall(Middle + way * Radius * .8f, Radius * float.Lerp(.3f, .58f, Chance(i, 2)), heat);
        }

        float Chance(int bud, int what) => ModelMaths.Chance(bud, seed + 310 + what);
    }
}
