namespace Ironvale.Game;

/// <summary>The background of a loading screen, when it wants to go by itself.</summary>
public interface ILoadingScreenController
{
    void Hide();

    bool IsHideComplete();
}
