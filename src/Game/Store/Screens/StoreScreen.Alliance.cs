/*
 * Keeps the alliance page in step with the server. ResetAllianceStore empties the page and asks
 * for new offers, InitializeAllianceStoreItems fills it, and UpdateAllianceTimer counts down to
 * the time set by SetAllianceTimer and then starts the next reset.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The alliance store: its offers come from the server and are replaced at fixed hours.</summary>
public sealed partial class StoreScreen
{
    /// <summary>
    /// False from a reset until new items arrive. Meanwhile UpdateAllianceTimer returns early, so
    /// it doesn't send a request on each update.
    /// </summary>
    private bool m_AllianceStoreItemsLoaded;
    /// <summary>
    /// In seconds of server time. The initial -1 counts as past, so SetAllianceTimer must run
    /// before the timer update that follows loading, or the page is reset at once.
    /// </summary>
    private long m_AllianceStoreResetTime = -1;

    [Authored] public SceneObject? AllianceTimer { get; private set; }
    [Authored] public Text? AllianceTimerText { get; private set; }

    public void InitializeAllianceStoreItems(AllianceStoreItem[] items)
    {
        ClearPage(StorePage.Alliance);
        // Old counts go before the server's own are added below.
        Schedule.ClearAlliancePurchaseCounts();
        foreach (AllianceStoreItem item in items)
        {
            if (!StoreDataDB.TryGet(item.store_item, out StoreData? offer))
            {
                Log.Warning($"Tried creating an Alliance Store item that doesn't exists, id: {item.store_item}");
            }
            else if (!offer.m_Hidden)
            {
                Schedule.AddPurchaseCount(offer.m_ID, item.num_purchased);
                TryCreateStoreItem(offer, StorePage.Alliance);
            }
        }

        m_AllianceStoreItemsLoaded = true;
    }

    /// <param name="elapsedTime">Seconds since the current offers began.</param>
    public void SetAllianceTimer(long elapsedTime)
    {
        long hours = DBManager.Tables.AllianceSettings.Get("Alliance_Store_RefreshTimeHours")?.m_Value ?? 0;
        // With a 24-hour interval and 3600 seconds elapsed, the reset lies 86400 - 3600 = 82800
        // seconds ahead.
        m_AllianceStoreResetTime = ServerTime.UtcNowTimestamp + hours * ServerTime.SECONDS_PER_HOUR - elapsedTime;
    }

    public void ResetAllianceStore()
    {
        m_AllianceStoreItemsLoaded = false;
        Schedule.ClearAlliancePurchaseCounts();
        ClearPage(StorePage.Alliance);
        ServerInterface.GetAllianceStoreData();
    }

    /// <summary>Closes the store if it shows the offers for members.</summary>
    public static void LeaveAllianceStore()
    {
        if (ScreenManager.Exists() && ScreenManager.Get().IsScreenOpen(ScreenType.Store) && Get() is { m_IsAllianceStore: true })
            ScreenManager.Get().UnwindStack();
    }

    /// <summary>
    /// Unlike RefreshPage, this removes nothing, so a sold-out offer keeps its row.
    /// </summary>
    public void RefreshAllianceItems() => RefreshItemsInPage(StorePage.Alliance);

    /// <summary>The alliance's page made way for its store. Members who were removed have none to return to.</summary>
    private void ReturnToAlliance()
    {
        // An open screen or a running mode change takes precedence.
        if (m_IsAllianceStore && PlayerWallet.Get()!.GetPlayerAlliance() != 0 && ScreenManager.Get().GetTopScreen() == null
            && !Modes.IsChanging)
            AllianceUIManager.OpenAllianceScreen();
    }

    private void UpdateAllianceTimer()
    {
        AllianceTimer!.Active = m_IsAllianceStore && m_AllianceStoreItemsLoaded;
        if (!m_AllianceStoreItemsLoaded)
            return;
        long remaining = m_AllianceStoreResetTime - ServerTime.UtcNowTimestamp;
        // Tested even while the timer is hidden, so loaded offers are also replaced when the store
        // shows other pages.
        if (remaining < 1)
            ResetAllianceStore();
        else if (AllianceTimer.Active)
            LocUtil.AssignText(AllianceTimerText, UI.Util.SecondsToString(remaining));
    }
}
