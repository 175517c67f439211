namespace Ironvale.Game.UI;

/// <summary>Shows and hides the HUD of the current mode.</summary>
public interface IHUDManager
{
    void ShowHUD();

    /// <summary>Keeps what is useful over a full-screen page, such as the resource bars.</summary>
    void HideMost();

    void HideAll();
}
