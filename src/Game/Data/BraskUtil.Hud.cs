using Ironvale.Game.UI;

namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>The HUD manager of the current mode.</summary>
    public static IHUDManager? Manager =>
        BaseHUDManager.Get() ?? Features.WorldMapHud ?? NonCombatHud.Get() ?? (IHUDManager?)SharedHUDManager.Get();
}
