namespace Ironvale.Messages;

public class ClaimLeaderboardRewardResponse : BaseServerResponse
{
    public long[]? cur;
    public CargoOpenedResult? cargo_item;
}
