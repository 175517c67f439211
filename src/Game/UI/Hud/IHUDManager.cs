namespace Ironvale.Game.UI;

/// <summary>Shows and hides whatever lies over the world in the present mode.</summary>
public interface IHUDManager
{
    void ShowHUD();

    /// <summary>Leaves what is useful over a full page, such as the stores.</summary>
    void HideMost();

    void HideAll();
}
