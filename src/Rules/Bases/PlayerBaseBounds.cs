using System.Numerics;

namespace Ironvale.Rules;

/// <summary>Where buildings may stand: a piece of land and a piece of water that grow forward as the base buys areas.</summary>
public static class PlayerBaseBounds
{
    public const float LAND_BORDER_LEFT = -12;
    public const float LAND_BORDER_RIGHT = 18;
    public const float LAND_BORDER_BACK = -22;
    public const float LAND_BORDER_FORWARD1 = 1;
    public const float LAND_BORDER_FORWARD2 = 16;
    public const float LAND_BORDER_FORWARD3 = 27;
    public const float WATER_BORDER_LEFT = -27;
    public const float WATER_BORDER_RIGHT = -14;
    public const float WATER_BORDER_BACK = -29;
    public const float WATER_BORDER_FORWARD1 = -9;
    public const float WATER_BORDER_FORWARD2 = 7;
    public const float WATER_BORDER_FORWARD3 = 19;

    /// <summary>Whether a footprint lies inside, given its centre and half its size. The centre alone picks the side.</summary>
    public static bool CheckBounds(Vector3 position, Vector2 extents, int areaUnlock) => IsLand(position)
        ? position.X + extents.X <= LAND_BORDER_RIGHT
            && position.X - extents.X >= LAND_BORDER_LEFT
            && position.Z - extents.Y >= LAND_BORDER_BACK
            && position.Z + extents.Y <= GetBuildableLandLimit(areaUnlock)
        : position.X + extents.X <= WATER_BORDER_RIGHT
            && position.X - extents.X >= WATER_BORDER_LEFT
            && position.Z - extents.Y >= WATER_BORDER_BACK
            && position.Z + extents.Y <= GetBuildableWaterLimit(areaUnlock);

    public static bool IsLand(Vector3 position) => position.X > LAND_BORDER_LEFT;

    public static float GetBuildableLandLimit(int areaLevel) => areaLevel switch
    {
        >= 2 => LAND_BORDER_FORWARD3,
        1 => LAND_BORDER_FORWARD2,
        _ => LAND_BORDER_FORWARD1,
    };

    public static float GetBuildableWaterLimit(int areaLevel) => areaLevel switch
    {
        >= 2 => WATER_BORDER_FORWARD3,
        1 => WATER_BORDER_FORWARD2,
        _ => WATER_BORDER_FORWARD1,
    };
}
