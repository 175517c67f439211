namespace Ironvale.ContentBuild.Blasts;

/// <summary>All fireballs, in the order of <see cref="EffectStyle"/>: round ones, tall ones and wide ones.</summary>
internal static class BlastForms
{
    public static BlastForm[] All { get; } =
    [
        new(Seed: 3, Lobes: 8, Reach: new Vector2(.6f, .62f), Size: .37f),
        new(Seed: 8, Lobes: 7, Reach: new Vector2(.58f, .64f), Size: .39f),

        new(Seed: 5, Lobes: 9, Reach: new Vector2(.34f, .68f), Size: .33f),
        new(Seed: 11, Lobes: 8, Reach: new Vector2(.36f, .7f), Size: .34f),

        new(Seed: 6, Lobes: 10, Reach: new Vector2(.68f, .44f), Size: .31f),
        new(Seed: 14, Lobes: 9, Reach: new Vector2(.72f, .48f), Size: .33f),
    ];
}
