namespace Ironvale.Game.UI;

/// <summary>The layer that shows the <see cref="SimpleContextMenu"/> above all lists of players.</summary>
public sealed class PlayerContextMenuCanvas : Screen
{
    [Authored] public SimpleContextMenu ContextMenu { get; private set; } = null!;

    public static PlayerContextMenuCanvas? Get() => ScreenManager.Get().GetScreen<PlayerContextMenuCanvas>(ScreenType.PlayerContextMenu);

    public void Initialize() => ContextMenu.Object.Active = false;

    protected override void OnAwake() => Initialize();
}
