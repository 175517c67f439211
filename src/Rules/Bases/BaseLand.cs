namespace Ironvale.Rules;

/// <summary>The land and water of a base. Both bases have the same shape and grow northwards with every area bought.</summary>
public static class BaseLand
{
    /// <summary>The water lies west of the left border.</summary>
    public const float LAND_BORDER_LEFT = -12, LAND_BORDER_RIGHT = 18, LAND_BORDER_BACK = -22;

    /// <summary>The northern border, by the number of areas bought.</summary>
    public const float LAND_BORDER_FORWARD1 = 1, LAND_BORDER_FORWARD2 = 16, LAND_BORDER_FORWARD3 = 27;

    public const float WATER_BORDER_LEFT = -27, WATER_BORDER_RIGHT = -14, WATER_BORDER_BACK = -29;
    public const float WATER_BORDER_FORWARD1 = -9, WATER_BORDER_FORWARD2 = 7, WATER_BORDER_FORWARD3 = 19;

    private static readonly float[] s_LandEnds = [LAND_BORDER_FORWARD1, LAND_BORDER_FORWARD2, LAND_BORDER_FORWARD3];
    private static readonly float[] s_WaterEnds = [WATER_BORDER_FORWARD1, WATER_BORDER_FORWARD2, WATER_BORDER_FORWARD3];

    public static int MaxAreaLevel => s_LandEnds.Length - 1;

    public static Footprint GetLand(int areaLevel) => new(LAND_BORDER_LEFT, LAND_BORDER_BACK, LAND_BORDER_RIGHT, s_LandEnds[areaLevel]);

    public static Footprint GetWater(int areaLevel) => new(WATER_BORDER_LEFT, WATER_BORDER_BACK, WATER_BORDER_RIGHT, s_WaterEnds[areaLevel]);

    /// <summary>The building's centre alone decides between land and water.</summary>
    public static bool IsLand(float x) => x > LAND_BORDER_LEFT;

    /// <summary>True if the building's whole footprint is on unlocked ground of the right kind.</summary>
    public static bool Fits(BuildingData building, float x, float z, int areaLevel)
    {
        areaLevel = Math.Clamp(areaLevel, 0, MaxAreaLevel);
        MovementElement ground = IsLand(x) ? MovementElement.Land : MovementElement.Sea;
        return (building.m_DeployElement == ground || building.m_DeployElement == MovementElement.Both)
            && (IsLand(x) ? GetLand(areaLevel) : GetWater(areaLevel)).Contains(Footprint.Of(building, x, z));
    }
}
