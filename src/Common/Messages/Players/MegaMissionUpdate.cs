/*
 * Holds a mega mission's count and start time, with an integer per reward tier.
 */
namespace Ironvale.Messages;

public class MegaMissionUpdate
{
    public int cur_count;
    public int tier1_rewarded;
    public int tier2_rewarded;
    public int tier3_rewarded;
    public long start_time;
}
