/*
 * Grades hit rates in four classes; unset fields read Slow.
 */
namespace Ironvale.Rules;

public enum DisplayHitRate
{
    Slow,
    Avg,
    Fast,
    Sustained,
}
