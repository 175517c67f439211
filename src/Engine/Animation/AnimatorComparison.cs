/*
 * Selects how a condition tests a parameter; Above and Below are strict.
 */
namespace Ironvale.Engine;

public enum AnimatorComparison
{
    Equal,
    Different,
    Above,
    Below,
}
