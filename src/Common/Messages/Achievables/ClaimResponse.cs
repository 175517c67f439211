namespace Ironvale.Messages;

/// <summary>The fields common to all claim responses.</summary>
public class ClaimResponse : BaseServerResponse
{
    public long[]? cur;
    public GetAchievableListResponse? achievables;
    public CargoOpenedResult? cargo_item;
}
