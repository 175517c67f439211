namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_SET_BUILDING_PRODUCTION_PERCENT"/>.</summary>
public class SetProductionPercentRequest
{
    public required int buildingID;
    public required float percent;
}
