namespace Ironvale.Game;

/// <summary>What an item of news is about.</summary>
public enum NewsCategory
{
    none = -1,
    eventNews,
    sale,
    video,
    website,
}
