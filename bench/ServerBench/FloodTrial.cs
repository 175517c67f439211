using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

namespace Ironvale.ServerBench;

/// <summary>One client floods a public route from its own address: how long does an honest player wait meanwhile?</summary>
public static class FloodTrial
{
    private const int PARALLEL = 400;

    private static readonly IPAddress s_Flooder = IPAddress.Parse("127.0.0.2");
    private static readonly TimeSpan s_HonestPause = TimeSpan.FromMilliseconds(40);
    private static readonly byte[] s_LargeLog = Encoding.ASCII.GetBytes("guid=g&userid=u&appData=a&data=" + new string('x', 1_000_000));
    private static readonly byte[] s_LargeUpload = new byte[4_000_000];

    public sealed record Result(string Route, double P99, double Megabytes);

    private delegate Task Attack(HttpClient http, CancellationToken stop);

    public static async IAsyncEnumerable<Result> Run(TimeSpan durationPerRoute)
    {
        using var server = new ServerProcess("{}");
        server.Start();
        using ScriptedPlayer honest = new(server.Address), flooder = new(server.Address);
        await honest.Login();
        await flooder.Login();
        foreach ((string route, Attack attack) in ListAttacks(flooder))
        {
            using HttpClient http = Connect(server.Address);
            using var stop = new CancellationTokenSource(durationPerRoute);
            Task flood = Task.WhenAll(Enumerable.Range(0, PARALLEL).Select(_ => Repeat(attack, http, stop.Token)));
            yield return await Measure(route, server, honest, durationPerRoute);
            await flood;
        }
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

    private static async Task<Result> Measure(string route, ServerProcess server, ScriptedPlayer honest, TimeSpan duration)
    {
        List<double> delays = [];
        long memory = 0;
        for (var time = Stopwatch.StartNew(); time.Elapsed < duration; await Task.Delay(s_HonestPause))
        {
            await honest.Send(Routes.USER_UPDATE_CURRENT_FACTION, new { faction = delays.Count % 2 });
            delays.Add(honest.LastDelay.TotalMilliseconds);
            memory = Math.Max(memory, server.Memory);
        }

        return new Result(route, delays.Order().ElementAt(delays.Count * 99 / 100), memory / 1e6);
    }

    private static async Task Repeat(Attack attack, HttpClient http, CancellationToken stop)
    {
        await Task.Yield();
        while (!stop.IsCancellationRequested)
        {
            try
            {
                await attack(http, stop);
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

    private static HttpClient Connect(Uri server) => new(new SocketsHttpHandler { ConnectCallback = ConnectAsFlooder }) { BaseAddress = server };

    private static async ValueTask<Stream> ConnectAsFlooder(SocketsHttpConnectionContext context, CancellationToken stop)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(s_Flooder, 0));
        await socket.ConnectAsync(IPAddress.Loopback, context.DnsEndPoint.Port, stop);
        return new NetworkStream(socket, ownsSocket: true);
    }
}
