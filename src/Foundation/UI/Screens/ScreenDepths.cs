/*
 * Looks up a layer's canvas sorting order in one fixed table, for Screen when it applies a depth
 * and ScreenManager when it numbers the stack.
 */
namespace Ironvale.Game.UI;

/// <summary>Maps UI layers to canvas sorting orders.</summary>
public static class ScreenDepths
{
    /// <summary>
    /// ScreenManager adds 10 per stacked screen from 3000, so the hundredth gets 3990 and the next
    /// would tie with SubStoreResources.
    /// </summary>
    private static readonly Dictionary<ScreenDepth, int> s_Orders = new()
    {
        [ScreenDepth.World] = 1,
        [ScreenDepth.SubBackground] = 1000,
        [ScreenDepth.Background] = 2000,
        [ScreenDepth.Stack] = 3000,
        [ScreenDepth.SubStoreResources] = 4000,
        [ScreenDepth.SubTop] = 5000,
        [ScreenDepth.Top] = 6000,
        [ScreenDepth.ToolTip] = 6500,
        [ScreenDepth.TutorialBackground] = 6900,
        [ScreenDepth.Tutorial] = 7000,
        [ScreenDepth.TutorialSkip] = 8000,
        [ScreenDepth.LoadingScreenBG] = 9000,
        [ScreenDepth.LoadingScreen] = 10000,
        [ScreenDepth.SocialLinkAndTOS] = 11000,
        [ScreenDepth.ServerScreen] = 12000,
        [ScreenDepth.SDK] = 13000,
    };

    /// <summary>
    /// On false, Screen logs an error and keeps its previous order and depth.
    /// </summary>
    public static bool TryGetOrder(ScreenDepth depth, out int order) => s_Orders.TryGetValue(depth, out order);

    public static int GetUpdatedDepth(ScreenDepth depth)
    {
        if (s_Orders.TryGetValue(depth, out int order))
            return order;
        Log.Error($"ScreenDepth.{depth} not setup in m_UpdateRenderDepths dictionary");
        // Sorts below World, the table's lowest at 1.
        return 0;
    }
}
