/*
 * Selects the banner of a store offer, None by default.
 */
namespace Ironvale.Rules;

public enum StoreBannerType
{
    None,
    BestValue,
    MostPopular,
    Sale,
}
