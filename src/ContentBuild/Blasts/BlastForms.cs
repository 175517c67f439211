namespace Ironvale.ContentBuild.Blasts;

/// <summary>All fireballs, in the order of <see cref="EffectStyle"/>: round ones, tall ones, wide ones and small ones.</summary>
internal static class BlastForms
{
    public static BlastForm[] All { get; } =
    [
        new(Seed: 3, Lobes: 5, Reach: new Vector2(.5f, .58f), Size: .45f),
        new(Seed: 8, Lobes: 5, Reach: new Vector2(.56f, .62f), Size: .47f),

        new(Seed: 5, Lobes: 5, Reach: new Vector2(.36f, .72f), Size: .41f),
        new(Seed: 11, Lobes: 5, Reach: new Vector2(.38f, .66f), Size: .41f),

        new(Seed: 6, Lobes: 5, Reach: new Vector2(.7f, .44f), Size: .41f),
        new(Seed: 14, Lobes: 6, Reach: new Vector2(.7f, .46f), Size: .42f),

        new(Seed: 4, Lobes: 2, Reach: new Vector2(.44f, .44f), Size: .56f),
        new(Seed: 9, Lobes: 3, Reach: new Vector2(.44f, .44f), Size: .52f),
    ];
}
