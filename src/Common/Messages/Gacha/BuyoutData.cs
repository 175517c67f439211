/*
 * Pairs a buyout with its roll, for the arrays in GachaData and BuyoutItemInfo.
 */
namespace Ironvale.Messages;

public class BuyoutData
{
    public string buyout_id = "";
    public int roll;
}
