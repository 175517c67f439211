/*
 * Describes one entry of AdsGetListResponse.ads; ID starts empty, AdType and RewardType null.
 */
namespace Ironvale.Messages;

public class AdsResponse
{
    public string ID = "";
    public string? AdType;
    public string? RewardType;
    public int RewardQuantity;
    public int AdWatchCount;
    public long ts;
    public long refresh_date;
    public int view_count;
}
