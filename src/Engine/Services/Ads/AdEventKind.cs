/*
 * With LocalAds, a showing reports Opened, Started, Rewarded if watched, then Closed.
 */
namespace Ironvale.Engine;

public enum AdEventKind
{
    Loaded,
    FailedToLoad,
    Opened,
    Started,
    Rewarded,
    Closed,
    LeftApplication,
}
