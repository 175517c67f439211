namespace Ironvale.ContentBuild.Blasts;

/// <summary>All blasts that are simulated.</summary>
internal static class BlastForms
{
    /// <summary>In boxes of 88 by 96 cells; seen a little from above.</summary>
    public static BlastForm[] Common { get; } =
    [
        new(Seed: 12, Width: 88, Height: 96, Middle: 38, Radius: 13, Lift: .12f, Swirl: .1f, Eddy: 6, Turbulence: 1),
        new(Seed: 15, Width: 88, Height: 96, Middle: 38, Radius: 13, Lift: .1f, Swirl: .12f, Eddy: 5, Turbulence: 1.4f),
        new(Seed: 18, Width: 88, Height: 96, Middle: 38, Radius: 13, Lift: .12f, Swirl: .1f, Eddy: 6, Turbulence: 1),
    ];

    /// <summary>Thrown out of a blast: they begin at the lower edge, and their heads roll up while they slow down.</summary>
    public static BlastForm[] Tongues { get; } = [MakeTongue(4), MakeTongue(9), MakeTongue(14)];

    private static BlastForm MakeTongue(int seed) =>
        new(seed, Width: 72, Height: 104, Middle: 28, Radius: 11, Lift: .04f, Swirl: .14f, Eddy: 5, Turbulence: 2) { Length = 1.7f, Throw = 6, Shown = 90 };
}
