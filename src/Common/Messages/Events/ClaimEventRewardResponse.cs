namespace Ironvale.Messages;

/// <summary>The fields common to the rewards of steps and places.</summary>
public abstract class ClaimEventRewardResponse : BaseServerResponse
{
    public long[]? cur;
    public CargoOpenedResult? cargo_item;
}
