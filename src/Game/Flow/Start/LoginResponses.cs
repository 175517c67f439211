using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Reading the first response of each kind takes long; this does most of it in the background.</summary>
public static class LoginResponses
{
    /// <summary>What the server sends until the player sees the first island.</summary>
    private static readonly Type[] s_AtLogin =
    [
        typeof(Endpoint),
        typeof(PlayerUpdate),
        typeof(GameStatusResponse),
        typeof(SocialLinkResponse),
        typeof(BattleCargoRefreshResponse),
        typeof(GetMailResponse<MailItem>),
        typeof(GetNewsResponse<NewsItem>),
        typeof(GetStoreItemsResponse),
        typeof(GetEventProgressResponse<EventProgress>),
        typeof(GetAllLeaderboardsResponse<EventLeaderboardUser, EventLeaderboardAlliance>),
        typeof(AdsGetListResponse),
        typeof(SurvivalEventUserStateResponse),
        typeof(GetBuyoutGachaListResponse),
        typeof(GetAchievableListResponse),
    ];

    public static Task Prepare() => Prepare(s_AtLogin);

    /// <summary>For when the player has arrived.</summary>
    public static Task PrepareOthers() => Prepare(typeof(BaseServerResponse).Assembly.GetTypes().Where(IsResponse));

    private static Task Prepare(IEnumerable<Type> types) => Task.Run(() =>
    {
        HashSet<Type> prepared = [];
        foreach (Type type in types)
            Json.Prepare(type, prepared);
    });

    private static bool IsResponse(Type type) =>
        type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(BaseServerResponse));
}
