namespace Ironvale.Messages;

public class ClaimProgressionRewardResponse : BaseServerResponse
{
    public long[]? cur;
    public CargoOpenedResult? cargo_item;
}
