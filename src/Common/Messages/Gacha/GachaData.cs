/*
 * Combines a box's ids, reset count and time span with its buyouts, which are omitted when null.
 */
namespace Ironvale.Messages;

/// <summary>One active box.</summary>
public class GachaData
{
    public string id = "";
    public string instid = "";
    public int reset_cnt;
    public long start;
    public long end;
    public BuyoutData[]? buyouts;
}
