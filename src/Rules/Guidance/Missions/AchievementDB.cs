/*
 * Keys the achievements by the ID they inherit from TaskReward.
 */
namespace Ironvale.Rules;

public sealed class AchievementDB : DataBase<AchievementData, string>;
