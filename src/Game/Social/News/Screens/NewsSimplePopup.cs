/*
 * Shows a news item and decides where its button leads. Setup keeps the item, starts the opening
 * animation and fills the widgets. LeadsToScreen is the shared test: HasDestination uses it to
 * decide whether the button appears, and OnGoClicked to choose between a game screen and the
 * item's ExternalURL. A new kind of destination has to be added to both.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Presents a news item with its image and texts, and leads to the offer or page that it announces.</summary>
public class NewsSimplePopup : Behaviour
{
    private NewsItem? m_Item;

    [Authored] public NewsCover? Cover { get; private set; }
    [Authored] public Text? TitleHeader { get; private set; }
    [Authored] public Text? Description { get; private set; }
    [Authored] public Text? Body { get; private set; }
    [Authored] public SceneObject? GoButton { get; private set; }
    [Authored] public Text? CallToAction { get; private set; }

    public virtual void Setup(NewsItem item)
    {
        m_Item = item;
        UIZoopAnimation.StartZoop(Object, true);
        SetUI(item);
    }

    public void ClosePopup() => UIZoopAnimation.StartZoop(Object, false);

    public void OnGoClicked()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        // Relies on Setup having stored an item. The test is made again at the click, because the
        // active event can change while the popup is open.
        if (!LeadsToScreen(m_Item!))
        {
            App.OpenUrl(m_Item!.ExternalURL);
            return;
        }

        LoginRewardScreen.Get()?.Close(skipAnimation: true);
        // Only sales and running events get this far, so the other branch is a sale and opens the
        // store.
        if (m_Item!.NewsCategory == NewsCategory.eventNews)
            EventHubScreen.Show();
        else
            ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("News", StorePage.Packs, CurrencyType.None);
    }

    /// <summary>
    /// An event item leads to the event hub only while an event is active; otherwise it is treated
    /// like a link.
    /// </summary>
    private static bool LeadsToScreen(NewsItem item) =>
        item.NewsCategory == NewsCategory.sale || (item.NewsCategory == NewsCategory.eventNews && EventManager.GetActiveEvent() != null);

    /// <summary>
    /// The "or" joins just the two modes, and the &amp;&amp; applies to both. In either mode the
    /// login reward screen must exist and be closable, since OnGoClicked closes it before it opens
    /// the next screen.
    /// </summary>
    private static bool HasDestination(NewsItem item) => LeadsToScreen(item)
        ? Modes.Current is GameMode.Base or GameMode.WorldMap && LoginRewardScreen.Get()?.CanClose() == true
        : item.ExternalURL.Length > 0;

    private void SetUI(NewsItem item)
    {
        Cover!.Show(item.Image);
        LocUtil.AssignText(TitleHeader, item.TextTitle);
        LocUtil.AssignText(Description, item.TextDescription);
        LocUtil.AssignText(Body, item.TextBody);
        Body!.Object.Active = item.TextBody.Length > 0;
        LocUtil.AssignText(CallToAction, NewsManager.GetCallToActionForCategory(item.NewsCategory));
        GoButton!.Active = HasDestination(item);
    }
}
