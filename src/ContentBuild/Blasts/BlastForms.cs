namespace Ironvale.ContentBuild.Blasts;

/// <summary>All blasts that are simulated.</summary>
internal static class BlastForms
{
    /// <summary>In boxes of 88 by 96 cells; seen a little from above.</summary>
    public static BlastForm[] Common { get; } =
    [
        new(Seed: 1, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .06f, Swirl: .1f, Eddy: 5, Turbulence: 2),
        new(Seed: 2, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .07f, Swirl: .12f, Eddy: 5.5f, Turbulence: 2.2f),
        new(Seed: 4, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .05f, Swirl: .09f, Eddy: 6, Turbulence: 1.8f),
    ];

    /// <summary>It bursts on the ground, and its head rises on a stem.</summary>
    public static BlastForm Great { get; } = new(Seed: 6, Width: 96, Height: 112, Middle: 12, Radius: 14, Lift: .16f, Swirl: .12f, Eddy: 6, Turbulence: 2)
    {
        HasGround = true,
        Shown = 120,
    };
}
