namespace Ironvale.Game;

/// <summary>
/// The catalogue of all requests to the game server. Each operation queues its request and returns immediately; responses are handled in
/// later frames, in request order. A handler returns false to reject a response, which returns the player to the login.
/// </summary>
public sealed partial class ServerInterface : Behaviour
{
    private static ServerInterface? s_Singleton;

    static ServerInterface()
    {
        Json.OnEntrySkipped = static problem => Log.Error($"[Login] failed to get valid {problem}");
        Host.OnReset(static () => OnBattleComplete = null);
    }

    public static ServerInterface? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>The server numbers factions from 0.</summary>
    public static int FactionToInt(Faction faction) => Factions.FactionToInt(faction);

    /// <summary>Writes the body of a request.</summary>
    public static string BuildJson(object request) => Json.Write(request);

    /// <inheritdoc cref="ServerJson.Read"/>
    public static T? SafeDeserialize<T>(string? text) => ServerJson.Read<T>(text);

    /// <summary>Sent before login, so it uses the default encryption key.</summary>
    public static void GetGameStatus(Action<GameStatus>? callback) => Send(new RPCRequestResponseWithCache<Action<GameStatus>?, GameStatusResponse>(
        Routes.GAME_STATUS_GET_LIST,
        BuildJson(new GetGameStatusRequest { os = "android" }),
        callback,
        static (kept, reply) =>
        {
            kept?.Invoke(Required(reply.Status));
            return true;
        })
    {
        UseDefaultEncryption = true,
    });

    protected override void WhenCreated() => s_Singleton = this;

    private static void Send(RPCRequestBase request) => GameClientRPC.Instance?.Request(request);

    /// <summary>Sends a request with no result other than success or failure.</summary>
    private static void Send(string path, string? json = null) => Send(new RPCRequest(path, json));

    private static void Send<T>(string path, string? json, Func<T, bool>? handler)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponse<T>(path, json, handler));

    /// <summary>Sends a request for what is shown again and again, such as a list that a page fetches whenever it opens.</summary>
    private static void SendLatest<T>(string path, string? json, Func<T, bool> handler)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponse<T>(path, json, handler) { ReplacesQueued = true });

    private static void Send<TKept, T>(string path, string? json, TKept kept, Func<TKept, T, bool> handler)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponseWithCache<TKept, T>(path, json, kept, handler));

    /// <summary>Sends a request that the server charges for. Until it has, the price stays reserved, so that it can't be spent twice.</summary>
    /// <param name="release">Ends the reservation; null if there is none.</param>
    private static void SendPaid<TKept, T>(string path, string? json, TKept kept, Func<TKept, T, bool> handler, Action? release)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponseWithCache<TKept, T>(path, json, kept, handler) { ReleasePrice = release });

    /// <summary>
    /// Ends a wait only on errors other than network failures. Those are retried, and a permanent one leads to a new login, which clears
    /// all waits.
    /// </summary>
    private static Action<GameClientRPC.ErrorType> WhenRefused(Action endWait) => error =>
    {
        if (error != GameClientRPC.ErrorType.Network)
            endWait();
    };

    private static T Required<T>(T? part)
        where T : class =>
        part ?? throw new InvalidOperationException($"The response lacks its {typeof(T).Name}");
}
