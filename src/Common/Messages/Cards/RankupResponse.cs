/*
 * Returns the card after a rank-up; members left null are omitted as unchanged.
 */
namespace Ironvale.Messages;

public class RankupResponse : BaseServerResponse
{
    public CardUpdate? unit;
    public CardUpdate[]? items;
    public long[]? cur;
    public GetAchievableListResponse? achievables;
}
