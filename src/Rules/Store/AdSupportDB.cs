/*
 * Binds the generic table to rewarded ad rows, keyed by string.
 */
namespace Ironvale.Rules;

public sealed class AdSupportDB : DataBase<AdSupportData, string>;
