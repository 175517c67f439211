/*
 * Classes that GetSpeedClass picks by testing thresholds from slow upwards.
 */
namespace Ironvale.Rules;

public enum DisplaySpeed
{
    Slow,
    Avg,
    Fast,
    VeryFast,
}
