namespace Ironvale.ContentBuild.Blasts;

/// <summary>All fireballs, in the order of <see cref="EffectStyle"/>: round ones, tall ones, wide ones and small ones.</summary>
internal static class BlastForms
{
    public static BlastForm[] All { get; } =
    [
        new(Seed: 3, Lobes: 5, Reach: new Vector2(.5f, .54f), Size: .44f),
        new(Seed: 8, Lobes: 5, Reach: new Vector2(.52f, .54f), Size: .44f),

        new(Seed: 5, Lobes: 5, Reach: new Vector2(.33f, .54f), Size: .39f),
        new(Seed: 11, Lobes: 5, Reach: new Vector2(.28f, .56f), Size: .38f),

        new(Seed: 6, Lobes: 5, Reach: new Vector2(.7f, .44f), Size: .41f),
        new(Seed: 14, Lobes: 6, Reach: new Vector2(.65f, .46f), Size: .41f),

        new(Seed: 4, Lobes: 2, Reach: new Vector2(.48f, .44f), Size: .5f),
        new(Seed: 9, Lobes: 3, Reach: new Vector2(.48f, .44f), Size: .49f),
    ];

    /// <summary>Fire that rolls and licks, which follows the fireballs.</summary>
    public static FlameForm[] Flames { get; } = [new(Seed: 3, Tongues: 9), new(Seed: 12, Tongues: 10)];

    /// <summary>Earth that is thrown up.</summary>
    public static EarthForm[] Earth { get; } = [new(Seed: 2, Jets: 7, Spread: 1), new(Seed: 7, Jets: 8, Spread: 1.1f)];
}
