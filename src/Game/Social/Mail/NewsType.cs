namespace Ironvale.Game;

/// <summary>How an item of news opens.</summary>
public enum NewsType
{
    none = -1,
    simple,
    video,
    unit,
}
