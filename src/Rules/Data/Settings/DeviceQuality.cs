/*
 * Counts up from -1, which makes Low 0 and High 2.
 */
namespace Ironvale.Rules;

public enum DeviceQuality
{
    VeryLow = -1,
    Low,
    Medium,
    High,
}
