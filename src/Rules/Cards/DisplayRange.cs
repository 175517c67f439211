/*
 * Classes that GetRangeClass picks by range thresholds, except a preset Cone.
 */
namespace Ironvale.Rules;

public enum DisplayRange
{
    Short,
    Avg,
    Long,
    Cone,
}
