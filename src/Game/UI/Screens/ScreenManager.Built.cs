namespace Ironvale.Game.UI;

public sealed partial class ScreenManager
{
    /// <summary>True if this screen type is in the scene or has a template. Buttons to other screens stay hidden.</summary>
    public static bool IsBuilt(ScreenType type) => Get().GetScreen(type) != null || Resources.Load<Template>($"Screens/{type}") != null;
}
