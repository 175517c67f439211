/*
 * Fills the hub's header for one event and keeps it current. Setup stores the event and sets what
 * stays fixed while it is shown: texts, poster, store icon and gacha button. Refresh sets what
 * changes with time, namely the end label, the phase view and the poster's greyscale; it runs once
 * from Setup and then from the time-sliced update. The button handlers are added once, on
 * creation.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The hub's header: the event's poster, texts and timer, and the ways to its store and the Lucky Locker.</summary>
public sealed class EventHubEventDataWidget : LoadingClientBehaviour
{
    [Authored] private Image m_MainImage = null!;
    [Authored] private Text m_TitleText = null!;
    [Authored] private Text m_DescriptionText = null!;
    [Authored] private EventPhaseView m_Phase = null!;

    /// <summary>Names what the time runs out for.</summary>
    [Authored] private LocalizeText m_EndLabel = null!;
    [Authored] private Button m_InfoButton = null!;
    [Authored] private Button m_StoreButton = null!;
    [Authored] private Image m_StoreIcon = null!;
    [Authored] private Button m_BuyoutGachaButton = null!;
    [Authored] private Image? m_BuyoutGachaImage;

    /// <summary>
    /// Null until Setup; the update does nothing until then.
    /// </summary>
    private EventData? m_EventData;

    private static Faction Faction => PlayerWallet.Get()!.GetPlayerFaction();

    public void Setup(EventData row)
    {
        m_EventData = row;
        LocUtil.AssignText(m_TitleText, row.GetLocalizedTitle(Faction));
        LocUtil.AssignText(m_DescriptionText, row.GetLocalizedDescription(Faction));
        m_MainImage.Sprite = row.GetMainImage();
        // Only the event's first currency gives the icon; if there is none, the icon stays as it
        // was.
        if (EventCurrencyDB.Instance.ByEventID(row.ID) is [EventCurrency token, ..])
            m_StoreIcon.Sprite = EventSpriteLoader.GetCurrencySprite(token.ID);
        // The active gacha is read here and not in Refresh, so a change shows only after the next
        // Setup.
        ShowGacha(StoreItem3Gacha.ActiveGacha);
        Refresh(row);
    }

    protected override void WhenCreated()
    {
        // The handler reads m_EventData when clicked, so it follows later Setup calls, but it
        // needs one to have run first.
        m_InfoButton.Clicked.Add(() => Tips.Show("EVENT_HUB_INFO", m_InfoButton.Rect, "", m_EventData!.LocalizedInfoTooltip));
        m_StoreButton.Clicked.Add(static () => StoreScreen.ShowEventStore("Event_Hub"));
        m_BuyoutGachaButton.Clicked.Add(OpenGacha);
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_EventData != null)
            Refresh(m_EventData);
    }

    private static void OpenGacha()
    {
        ScreenManager.Get().CloseScreen(ScreenType.EventHub);
        ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);
    }

    private void ShowGacha(BuyoutGachaData? gacha)
    {
        // The button is hidden without a gacha, and the return below keeps its image and sheen
        // untouched.
        m_BuyoutGachaButton.Object.Active = gacha != null;
        if (gacha == null)
            return;
        m_BuyoutGachaImage?.Sprite = SpriteLoader.GetCargoImage(gacha.PresentationImage);
        UISheenStandard.EnableLoopingSheenAnimation(m_BuyoutGachaButton.Object);
    }

    private void Refresh(EventData row)
    {
        // One reading of the clock serves the state and both times, so that they can't disagree at
        // a phase change.
        DateTime now = ServerTime.UtcNow;
        EventState state = row.GetState(now);
        // The shop stays open for a while after the last track.
        List<EventComponent> tracks = EventComponentSorting.GetSortedDisplayableEventComponents(row.ID);
        // An event with no displayable tracks also gets the shop label, as TrueForAll is true for
        // an empty list.
        m_EndLabel.Key = tracks.TrueForAll(static track => track.GetState() == EventState.PostPhase) ? "Text_Event_ShopEnds" : "Text_Event_Ends";
        m_Phase.Show(state, row.GetTimeToStart(now), row.GetTimeToEnd(now), Faction);
        // Passed on every refresh, so the poster gets its colours back when the header is set up
        // for an event that isn't over.
        UI.Util.SetGreyscale(m_MainImage, state == EventState.PostPhase);
    }
}
