using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Writes requests and reads responses as JSON.</summary>
public sealed partial class ServerInterface
{
    /// <summary>The responses after each login that the game reads into its own types.</summary>
    private static readonly Type[] s_GenericLoginResponses =
    [
        typeof(GetMailResponse<MailItem>),
        typeof(GetNewsResponse<NewsItem>),
        typeof(GetEventProgressResponse<EventProgress>),
        typeof(GetAllLeaderboardsResponse<EventLeaderboardUser, EventLeaderboardAlliance>),
    ];

    /// <summary>Writes the body of a request.</summary>
    public static string BuildJson(object request) => Json.Write(request);

    /// <inheritdoc cref="ServerJson.Read"/>
    public static T? SafeDeserialize<T>(string? text) => ServerJson.Read<T>(text);

    /// <summary>Reading the first response of each kind takes long; this does most of it in the background.</summary>
    public static Task PrepareResponses() => Task.Run(static () =>
    {
        HashSet<Type> prepared = [];
        Json.Prepare(typeof(PlayerUpdate), prepared);
        foreach (Type type in s_GenericLoginResponses.Concat(typeof(BaseServerResponse).Assembly.GetTypes().Where(IsResponse)))
            Json.Prepare(type, prepared);
    });

    private static bool IsResponse(Type type) =>
        type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsSubclassOf(typeof(BaseServerResponse));
}
