/*
 * Sorts store offers by content; None is -1, so PromoBundle is 0.
 */
namespace Ironvale.Rules;

public enum StoreItemType
{
    None = -1,
    PromoBundle,
    Bundle,
    StandardCurrency,
    PremiumCurrency,
    Cargo,
    BuyoutGacha,
    HeroPromoBundle,
    RarityPromoBundle,
}
