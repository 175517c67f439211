using Ironvale.Game.UI;

namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>The HUD manager of the current mode.</summary>
    public static IHUDManager? Manager =>
        BaseHUDManager.Get() ?? WorldMapHUDManager.Get() ?? NonCombatHud.Get() ?? (IHUDManager?)SharedHUDManager.Get();
}
