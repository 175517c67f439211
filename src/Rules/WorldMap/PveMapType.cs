/*
 * Tells the kinds of PvE battle apart; an unset field reads None.
 */
namespace Ironvale.Rules;

public enum PveMapType
{
    None,
    Tutorial,
    Campaign,
    Challenge,
    Event,
}
