namespace Ironvale.Game.Island;

/// <summary>Wide patches of the grassland where it dries to hay and flowers stand close together.</summary>
internal static class Meadows
{
    private const float OPEN = .55f;

    /// <summary>Positive inside a meadow, negative outside.</summary>
    public static float Depth(float x, float z) => Noise.Clouds(x * .23f + 61, -z * .23f, 2) - OPEN;
}
