namespace Ironvale.Game;

/// <summary>One entry of the news list, or a featured item.</summary>
public sealed record NewsScrollData(NewsItem newsData, Action<NewsScrollData> onClickedCallback) : ScrollBox2DataSource
{
    public Type ListItemType => typeof(NewsPanel);
}
