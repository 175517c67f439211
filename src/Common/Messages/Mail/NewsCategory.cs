namespace Ironvale.Messages;

/// <summary>The subject of a news item.</summary>
public enum NewsCategory
{
    none = -1,
    eventNews,
    sale,
    video,
    website,
}
