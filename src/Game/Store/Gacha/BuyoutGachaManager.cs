/*
 * Holds the server's view of the running locker and guards the requests that change it. A request
 * passes through Request, which sets m_IsRequest, and the response or error handler clears it
 * again. Draws and claims update the counts and then play the presentation, which ends by
 * redrawing or opening the screen. EachFrame and a change of faction fetch the list anew, and the
 * remaining queries are computed from the list, the counts and the design tables.
 */
using Ironvale.Game.UI;
using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>Keeps the running Lucky Locker and what has been drawn from it, and sends its requests one at a time.</summary>
public sealed class BuyoutGachaManager : Singleton<BuyoutGachaManager>
{
    private const int ACTIVE_GACHA_INDEX = 0;
    private const float SECONDS_BETWEEN_LISTS = 5;

    private readonly List<GachaData> m_Gachalist = [];
    /// <summary>
    /// Draws so far by buyout ID, for the active locker. An ID that is missing has not been drawn.
    /// </summary>
    private readonly Dictionary<string, int> m_RolledCounts = [];
    private double m_NextList;
    /// <summary>
    /// True while a response is awaited. A handler that failed to clear it would leave later
    /// requests refused.
    /// </summary>
    private bool m_IsRequest;
    private BuyoutItemInfo? m_LastBuyoutItemInfo;

    private static Faction Faction => PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;

    public static Sprite? GetBGSprite() => BuyoutGachaDownLoader.Instance?.GetBGSpriteImage();

    /// <summary>Rows of other factions and unknown rows are ignored; the final item counts as taken as soon as it is listed.</summary>
    public static GachaStatus GetStatus(
        BuyoutDropTableData? table, Faction faction, Dictionary<string, int> counts, out int curRolledCount, out int totalRollCount)
    {
        curRolledCount = totalRollCount = 0;
        // Without a table or a final item for this faction there is nothing to draw, and both
        // counts stay zero.
        if (table?.GetFinalItem(faction) is not { } final)
            return GachaStatus.Max;

        totalRollCount = table.GetTotalStock(faction, withoutFinalItem: true);
        // The final item is left out here as it is in the total, so that the two can be compared.
        curRolledCount = table.Get().Where(drop => drop.FactionFilter == faction && drop != final).Sum(drop => counts.GetValueOrDefault(drop.ID));
        // With a stock of 10 and 4 drawn, 6 are left and the state is Normal; at 10 drawn it is
        // ReadyToClaim, and once the final item is listed too, ReadyToReset. Contradictory counts,
        // such as a taken final item with stock left, give Max.
        return (IsTaken: counts.ContainsKey(final.ID), Left: totalRollCount - curRolledCount) switch
        {
            (IsTaken: false, Left: > 0) => GachaStatus.Normal,
            (IsTaken: false, Left: 0) => GachaStatus.ReadyToClaim,
            (IsTaken: true, Left: 0) => GachaStatus.ReadyToReset,
            _ => GachaStatus.Max,
        };
    }

    /// <summary>Redraws the locker's screen if it is open.</summary>
    public static void InitializeCanvas(bool autoOpen)
    {
        if (BuyoutGachaScreen.GetIfOpen() is { } screen)
            screen.Initialize();
        else if (autoOpen)
            ScreenManager.Get().OpenScreen(ScreenType.BuyoutGacha);
    }

    public GachaData? GetGachaData(int index) => m_Gachalist.ElementAtOrDefault(index);

    public GachaData? GetActiveGachaDataFromServer() => GetGachaData(ACTIVE_GACHA_INDEX);

    public BuyoutGachaData? GetActiveBuyoutGachaData() => GetActiveGachaDataFromServer() is { } running ? BuyoutGachaDB.Get(running.id) : null;

    /// <summary>
    /// Also false when no locker is known, since null does not equal false.
    /// </summary>
    public bool IsBuyoutGachaDataAvailable() => GetActiveBuyoutGachaData()?.IsExpired(ServerTime.UtcNow) == false;

    public BuyoutItemInfo? GetLastBuyoutItemInfo() => m_LastBuyoutItemInfo;

    public int GetCurrentRollCount(string buyoutDropDataID) => m_RolledCounts.GetValueOrDefault(buyoutDropDataID);

    /// <summary>Includes the final item.</summary>
    public int GetCurTotalRolledCount() =>
        GetActiveTable()?.Get().Where(static drop => drop.FactionFilter == Faction).Sum(drop => GetCurrentRollCount(drop.ID)) ?? 0;

    public GachaStatus GetGachaStatus(out int curRolledCount, out int totalRollCount) =>
        GetStatus(GetActiveTable(), Faction, m_RolledCounts, out curRolledCount, out totalRollCount);

    public bool IsCardFinalItemInActiveGacha(string cardName) => GetActiveTable()?.GetFinalItem(Faction)?.ItemName == cardName;

    public void OnLogin()
    {
        m_IsRequest = false;
        TryGetBuyoutGachaList();
    }

