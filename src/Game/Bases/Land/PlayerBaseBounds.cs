namespace Ironvale.Game;

/// <summary>Where buildings may be placed, and which areas a base can buy.</summary>
public static class PlayerBaseBounds
{
    /// <summary>The land of the first purchase, x and z.</summary>
    public static Rect ZONE_2_RECT => ZoneOf(1);

    public static Vector3 ZONE_2_CENTER => CenterOf(ZONE_2_RECT);

    /// <summary>The land of the second purchase.</summary>
    public static Rect ZONE_3_RECT => ZoneOf(2);

    public static Vector3 ZONE_3_CENTER => CenterOf(ZONE_3_RECT);

    /// <param name="position">The centre, which alone decides between land and water.</param>
    /// <param name="extents">Half the width and depth.</param>
    /// <param name="areaUnlock">The number of areas bought.</param>
    public static bool CheckBounds(Vector3 position, Vector2 extents, int areaUnlock) =>
        AreaOf(position.X > BaseLand.LAND_BORDER_LEFT, areaUnlock).Contains(
            new Footprint(position.X - extents.X, position.Z - extents.Y, position.X + extents.X, position.Z + extents.Y));

    public static float GetBuildableLandLimit(int areaLevel) => AreaOf(onLand: true, areaLevel).MaxZ;

    public static float GetBuildableWaterLimit(int areaLevel) => AreaOf(onLand: false, areaLevel).MaxZ;

    public static Footprint AreaOf(bool onLand, int areaLevel)
    {
        areaLevel = Math.Clamp(areaLevel, 0, BaseLand.MaxAreaLevel);
        return onLand ? BaseLand.GetLand(areaLevel) : BaseLand.GetWater(areaLevel);
    }

    private static Rect ZoneOf(int areaLevel)
    {
        Footprint land = BaseLand.GetLand(areaLevel);
        float start = BaseLand.GetLand(areaLevel - 1).MaxZ;
        return new Rect(land.MinX, start, land.MaxX - land.MinX, land.MaxZ - start);
    }

    private static Vector3 CenterOf(Rect zone) => new(zone.Center.X, 0, zone.Center.Y);
}
