/*
 * Keys the tips by the ID they inherit from TaskReward.
 */
namespace Ironvale.Rules;

public sealed class TipsDB : DataBase<TipsData, string>;
