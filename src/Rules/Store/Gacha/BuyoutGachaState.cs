/*
 * Tells where a locker's run stands between start and end.
 */
namespace Ironvale.Rules;

public enum BuyoutGachaState
{
    NotYet,
    Active,
    Expired,
    Undetermined,
}
