/*
 * Selects how LeaderboardRewardDB reads RequiredRank; the declaration order is its sort order.
 */
namespace Ironvale.Rules;

public enum RankingType
{
    Absolute,
    Percentage,
}
