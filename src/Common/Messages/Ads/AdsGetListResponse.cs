/*
 * Carries the ads; AdsCollectRewardResponse inherits the list from here.
 */
namespace Ironvale.Messages;

public class AdsGetListResponse : BaseServerResponse
{
    public AdsResponse[]? ads;
}
