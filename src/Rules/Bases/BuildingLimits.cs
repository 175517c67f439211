namespace Ironvale.Rules;

/// <summary>How many buildings a base may have, with its headquarters and the land that it has bought.</summary>
public readonly record struct BuildingLimits(DesignTables Tables, int HqLevel, int AreaLevel)
{
    /// <summary>
    /// One that came with its land takes no place that the headquarters has promised. Without such a promise, the building is not for sale.
    /// </summary>
    public int Get(BuildingData building) =>
        Tables.BuildingRestrictions.GetLimit(building.m_Name, HqLevel) is > 0 and var promised ? promised + CountGranted(building) : 0;

    /// <summary>The lowest headquarters level that allows this many; null if none does.</summary>
    public int? FindLevelFor(BuildingData building, int count) =>
        Tables.BuildingRestrictions.FindLevelFor(building.m_Name, count - CountGranted(building));

    /// <summary>True if a base with this many of these buildings may have another.</summary>
    public bool AllowAnother(BuildingData building, int builtCount) =>
        !building.m_Hidden && HqLevel >= building.m_HQUnlockReq && builtCount < Get(building);

    /// <summary>True if this headquarters level raised the limit; the store marks such buildings as new.</summary>
    public bool HaveIncreased(BuildingData building) =>
        HqLevel >= 2
        && (!Tables.BuildingRestrictions.Contains(building.m_Name)
            || Tables.BuildingRestrictions.GetLimit(building.m_Name, HqLevel) != Tables.BuildingRestrictions.GetLimit(building.m_Name, HqLevel - 1));

    private int CountGranted(BuildingData building) => Tables.BuildingUnlocks.CountGranted(building.m_Name, AreaLevel);
}
