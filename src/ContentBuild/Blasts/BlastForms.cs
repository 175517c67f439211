namespace Ironvale.ContentBuild.Blasts;

/// <summary>All blasts that are simulated.</summary>
internal static class BlastForms
{
    /// <summary>In boxes of 88 by 96 cells; seen a little from above.</summary>
    public static BlastForm[] Common { get; } =
    [
        new(Seed: 1, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .12f, Swirl: .1f, Eddy: 6, Turbulence: .8f),
        new(Seed: 3, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .09f, Swirl: .13f, Eddy: 7, Turbulence: 1),
        new(Seed: 8, Width: 88, Height: 96, Middle: 38, Radius: 12, Lift: .1f, Swirl: .11f, Eddy: 8, Turbulence: 1),
    ];

    /// <summary>It bursts on the ground, and its head rises on a stem.</summary>
    public static BlastForm Great { get; } = new(Seed: 5, Width: 96, Height: 112, Middle: 13, Radius: 15, Lift: .2f, Swirl: .13f, Eddy: 6, Turbulence: 1.7f)
    {
        HasGround = true,
        Shown = 106,
        Steps = 68,
    };
}
