/*
 * Draws one news item, either as a list row or as the featured panel, and passes clicks to the
 * callback in its NewsScrollData. Setup stores the item and draws it; NewsScreen then repeats
 * Refresh about once a second, which keeps the age or remaining time current.
 */
namespace Ironvale.Game;

/// <summary>A row of the news list, or the featured item: image, category, title, and age or remaining time.</summary>
public sealed class NewsPanel : Behaviour, ScrollBox2ListItem<NewsScrollData>
{
    private NewsScrollData? m_Data;
    private NewsItem? m_Item;

    [Authored] public Text? TextNewsType { get; private set; }
    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public Text? TimeStartedText { get; private set; }
    [Authored] public NewsCover? ImageNews { get; private set; }

    public void Setup(NewsScrollData data)
    {
        m_Data = data;
        Populate(data.newsData);
    }

    public void Populate(NewsItem item)
    {
        m_Item = item;
        Refresh();
    }

    public void Refresh()
    {
        // The featured panel is refreshed by the timer even if no item was ever set up.
        if (m_Item == null)
            return;
        ImageNews!.Show(m_Item.Image);
        LocUtil.AssignText(TextNewsType, NewsManager.GetDisplayStringForCategory(m_Item.NewsCategory));
        LocUtil.AssignText(TitleText, m_Item.TextTitle);
        LocUtil.AssignText(DescriptionText, m_Item.TextDescription);
        LocUtil.AssignText(TimeStartedText, DescribeTime(m_Item));
    }

    public void OnClicked()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        m_Data?.onClickedCallback(m_Data);
    }

    /// <summary>
    /// The first matching case wins. An item without a timer or an end shows its age, whatever
    /// SecondsLeft says. With a timer, -5 seconds left reads as time up, and 90 as the time
    /// remaining.
    /// </summary>
    private static string DescribeTime(NewsItem item) => item switch
    {
        { ShowEndTimer: false } or { EndTime: <= 0 } => UI.Util.AgeToString(ServerTime.TimestampToDateTime(item.StartTime)),
        { SecondsLeft: < 0 } => LocUtil.Localize("Text_SCRIPTS_News_TimeUp"),
        _ => LocUtil.Localize("Text_SCRIPTS_News_TimeRemaining", UI.Util.SecondsToString((float)item.SecondsLeft)),
    };
}
