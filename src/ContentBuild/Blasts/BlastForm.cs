namespace Ironvale.ContentBuild.Blasts;

/// <summary>How a blast begins, and what drives it.</summary>
/// <param name="Width">Of the box in cells. It is as deep.</param>
/// <param name="Middle">How high the blast begins, in cells.</param>
/// <param name="Radius">Of the gas that bursts, in cells.</param>
/// <param name="Lift">See <see cref="GasFlow.Lift"/>.</param>
/// <param name="Swirl">See <see cref="GasFlow.Swirl"/>.</param>
/// <param name="Eddy">The size of the eddies that it begins with, in cells.</param>
/// <param name="Turbulence">How fast they turn, in cells for each step.</param>
internal sealed record BlastForm(int Seed, int Width, int Height, float Middle, float Radius, float Lift, float Swirl, float Eddy, float Turbulence)
{
    /// <summary>The number of pictures of each blast.</summary>
    public const int MOMENTS = 16;

    /// <summary>How much hot gas expands in the first step, and the number of steps until it no longer does.</summary>
    private const float BURST = .36f;
    private const int BURST_STEPS = 8;

    /// <summary>The number of lobes on the ball of gas that bursts.</summary>
    private const int LOBES = 26;

    /// <summary>How much its heat differs from place to place, and the size of such places in cells.</summary>
    private const float UNEVENNESS = 1.4f, GRAIN = 5;

    /// <summary>The steps at the first and at the last moment. Between them, moments get longer.</summary>
    private const int FIRST = 5, LAST = 52;

    /// <summary>The width of its pictures, in cells.</summary>
    public float Shown { get; init; } = 80;

    /// <summary>How fast it is thrown upwards, in cells for each step. Its lower end stays behind, so that it is drawn out.</summary>
    public float Throw { get; init; }

    /// <summary>How much longer than wide it begins.</summary>
    public float Length { get; init; } = 1;

    /// <summary>Returns what is seen at each of the moments.</summary>
    public IEnumerable<GasPicture> Play()
    {
        var flow = new GasFlow(Width, Height, Width) { Lift = Lift, Swirl = Swirl };
        Fill(flow);
        flow.Stir(Seed, Eddy, Turbulence);
        flow.Throw(Throw, Middle - Radius * Length, Middle + Radius * Length);
        for (int moment = 0, step = 0; moment < MOMENTS; moment++)
        {
            float share = moment / (MOMENTS - 1f);
            for (int until = (int)(FIRST + (LAST - FIRST) * share * (.5f + .5f * share)); step < until; step++)
                flow.Step(BURST * MathF.Max(0, 1 - step / (float)BURST_STEPS));
            yield return new GasPicture(flow.Soot, flow.Heat);
        }
    }

    /// <summary>A ball with lobes, which burns unevenly, so that some of it shoots out farther.</summary>
    private void Fill(GasFlow flow)
    {
        var middle = new Vector3(Width * .5f, Middle, Width * .5f);
        (Vector3 Place, float Radius)[] lobes = [(middle, Radius * .78f), .. Enumerable.Range(0, LOBES).Select(index =>
        {
            Vector3 way = Vector3.Normalize(new Vector3(Chance(index, 0), Chance(index, 1), Chance(index, 2)) - new Vector3(.5f));
            return (middle + way * Radius * .7f, Radius * float.Lerp(.26f, .5f, Chance(index, 3)));
        })];
        flow.Soot.Visit((x, y, z, i) =>
        {
            Vector3 at = new(x, Middle + (y - Middle) / Length, z);
            float share = 0;
            foreach ((Vector3 place, float radius) in lobes)
                share = MathF.Max(share, Maths.Clamp01(radius - Vector3.Distance(at, place) + .5f));
            flow.Soot.Cells[i] = share;
            flow.Heat.Cells[i] = share * (1 + UNEVENNESS * (Turmoil.At(at / GRAIN, Seed + 3) - .5f));
        });

        float Chance(int index, int what) => ModelMaths.Chance(index * 4 + what, Seed * 53);
    }
}
