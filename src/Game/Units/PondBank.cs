using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// The banks and shallows of ponds, across which units may walk, but where nobody should be drawn: the ground sinks below their feet.
/// </summary>
internal static class PondBank
{
    /// <summary>Cells on each side of the island's middle, and their size in metres.</summary>
    private const int HALF = 128;
    private const float CELL = .5f;

    /// <summary>Metres below the flat ground.</summary>
    private const float SUNKEN = -.3f;

    /// <summary>Directions in which dry ground is looked for, up to so many metres away.</summary>
    private const int WAYS = 16;
    private const float MOST = 6;

    /// <summary>Filled where somebody has asked: heights take long to compute.</summary>
    private static readonly bool?[] s_Cells = new bool?[4 * HALF * HALF];
    private static HomeIsland? s_Island;

    static PondBank() => Host.OnReset(static () => s_Island = null);

    /// <summary>Returns the way to the nearest dry place; zero on dry ground, and where all water is too wide for a pond.</summary>
    public static Vector3 GetWayOut(Vector3 place)
    {
        if (!Contains(place))
            return Vector3.Zero;
        for (float distance = 2 * CELL; distance <= MOST; distance += 2 * CELL)
        {
            for (int i = 0; i < WAYS; i++)
            {
                Vector3 way = ModelMaths.Around(i * 360f / WAYS, distance);
                if (!Contains(place + way))
                    return way;
            }
        }

        return Vector3.Zero;
    }

    public static bool Contains(Vector3 place)
    {
        if (HomeIsland.Current is not { } island)
            return false;
        if (s_Island != island)
            Array.Clear(s_Cells);
        s_Island = island;
        int column = (int)MathF.Floor(place.X / CELL) + HALF, row = (int)MathF.Floor(place.Z / CELL) + HALF;
        return column is >= 0 and < 2 * HALF && row is >= 0 and < 2 * HALF
            && (s_Cells[row * 2 * HALF + column] ??= island.Height(place.X, place.Z) < SUNKEN);
    }
}
