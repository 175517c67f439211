namespace Ironvale.Messages;

/// <summary>How a news item opens.</summary>
public enum NewsType
{
    none = -1,
    simple,
    video,
    unit,
}
