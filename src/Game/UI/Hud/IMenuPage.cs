namespace Ironvale.Game.UI;

/// <summary>A screen that the HUD opens and that then populates itself.</summary>
public interface IMenuPage
{
    void Initialize();
}
