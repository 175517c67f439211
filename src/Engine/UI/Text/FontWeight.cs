/*
 * Keys the Latin faces; Fonts.Latin requests each by member name.
 */
namespace Ironvale.Engine;

public enum FontWeight
{
    Medium,
    SemiBold,
    Bold,
}
