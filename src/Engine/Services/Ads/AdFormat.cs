/*
 * Selects what IAds.Create builds; rewarded videos come from IAds.RewardedVideo instead.
 */
namespace Ironvale.Engine;

public enum AdFormat
{
    Banner,
    MediumRectangle,
    Interstitial,
}
