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

    /// <summary>It bursts on the ground, and its head rises on a stem.</summary>
    public static BlastForm Great { get; } = new(Seed: 6, Width: 96, Height: 112, Middle: 15, Radius: 15, Lift: .2f, Swirl: .14f, Eddy: 4.5f, Turbulence: 2)
    {
        HasGround = true,
        Shown = 116,
        Steps = 74,
    };
}
