namespace Ironvale.Game;

/// <summary>News of the game.</summary>
public interface INews
{
    void OnGetMessages(NewsItem[] featured, NewsItem[] others);
}
