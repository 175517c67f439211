namespace Ironvale.ContentBuild.Blasts;

/// <summary>All fireballs, in the order of <see cref="EffectStyle"/>: round ones, tall ones, wide ones and small ones.</summary>
internal static class BlastForms
{
    public static BlastForm[] All { get; } =
    [
        new(Seed: 3, Lobes: 4, Reach: new Vector2(.58f, .64f), Size: .37f),
        new(Seed: 8, Lobes: 5, Reach: new Vector2(.6f, .66f), Size: .35f),

        new(Seed: 5, Lobes: 5, Reach: new Vector2(.38f, .62f), Size: .33f),
        new(Seed: 11, Lobes: 5, Reach: new Vector2(.33f, .64f), Size: .32f),

        new(Seed: 6, Lobes: 5, Reach: new Vector2(.76f, .5f), Size: .35f),
        new(Seed: 14, Lobes: 6, Reach: new Vector2(.72f, .52f), Size: .35f),

        new(Seed: 4, Lobes: 2, Reach: new Vector2(.48f, .44f), Size: .5f),
        new(Seed: 9, Lobes: 3, Reach: new Vector2(.48f, .44f), Size: .49f),
    ];

    /// <summary>Fire that bursts on the ground, which follows the fireballs.</summary>
    public static HeapForm[] Heaps { get; } = [new(Seed: 3, Lumps: 4), new(Seed: 12, Lumps: 5)];

    /// <summary>Earth that is thrown up.</summary>
    public static EarthForm[] Earth { get; } = [new(Seed: 2), new(Seed: 7)];

    /// <summary>Water that is thrown up, which follows the earth.</summary>
    public static SpoutForm[] Spouts { get; } = [new(Seed: 2, Jets: 7, Spread: 1), new(Seed: 7, Jets: 8, Spread: 1.1f)];
}
