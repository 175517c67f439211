namespace Ironvale.Game;

public sealed partial class GameFlowManager
{
    /// <summary>The content has scenes for this mode. Buttons to other modes stay hidden.</summary>
    public static bool IsModeBuilt(GameMode mode) =>
        BraskABM.IsInitialized() && BraskABM.Instance.BundleExists("gamestate/" + mode.ToString().ToLowerInvariant());
}
