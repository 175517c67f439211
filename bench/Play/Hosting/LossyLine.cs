/*
 * Listens on a free loopback port and passes each plain request on to the real server, then reads
 * the whole answer before deciding what the game gets to see. The settable properties are the
 * shared state: tests change them at any time, and each request consults them as it passes.
 * Outage.Requests is checked before the server hears of the request, while a delay, a lost
 * response or a mishap comes after the server has acted. WebSocket requests branch off to a pair
 * of relays that ignore all these settings.
 */
using System.Net;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Ironvale.Bench.Play;

/// <summary>
/// A proxy between game and server that delays, corrupts or drops traffic on demand. Sockets pass through unharmed. Like many proxies, it
/// doesn't tell the server by which address the game came.
/// </summary>
internal sealed class LossyLine : IDisposable
{
    /// <summary>
    /// Apart from the content type, only these request headers reach the server.
    /// </summary>
    private static readonly string[] s_Carried = ["PHPSESSID", "Accept-Language"];

    private readonly HttpClient m_Http;
    private readonly WebApplication m_App;

    public LossyLine(Uri server)
    {
        m_Http = new HttpClient { BaseAddress = server };
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(static kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        m_App = builder.Build();
        m_App.UseWebSockets();
        m_App.Run(context => context.WebSockets.IsWebSocketRequest ? CarrySocket(context) : Carry(context));
        m_App.Start();
        // Port 0 lets the system choose, so the address is known only after Start.
        Address = new Uri(m_App.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
    }

    public Uri Address { get; }

    /// <summary>The next responses on this path are dropped.</summary>
    public (string Path, int Count) Losing { get; set; }

    /// <summary>The fault applied to every response whose path starts or ends with this text.</summary>
    public (string Path, Mishap Mishap) Trouble { get; set; }

    /// <summary>Applies to every path.</summary>
    public Outage Outage { get; set; }

    /// <summary>Responses wait for this task.</summary>
    public Task Delay { get; set; } = Task.CompletedTask;

    public void Dispose()
    {
        // Reports can take seconds, and the game that sent them has gone.
        m_Http.CancelPendingRequests();
        // Stopping also cancels the socket relays through ApplicationStopping. The client is
        // disposed last because running handlers use it.
        m_App.StopAsync().GetAwaiter().GetResult();
        ((IDisposable)m_App).Dispose();
        m_Http.Dispose();
    }

    private async Task Carry(HttpContext context)
    {
        if (Outage == Outage.Requests)
        {
            context.Abort();
            return;
        }

        using var request = new HttpRequestMessage(new HttpMethod(context.Request.Method), context.Request.Path + context.Request.QueryString);
        foreach (string name in s_Carried)
            request.Headers.TryAddWithoutValidation(name, context.Request.Headers[name].ToString());
        if (context.Request.ContentLength > 0)
        {
            request.Content = new StreamContent(context.Request.Body);
            request.Content.Headers.TryAddWithoutValidation("Content-Type", context.Request.ContentType);
        }

        using HttpResponseMessage answer = await m_Http.SendAsync(request);
        byte[] bytes = await answer.Content.ReadAsByteArrayAsync();
        // The property is read once here, so a response already waiting keeps its old task even if
        // Delay is replaced. Faults are looked up after the wait, so those set at the time of
        // release apply.
        await Delay;
        if (Outage == Outage.Responses || TakeLoss(context.Request.Path))
        {
            context.Abort();
            return;
        }

        string path = context.Request.Path;
        // With no trouble set, the path is null and nothing is spoilt. An empty text would match
        // every path.
        bool isSpoilt = Trouble.Path != null && (path.StartsWith(Trouble.Path) || path.EndsWith(Trouble.Path));
        await Send(context, (int)answer.StatusCode, bytes, isSpoilt ? Trouble.Mishap : Mishap.None);
    }

    /// <summary>
    /// Uses up one loss if the path matches: a count of 2 drops two responses and lets the third
    /// through. An outage of responses short-circuits this call and leaves the count alone.
    /// </summary>
    private bool TakeLoss(PathString path)
    {
        if (path != Losing.Path || Losing.Count <= 0)
            return false;
        Losing = (Losing.Path, Losing.Count - 1);
        return true;
    }

    private async Task CarrySocket(HttpContext context)
    {
        using var server = new ClientWebSocket();
        await server.ConnectAsync(new UriBuilder(m_Http.BaseAddress!) { Scheme = "ws", Path = context.Request.Path }.Uri, context.RequestAborted);
        using WebSocket game = await context.WebSockets.AcceptWebSocketAsync();
        // The first direction to end finishes the handler, which disposes both sockets and so ends
        // the other direction too.
        await Task.WhenAny(Relay(game, server), Relay(server, game));
    }

    private async Task Relay(WebSocket from, WebSocket to)
    {
        CancellationToken stopping = m_App.Lifetime.ApplicationStopping;
        byte[] buffer = new byte[4096];
        // Fragments are forwarded as they come, with their end marker, so a message longer than
        // the buffer needs no reassembly. A close message ends the loop without being forwarded.
        while (await from.ReceiveAsync(buffer, stopping) is { MessageType: not WebSocketMessageType.Close } part)
            await to.SendAsync(buffer.AsMemory(0, part.Count), part.MessageType, part.EndOfMessage, stopping);
    }

    private static async Task Send(HttpContext context, int status, byte[] bytes, Mishap mishap)
    {
        // Waits until the game gives up. The empty continuation swallows the cancellation, which
        // would otherwise be thrown here.
        if (mishap == Mishap.Silence)
            await Task.Delay(Timeout.Infinite, context.RequestAborted).ContinueWith(static _ => { });
        // Zeroes the second half but keeps the length, so only the content gives the damage away:
        // of 5 bytes, the first 2 survive.
        if (mishap == Mishap.Damage)
            bytes.AsSpan(bytes.Length / 2).Clear();
        context.Response.StatusCode = mishap == Mishap.Missing ? StatusCodes.Status404NotFound : status;
        // Promises one byte more than will follow. This must precede the first write, which sends
        // the headers.
        if (mishap == Mishap.CutShort)
            context.Response.ContentLength = bytes.Length + 1;
        await context.Response.Body.WriteAsync(bytes);
        if (mishap == Mishap.CutShort)
            context.Abort();
    }
}
