using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// The banks and shallows of ponds, across which units may walk, but where nobody should be drawn: the ground sinks below their feet.
/// </summary>
internal static class PondBank
{
    /// <summary>Directions in which dry ground is looked for, in steps of so many metres, and up to so many metres away.</summary>
    private const int WAYS = 16;
    private const float STEP = 1, MOST = 6;

    /// <summary>Returns the way to the nearest dry place; zero on dry ground, and where all water is too wide for a pond.</summary>
    public static Vector3 GetWayOut(Vector3 place)
    {
        if (!Contains(place))
            return Vector3.Zero;
        for (float distance = STEP; distance <= MOST; distance += STEP)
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

    public static bool Contains(Vector3 place) => HomeIsland.Current?.IsSunken(place) == true;
}
