namespace Ironvale.Game.UI;

/// <summary>A page that the HUD opens and that fills itself then.</summary>
public interface IMenuPage
{
    void Initialize();
}
