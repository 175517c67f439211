/*
 * Describes one store item by id, start, end and count.
 */
namespace Ironvale.Messages;

public class StoreItem
{
    public string storeitem_id = "";
    public int start;
    public int end;
    public int cur_count;
}
