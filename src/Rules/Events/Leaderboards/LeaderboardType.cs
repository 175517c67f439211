/*
 * Separates boards for single players from boards for alliances; Solo is the default.
 */
namespace Ironvale.Rules;

public enum LeaderboardType
{
    Solo,
    Alliance,
}
