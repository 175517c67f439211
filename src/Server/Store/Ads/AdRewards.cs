namespace Ironvale.Server;

/// <summary>Rewards watching a video ad, a few times a day: with Credits, or with a new roll of the last opened crate.</summary>
internal sealed class AdRewards(DesignTables tables, ServerSettings settings, Loot loot)
{
    private const string REROLL = "Reroll", CREDITS = "Currency_Credits";

    /// <summary>The keys of each side's last one. The choice of a side grants the other's.</summary>
    private static readonly int[] s_LastLessons = [330, 340];

    /// <summary>A new player is offered none until the lessons are over.</summary>
    public bool HasRerollsLeft(Request request) =>
        s_LastLessons.All(request.Player.Owns) && tables.Ads.GetValues().Any(ad => ad.m_AdType == REROLL && HasViewsLeft(request, ad));

    [Handles(Routes.ADS_GET_LIST)]
    public AdsGetListResponse List(Request request) =>
        new() { ads = [.. tables.Ads.GetValues().Select(ad => Describe(request, ad, GetCredits(ad)))] };

    /// <summary>Lists only the watched ad, with what it paid. A refused view is not counted.</summary>
    [Handles(Routes.ADS_COLLECT_REWARD)]
    public AdsCollectRewardResponse Collect(Request request, CollectAdRewardsRequest body)
    {
        Player player = request.Player;
        if (!tables.Ads.TryGet(body.ad_id, out AdSupportData? ad))
            return new AdsCollectRewardResponse { cur = player.Wallet.Amounts, ads = [] };

        DropTableResult? roll = null;
        if (!HasViewsLeft(request, ad) || ad.m_AdType == REROLL && (roll = loot.Reroll(request)) == null)
            return new AdsCollectRewardResponse { cur = player.Wallet.Amounts, ads = [Describe(request, ad, 0)] };

        player.Belongings.Purchases[ad.m_ID] = new PurchaseCount(GetDay(request.Now), GetViews(request, ad) + 1);
        player.Wallet.Change(Currencies.ConvertCurrency(CurrencyType.Unit, player.Faction), GetCredits(ad), ad.m_ID);
        return new AdsCollectRewardResponse
        {
            cur = player.Wallet.Amounts,
            ads = [Describe(request, ad, GetCredits(ad))],
            dropTableResult = roll,
        };
    }

    private static long GetDay(long now) => now - now % Durations.DAY;

    private static int GetViews(Request request, AdSupportData ad) => PurchaseCount.Of(request.Player, ad.m_ID, GetDay(request.Now));

    private static bool HasViewsLeft(Request request, AdSupportData ad) => GetViews(request, ad) < ad.m_AdWatchCount;

    private static AdsResponse Describe(Request request, AdSupportData ad, int credits) => new()
    {
        ID = ad.m_ID,
        AdType = ad.m_AdType,
        RewardType = CREDITS,
        RewardQuantity = credits,
        AdWatchCount = ad.m_AdWatchCount,
        ts = request.Now,
        refresh_date = GetDay(request.Now) + Durations.DAY,
        view_count = GetViews(request, ad),
    };

    private int GetCredits(AdSupportData ad) => ad.m_AdType == REROLL ? 0 : settings.PictureCredits;
}