    public void TryGetBuyoutGachaList() => Request(GetBuyoutGachaList);

    public void TryBuyoutGacha(string gachaID, int count) => Request(() => TryBuyoutOpen(gachaID, count));

    public void TryClaimFinalItem(string gachaID) => Request(() => ServerInterface.TryClaimFinalItem(gachaID));

    public void TryGachaReset(string gachaID) => Request(() => ServerInterface.TryGachaReset(gachaID));

    public void UpdatRolledCounts(BuyoutData[]? buyouts)
    {
        // The given counts replace the old ones entirely, so null, as after an empty list, means
        // that nothing has been drawn.
        m_RolledCounts.Clear();
        foreach (BuyoutData drawn in buyouts ?? [])
            m_RolledCounts[drawn.buyout_id] = drawn.roll;
    }

    public void OnGetBuyoutGachaList(GachaData[] list)
    {
        m_IsRequest = false;
        m_Gachalist.Clear();
        // Rows that are missing from the design tables, belong to the other faction or are not
        // available are dropped. The first one left becomes the active locker.
        m_Gachalist.AddRange(list.Where(static gacha =>
            BuyoutGachaDB.TryGet(gacha.id, out BuyoutGachaData? row) && row.Faction == Faction && gacha.IsAvailable()));
        // Must follow the refill, because it reads the counts of the new active locker.
        UpdatRolledCounts(GetActiveGachaDataFromServer()?.buyouts);
        InitializeCanvas(autoOpen: false);
    }

    public void OnBuyoutOpenResponse(BuyoutItemInfo item) => Present(item, CurrencySource.buyoutgacha_open);

    public void OnClaimFinalItemResponse(BuyoutItemInfo item) => Present(item, CurrencySource.buyoutgacha_claimfinalitem);

    public void OnGachaResetResponse(long[]? currencies)
    {
        // Has to be cleared before the list is requested below, or Request would refuse it and the
        // old counts would remain.
        m_IsRequest = false;
        if (currencies != null)
            CurrencyManager.Instance.SetCurrencies("buyoutgacha_reset", currencies);
        TryGetBuyoutGachaList();
    }

    public void OnRequestError()
    {
        Log.Error("BuyoutGachaManager : Current Request is failed");
        // Lets the player try again; the list and counts stay as they were.
        m_IsRequest = false;
    }

    protected override void WhenEnabled() => PlayerWallet.OnFactionChanged += OnFactionChanged;

    protected override void WhenDisabled() => PlayerWallet.OnFactionChanged -= OnFactionChanged;

    /// <summary>
    /// Fetches the next locker when one has ended, but doesn't swap it while the player is looking at it. The server's clock may be behind and
    /// still list the old one, so this is repeated until there is a locker.
    /// </summary>
    protected override void EachFrame()
    {
        // An expired locker stays while its screen is open. With no locker at all, the list is
        // fetched even then.
        bool isNeeded = GetActiveGachaDataFromServer() is not { } known || (known.IsExpired() && BuyoutGachaScreen.GetIfOpen() == null);
        if (!isNeeded || m_IsRequest || Time.RealNow < m_NextList || !Modes.InGame)
            return;
        // Set before sending, so an empty or failed reply leads to another try after five seconds
        // and not in the next frame. Logins and faction changes don't wait for it.
        m_NextList = Time.RealNow + SECONDS_BETWEEN_LISTS;
        FetchAnew();
    }

    private static void OnFinishPresentation() => InitializeCanvas(autoOpen: true);

    private BuyoutDropTableData? GetActiveTable() =>
        GetActiveBuyoutGachaData() is { } row ? BuyoutDropTableDB.Instance.GetTable(row.BuyoutDropTableCoreID) : null;

    /// <summary>
    /// The stored list was filtered for the previous faction, so it can't be kept.
    /// </summary>
    private void OnFactionChanged(Faction faction) => FetchAnew();

    /// <summary>Doesn't wait for the response to an earlier draw, or the list would stay empty.</summary>
    private void FetchAnew()
    {
        // Without this, Request would turn the fetch away while another response is pending.
        m_IsRequest = false;
        m_Gachalist.Clear();
        TryGetBuyoutGachaList();
    }

    private void Request(Action send)
    {
        if (m_IsRequest)
        {
            Log.Warning("Requesting is already processing");
            return;
        }

        // Set before sending, so that a handler called during send clears it for good; set
        // afterwards, it would stay true.
        m_IsRequest = true;
        send();
    }

    private void Present(BuyoutItemInfo item, CurrencySource source)
    {
        m_IsRequest = false;
        m_LastBuyoutItemInfo = item;
        // Counts and currencies are updated before the presentation starts, so the screen redrawn
        // at its end shows the state after the draw.
        UpdatRolledCounts(item.buyouts);
        if (item.cur != null)
            CurrencyManager.Instance.SetCurrencies(item.cur, source);
        BuyoutGachaPresentation.Instance!.DoPresentation(item, OnFinishPresentation);
    }
}
