using Ironvale.Game.UI;

namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>Who shows and hides the buttons over the world at the moment.</summary>
    public static IHUDManager? Manager =>
        BaseHUDManager.Get() ?? Features.WorldMapHud ?? NonCombatHud.Get() ?? (IHUDManager?)SharedHUDManager.Get();
}
