namespace Ironvale.Game;

public sealed partial class GameFlowManager
{
    /// <summary>For developer scenes: sets the mode without loading its scenes.</summary>
    internal static void SimulateMode(GameMode mode) => Get().m_CurrentMode = mode;

    /// <summary>True if the content has scenes for this mode. Buttons to other modes stay hidden.</summary>
    public static bool IsModeBuilt(GameMode mode) =>
        BraskABM.IsInitialized() && BraskABM.Instance.BundleExists("gamestate/" + mode.ToString().ToLowerInvariant());
}
