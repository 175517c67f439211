using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The event store: the offers of the running event, on one page for its tokens and one for Pennants.</summary>
public sealed partial class StoreScreen
{
    [Authored] public SceneObject? EventTimeBanner { get; private set; }
    [Authored] public Text? EventTimeText { get; private set; }

    public static void ShowEventStore(string source) =>
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize(source, StorePage.EventTab01, CurrencyType.None);

    public static StorePage GetEventPage(StoreData offer) => offer.m_Category == "EventTab01" ? StorePage.EventTab01 : StorePage.EventTab02;

    /// <summary>Also shows the next event's offers once it has begun.</summary>
    public void RefreshEventItems()
    {
        RefreshPage(StorePage.EventTab01);
        RefreshPage(StorePage.EventTab02);

        // The next event has another token.
        if (AddEventItems())
            ResourceCanvas.Get()?.UseLayout(BarLayout);
    }

    private static bool FilterOut(StoreData offer) => !offer.IsValid() || !offer.IsValidForEvent();

    /// <returns>False if all offers had their rows already.</returns>
    private bool AddEventItems()
    {
        StoreData[] added =
        [
            .. StoreDataDB.GetValues().Where(offer =>
                offer.m_Category is "EventTab01" or "EventTab02" && !FilterOut(offer) && !HasRow(offer, GetEventPage(offer))),
        ];
        Array.ForEach(added, CreateStoreItemEvent);
        foreach (StorePage page in added.Select(GetEventPage).Distinct())
            SortPage(page);
        return added.Length > 0;
    }

    private void CreateStoreItemEvent(StoreData offer)
    {
        if (!TryCreateStoreItem(offer, GetEventPage(offer)))
            Log.Error($"Unsupported Category for StoreData[{offer.m_ID}]: {offer.m_Category}");
    }

    private void UpdateEventTimeText()
    {
        EventData? running = m_IsEventStore ? EventManager.GetActiveEvent() : null;
        EventTimeBanner!.Active = running != null;
        if (running != null)
            LocUtil.AssignText(EventTimeText, UI.Util.SecondsToString((long)(running.EndDateTime - ServerTime.UtcNow).TotalSeconds));
    }
}
