using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;

namespace Ironvale.ServerBench;

/// <summary>
/// One client, or all accounts that an address may have, flood a route: how long does an honest player at another address wait meanwhile,
/// and how fast does the database grow?
/// </summary>
public static class FloodTrial
{
    private const int PARALLEL = 400;

    /// <summary>As many as one address can create in an hour.</summary>
    private const int ACCOUNTS = 20;

    /// <summary>More requests than an account may have in progress.</summary>
    private const int PARALLEL_PER_ACCOUNT = 6;

    private static readonly TimeSpan s_HonestPause = TimeSpan.FromMilliseconds(40);
    private static readonly byte[] s_LargeLog = Encoding.ASCII.GetBytes("guid=g&userid=u&appData=a&data=" + new string('x', 1_000_000));
    private static readonly byte[] s_LargeUpload = new byte[4_000_000];

    private static readonly (string Path, object Body)[] s_GameRequests =
    [
        (Routes.INVASION_CAMPAIGN_BATTLE_DONE, new { ID = "Camp_1", addKey = 0, result = 0, hqDestroyed = false, squad_units = new[] { "Troop_Deckhand" } }),
        (Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS, new { eventInstanceID = "Regatta" }),
        (Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD, new { startIndex = 0 }),
        (Routes.ALLIANCE_ADVANCED_SEARCH, new { id = 0, language = -1, minRank = 0, minMembers = 0, maxMembers = 99 }),
        (Routes.ALLIANCE_GET_ALLIANCE_INFO, new { allianceid = 1 }),
        (Routes.USER_BASE_GET_USER_STATS, new { userid = "s-600", faction = 0 }),
        (Routes.INVASION_LOAD, new { }),
        (Routes.STORE_PURCHASE_ITEM, new { id = "Box" }),
        (Routes.USER_SET_USERNAME, new { newName = "Nobody" }),
    ];

    public sealed record Result(string Route, double P99, double Longest, double Megabytes, double GrowthPerHour);

    private delegate Task Attack(HttpClient http, CancellationToken stop);

    public static async IAsyncEnumerable<Result> Run(TimeSpan durationPerRoute)
    {
        using var server = new ServerProcess("{}");
        server.Start();
        using ScriptedPlayer honest = new(server.Address, home: new Household(1)), flooder = new(server.Address, home: new Household(2));
        await honest.Login();
        await flooder.Login();
        await WarmUp(honest);
        foreach ((string route, Attack attack) in ListAttacks(flooder))
        {
            using HttpClient http = new Household(2).Connect(server.Address);
            yield return await Measure(route, server, honest, durationPerRoute, stop =>
                Enumerable.Range(0, PARALLEL).Select(_ => Repeat(() => attack(http, stop), stop)));
        }

        ScriptedPlayer[] swarm = [.. Enumerable.Range(0, ACCOUNTS).Select(_ => new ScriptedPlayer(server.Address, home: new Household(3)))];
        foreach (ScriptedPlayer player in swarm)
            await player.Login();
        foreach ((string path, object body) in s_GameRequests)
        {
            yield return await Measure($"{ACCOUNTS} accounts: {path}", server, honest, durationPerRoute, stop =>
                from player in swarm from _ in Enumerable.Range(0, PARALLEL_PER_ACCOUNT) select Repeat(() => player.Try(path, body), stop));
        }

        foreach (ScriptedPlayer player in swarm)
            player.Dispose();

        server.Kill();
        server.AddExpiredMatches(1_000_000);
        server.Start();
        await WarmUp(honest);
        yield return await Measure("cleaning", server, honest, durationPerRoute, _ => []);
    }

