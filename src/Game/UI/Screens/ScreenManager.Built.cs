namespace Ironvale.Game.UI;

public sealed partial class ScreenManager
{
    /// <summary>This kind of screen stands in the scene or can be made. Buttons to others stay hidden.</summary>
    public static bool IsBuilt(ScreenType type) => Get().GetScreen(type) != null || Resources.Load<Template>($"Screens/{type}") != null;
}
