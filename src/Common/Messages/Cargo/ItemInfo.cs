/*
 * Counts one item, as listed in drop tables and gacha prizes.
 */
namespace Ironvale.Messages;

public class ItemInfo
{
    public int quantity;
    public string id = "";
}
