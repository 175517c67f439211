namespace Ironvale.Game;

/// <summary>Where the base's land and water end, and which areas it can buy.</summary>
public static class PlayerBaseBounds
{
    /// <summary>The land of the first purchase, x and z.</summary>
    public static Rect ZONE_2_RECT => ZoneOf(1);

    public static Vector3 ZONE_2_CENTER => CenterOf(ZONE_2_RECT);

    /// <summary>The land of the second purchase.</summary>
    public static Rect ZONE_3_RECT => ZoneOf(2);

    public static Vector3 ZONE_3_CENTER => CenterOf(ZONE_3_RECT);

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
