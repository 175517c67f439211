namespace Ironvale.Game;

/// <summary>
/// The catalogue of everything that the game asks its server. An operation builds its request and returns at once;
/// the answer comes to its handler in a later frame, in the order of the requests. A handler that returns false
/// declares the answer unusable, and the player goes back to the login.
/// </summary>
public sealed partial class ServerInterface : Behaviour
{
    private static ServerInterface? s_Singleton;

    static ServerInterface() => Host.OnReset(static () => OnBattleComplete = null);

    public static ServerInterface? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>The server counts the sides from 0.</summary>
    public static int FactionToInt(Faction faction) => Factions.FactionToInt(faction);

    protected override void WhenCreated() => s_Singleton = this;

    private static string Body(params ReadOnlySpan<(string Key, object? Value)> members)
    {
        var body = new Dictionary<string, object?>(members.Length);
        foreach ((string key, object? value) in members)
            body[key] = value;
        return BuildJson(body);
    }

    private static void Ask(RPCRequestBase request) => GameClientRPC.Instance?.Request(request);

    /// <summary>Asks for something whose success is all that matters.</summary>
    private static void Ask(string path, string? json = null) => Ask(new RPCRequest(path, json));

    private static void Ask<T>(string path, string? json, Func<T, bool>? handler)
        where T : BaseServerResponse =>
        Ask(new RPCRequestResponse<T>(path, json, handler));

    private static void Ask<TKept, T>(string path, string? json, TKept kept, Func<TKept, T, bool> handler)
        where T : BaseServerResponse =>
        Ask(new RPCRequestResponseWithCache<TKept, T>(path, json, kept, handler));

    /// <summary>
    /// A lost network is tried again, and a final loss ends in a new login, which clears all waiting; only what the
    /// server itself refused ends the wait now.
    /// </summary>
    private static Action<GameClientRPC.ErrorType> WhenRefused(Action endWait) => error =>
    {
        if (error != GameClientRPC.ErrorType.Network)
            endWait();
    };

    /// <summary>The amounts after an action are the server's; they replace the game's own.</summary>
    private static void SetCurrencies(CurrencySource source, long[]? amounts) => CurrencyManager.Instance!.SetCurrencies(
        source.ToString(), amounts ?? throw new InvalidOperationException($"The answer to {source} holds no currencies"));

    private static void SetCurrenciesIfPresent(CurrencySource source, long[]? amounts)
    {
        if (amounts != null)
            SetCurrencies(source, amounts);
    }

    private static bool UpdateAchievables(GetAchievableListResponse? list, string claimed = "") =>
        AchievableManager.UpdateAchievables(list, claimed);
}
