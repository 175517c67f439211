namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_ITEM_SPEEDUP"/>.</summary>
public class SpeedUpBuildingRequest
{
    public required int id;
    public required string speedup_core_id;
}
