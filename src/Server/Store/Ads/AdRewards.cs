namespace Ironvale.Server;

/// <summary>Pays a small reward for watching a video ad, a few times a day.</summary>
internal sealed class AdRewards(DesignTables tables, ServerSettings settings)
{
    private const long DAY = 24 * 3600;

    /// <summary>Ads whose reward is a crate reroll; no crates are offered for that.</summary>
    private const string REROLL = "Reroll";

    [Handles(Routes.ADS_GET_LIST)]
    public object List(Request request) => new { ads = Describe(request) };

    [Handles(Routes.ADS_COLLECT_REWARD)]
    public object Collect(Request request)
    {
        Player player = request.Player;
        string id = request.Body.Text("ad_id");
        int seen = PurchaseCount.Of(player, id, GetDay(request.Now));
        if (tables.Ads.TryGet(id, out AdSupportData? show) && show.m_AdType != REROLL && seen < show.m_AdWatchCount)
        {
            player.Belongings.Purchases[id] = new PurchaseCount(GetDay(request.Now), seen + 1);
            player.Wallet.Change(Currencies.ConvertCurrency(CurrencyType.Unit, player.Faction), settings.PictureCredits, id);
        }

        return new { cur = player.Wallet.Amounts, ads = Describe(request) };
    }

    private static long GetDay(long now) => now - now % DAY;

    private IEnumerable<object> Describe(Request request) =>
        from show in tables.Ads.GetValues()
        where show.m_AdType != REROLL
        select new
        {
            ID = show.m_ID,
            AdType = show.m_AdType,
            RewardType = nameof(CurrencyType.Unit),
            RewardQuantity = settings.PictureCredits,
            AdWatchCount = show.m_AdWatchCount,
            ts = request.Now,
            refresh_date = GetDay(request.Now) + DAY,
            view_count = PurchaseCount.Of(request.Player, show.m_ID, GetDay(request.Now)),
        };
}
