namespace Ironvale.Game;

/// <summary>News of the game.</summary>
public interface INews
{
    int UnseenNewsCount { get; }

    void OnGetMessages(NewsItem[] featured, NewsItem[] others);
}