    private static (string, Attack)[] ListAttacks(ScriptedPlayer flooder) =>
    [
        ("log sink", (http, stop) => Post(http, "/elogs/elogs-save.php", s_LargeLog, "", stop)),
        ("log page", (http, stop) => http.GetAsync("/elogs/elogs-view-temp2.php?guid=g", stop)),
        ("records", (http, stop) => Post(http, "/records/x", s_LargeLog, "", stop)),
        ("endpoints", (http, stop) => http.GetAsync("/endpoints/x.json", stop)),
        ("replay files", (http, stop) => http.GetAsync("/replay/file/x", stop)),
        ("new accounts", (http, stop) => Post(http, Routes.USER_CREATE_AND_LOGIN, Form("{}"), "", stop)),
        ("wrong passwords", (http, stop) => Post(http, Routes.USER_LOGIN, Form($$"""{"userid":"{{flooder.UserId}}","password":"x"}"""), "", stop)),
        ("made-up sessions", (http, stop) => Post(http, Routes.USER_KEEP_ALIVE, Form("{}"), $"{Guid.NewGuid()}", stop)),
        ("live session", (http, stop) => Post(http, Routes.INVASION_LOAD, Form("""{"msgNum":1}"""), flooder.SessionId, stop)),
        ("large uploads", (http, stop) => Post(http, Routes.REPLAY_UPLOAD, s_LargeUpload, flooder.SessionId, stop)),
        ("silent sockets", HoldSocket),
    ];

    /// <summary>The server's first requests wait for the JIT compiler.</summary>
    private static async Task WarmUp(ScriptedPlayer honest)
    {
        for (int i = 0; i < 50; i++)
            await honest.Send(Routes.USER_UPDATE_CURRENT_FACTION, new { faction = i % 2 });
    }

    private static async Task<Result> Measure(
        string route, ServerProcess server, ScriptedPlayer honest, TimeSpan duration, Func<CancellationToken, IEnumerable<Task>> attack)
    {
        using var stop = new CancellationTokenSource(duration);
        Task flood = Task.WhenAll([.. attack(stop.Token)]);
        List<double> delays = [];
        long memory = 0, halfway = 0;
        for (var time = Stopwatch.StartNew(); time.Elapsed < duration; await Task.Delay(s_HonestPause))
        {
            await honest.Send(Routes.USER_UPDATE_CURRENT_FACTION, new { faction = delays.Count % 2 });
            delays.Add(honest.LastDelay.TotalMilliseconds);
            memory = Math.Max(memory, server.Memory);

            // Lists that are kept short fill up at first.
            if (halfway == 0 && time.Elapsed > duration / 2)
                halfway = server.DatabaseSize;
        }

        double growth = Math.Max(0, server.DatabaseSize - halfway) / 1e6 / (duration / 2).TotalHours;
        await flood;
        delays.Sort();
        return new Result(route, delays[delays.Count * 99 / 100], delays[^1], memory / 1e6, growth);
    }

    private static async Task Repeat(Func<Task> attack, CancellationToken stop)
    {
        await Task.Yield();
        while (!stop.IsCancellationRequested)
        {
            try
            {
                await attack();
            }
            catch (Exception e) when (e is HttpRequestException or WebSocketException or OperationCanceledException)
            {
                // The flooder shares this process with the honest player, whose timing it must not disturb.
                await Task.Delay(100, CancellationToken.None);
            }
        }
    }

    private static byte[] Form(string json) => Encoding.ASCII.GetBytes($"{GameWire.FORM_FIELD}={Uri.EscapeDataString(json)}");

    private static async Task Post(HttpClient http, string path, byte[] form, string session, CancellationToken stop)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = new ByteArrayContent(form) };
        request.Content.Headers.ContentType = new("application/x-www-form-urlencoded");
        request.Headers.Add(GameWire.SESSION_HEADER, session);
        (await http.SendAsync(request, stop)).Dispose();
    }

    private static async Task HoldSocket(HttpClient http, CancellationToken stop)
    {
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new UriBuilder(http.BaseAddress!) { Scheme = "ws", Path = "/rt" }.Uri, http, stop);
        await socket.ReceiveAsync(new byte[1], stop);
    }
}
