namespace Ironvale.Game;

/// <summary>A loading screen background that decides for itself when it can be hidden.</summary>
public interface ILoadingScreenController
{
    void Hide();

    bool IsHideComplete();
}
