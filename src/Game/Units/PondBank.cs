using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// The banks and shallows of ponds and tide pools, across which units may walk, but where nobody should be drawn: the ground sinks below their feet.
/// </summary>
public static class PondBank
{
    public static bool Contains(Vector3 place) => HomeIsland.Current?.IsSunken(place) == true;
}
