namespace Ironvale.Rules;

/// <summary>The idea behind a generated base: where its walls run, and where its heavy defences gather.</summary>
/// <param name="Yards">Walled in this order, as far as the posts last. Their corners are the centres of cells.</param>
/// <param name="Guarded">The number of yards, from the first, that the guns line.</param>
/// <param name="Cores">Dynamos, lamps and mortars take turns at these points.</param>
/// <param name="Front">The direction that is fortified first.</param>
internal sealed record BaseStyle(Footprint[] Yards, int Guarded, (float X, float Z)[] Cores, (float X, float Z) Front)
{
    public const int COUNT = 4;

    /// <summary>The headquarters stands on this line, and the stores to both sides of it.</summary>
    public const float AXIS_X = 3;

    private const float WEST = -11.5f, EAST = 17.5f, SOUTH = -21.5f;
    private static readonly (float X, float Z) s_North = (0, 1);

    public static BaseStyle Get(int variant, int areaLevel, Random dice)
    {
        float north = BaseLand.GetLand(areaLevel).MaxZ - 0.5f - dice.Next(2 + areaLevel / 2 * 2);
        return variant switch
        {
            0 => Keep(areaLevel, north, dice.Next(2)),
            1 => RingRoad(areaLevel, north),
            2 => Boathouse(areaLevel, north, dice.Next(3)),
            _ => TwoYards(areaLevel, north),
        };
    }

    /// <summary>Everything that matters shares one court with the headquarters.</summary>
    private static BaseStyle Keep(int areaLevel, float north, int shift) => new(
        [new(-3.5f, SOUTH, 9.5f, areaLevel == 0 ? north : 2.5f + shift), new(WEST, SOUTH, EAST, Math.Min(north, 17.5f))],
        areaLevel == 2 ? 2 : 1, [(AXIS_X, -9), (AXIS_X, -2)], s_North);

    /// <summary>One wall around the whole island, with the guns spread along it.</summary>
    private static BaseStyle RingRoad(int areaLevel, float north) => new(
        [new(WEST + 1, SOUTH + 1, EAST - 1, north), new(-3.5f, -3.5f, 9.5f, north - 8)],
        1, areaLevel == 0 ? [(AXIS_X, -8)] : [(AXIS_X, 0), (AXIS_X, -9), (AXIS_X, 10)], s_North);

    /// <summary>A strong shore and a thin back.</summary>
    private static BaseStyle Boathouse(int areaLevel, float north, int shift) => new(
        [new(WEST, SOUTH, 4.5f + shift, north), new(WEST, SOUTH, EAST, north)],
        1, areaLevel == 0 ? [(0, -8)] : [(-4, 0), (0, -9), (0, 10)], (-1, 0));

    /// <summary>Two separate strongholds; the attacker has to choose one.</summary>
    private static BaseStyle TwoYards(int areaLevel, float north) => areaLevel switch
    {
        0 => new([new(WEST, SOUTH, -1.5f, -14.5f), new(0.5f, -6.5f, 9.5f, north)], 2, [(AXIS_X, -10)], (1, 1)),
        1 => new([new(WEST, -3.5f, 0.5f, 3.5f), new(5.5f, -3.5f, EAST, 3.5f), new(-3.5f, SOUTH, 9.5f, -12.5f)], 3, [(AXIS_X, -8)], s_North),
        _ => new([new(-7.5f, 15.5f, 13.5f, 26.5f), new(-9.5f, SOUTH, 15.5f, -1.5f)], 2, [(AXIS_X, -8), (AXIS_X, 18)], s_North),
    };

    /// <summary>How far a point lies inside the guarded yards; negative outside them.</summary>
    public float GetDepth(float x, float z)
    {
        float deepest = float.MinValue;
        foreach (Footprint yard in Yards.AsSpan(0, Guarded))
            deepest = Math.Max(deepest, yard.GetDepth(x, z));
        return deepest;
    }

    public float GetAdvance(float x, float z) => x * Front.X + z * Front.Z;
}
