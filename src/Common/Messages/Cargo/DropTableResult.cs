/*
 * Holds what a crate yielded: cur_added is the gain, cur the totals afterwards.
 */
namespace Ironvale.Messages;

public class DropTableResult
{
    public string coreid = "";
    public int faction;
    public int pvpTier;
    public CardInfo[]? cards;
    public ItemInfo[]? items;
    public long[]? cur_added;
    public long[]? cur;
}
