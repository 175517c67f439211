using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>What the server sends right after a login.</summary>
public static class LoginResponses
{
    /// <summary>Those that the game reads into its own types.</summary>
    private static readonly Type[] s_Generic =
    [
        typeof(GetMailResponse<MailItem>),
        typeof(GetNewsResponse<NewsItem>),
        typeof(GetEventProgressResponse<EventProgress>),
        typeof(GetAllLeaderboardsResponse<EventLeaderboardUser, EventLeaderboardAlliance>),
    ];

    /// <summary>Reading the first response of each kind takes long; this does most of it in the background.</summary>
    public static Task Prepare() => Task.Run(static () =>
    {
        HashSet<Type> prepared = [];
        Json.Prepare(typeof(PlayerUpdate), prepared);
        foreach (Type type in s_Generic.Concat(typeof(BaseServerResponse).Assembly.GetTypes().Where(IsResponse)))
            Json.Prepare(type, prepared);
    });

    private static bool IsResponse(Type type) =>
        type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(BaseServerResponse));
}
