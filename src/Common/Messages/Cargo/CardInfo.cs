/*
 * Counts copies of one card, as listed in drop tables and gacha prizes.
 */
namespace Ironvale.Messages;

public class CardInfo
{
    public int quantity;
    public string coreid = "";
}
