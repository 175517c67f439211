/*
 * Extends the ad list with cur and a drop table result.
 */
namespace Ironvale.Messages;

public class AdsCollectRewardResponse : AdsGetListResponse
{
    public long[]? cur;
    public DropTableResult? dropTableResult;
}
