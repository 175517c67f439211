namespace Ironvale.Rules;

/// <summary>The land and water of a base. Both bases have the same shape and grow northwards with every area bought.</summary>
public static class BaseLand
{
    /// <summary>The water lies west of this line.</summary>
    public const float SHORE_X = -12;

    private static readonly float[] s_LandEnds = [1, 16, 27];
    private static readonly float[] s_WaterEnds = [-9, 7, 19];

    public static int MaxAreaLevel => s_LandEnds.Length - 1;

    public static Footprint GetLand(int areaLevel) => new(SHORE_X, -22, 18, s_LandEnds[areaLevel]);

    public static Footprint GetWater(int areaLevel) => new(-27, -29, -14, s_WaterEnds[areaLevel]);

    /// <summary>True if the building's whole footprint is on unlocked ground of the right kind.</summary>
    public static bool Fits(BuildingData building, float x, float z, int areaLevel)
    {
        areaLevel = Math.Clamp(areaLevel, 0, MaxAreaLevel);
        bool onLand = x > SHORE_X;
        MovementElement ground = onLand ? MovementElement.Land : MovementElement.Sea;
        return (building.m_DeployElement == ground || building.m_DeployElement == MovementElement.Both)
            && (onLand ? GetLand(areaLevel) : GetWater(areaLevel)).Contains(Footprint.Of(building, x, z));
    }
}
