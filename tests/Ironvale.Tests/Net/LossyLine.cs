/*
 * Relays each request from the game to the real server through a Kestrel listener on the loopback
 * address, and spoils the reply only on its way back. Carry rebuilds the request, reads the whole
 * answer and chooses the fault, and Send writes the result out. Losing is checked before Trouble,
 * so a dropped response gets no other fault. Tests may change both properties while the line is
 * running, and the next response is treated accordingly.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Ironvale.Tests;

/// <summary>
/// A proxy between game and server that corrupts or drops responses on demand, after the server has handled the request.
/// </summary>
internal sealed class LossyLine : IDisposable
{
    /// <summary>
    /// Headers outside this list don't reach the server, apart from Host and Content-Type, which
    /// Carry sets itself.
    /// </summary>
    private static readonly string[] s_Carried = ["PHPSESSID", "Accept-Language"];

    private readonly HttpClient m_Http;
    private readonly WebApplication m_App;

    public LossyLine(Uri server)
    {
        m_Http = new HttpClient { BaseAddress = server };
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system pick a free port, so Address can only be read after Start.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(static kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        m_App = builder.Build();
        m_App.Run(Carry);
        m_App.Start();
        Address = new Uri(m_App.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
    }

    public Uri Address { get; }

    /// <summary>The next responses on this path are dropped.</summary>
    public (string Path, int Count) Losing { get; set; }

    /// <summary>The fault applied to every response whose path starts or ends with this text.</summary>
    public (string Path, Mishap Mishap) Trouble { get; set; }

    public void Dispose()
    {
        // The listener stops first because requests still in Carry use the client.
        m_App.StopAsync().GetAwaiter().GetResult();
        ((IDisposable)m_App).Dispose();
        m_Http.Dispose();
    }

    private async Task Carry(HttpContext context)
    {
        using var request = new HttpRequestMessage(new HttpMethod(context.Request.Method), context.Request.Path + context.Request.QueryString);
        request.Headers.Host = context.Request.Host.Value;
        foreach (string name in s_Carried)
            request.Headers.TryAddWithoutValidation(name, context.Request.Headers[name].ToString());
        // A missing length is null and compares as false, so such a request is forwarded without a
        // body.
        if (context.Request.ContentLength > 0)
        {
            request.Content = new StreamContent(context.Request.Body);
            request.Content.Headers.TryAddWithoutValidation("Content-Type", context.Request.ContentType);
        }

        using HttpResponseMessage answer = await m_Http.SendAsync(request);
        byte[] bytes = await answer.Content.ReadAsByteArrayAsync();
        if (context.Request.Path == Losing.Path && Losing.Count > 0)
        {
            Losing = (Losing.Path, Losing.Count - 1);
            context.Abort();
            return;
        }

        string path = context.Request.Path;
        // The null check covers the default value, which spoils nothing.
        bool isSpoilt = Trouble.Path != null && (path.StartsWith(Trouble.Path) || path.EndsWith(Trouble.Path));
        await Send(context, (int)answer.StatusCode, bytes, isSpoilt ? Trouble.Mishap : Mishap.None);
    }

    private static async Task Send(HttpContext context, int status, byte[] bytes, Mishap mishap)
    {
        // The wait ends when the client gives up; the empty continuation swallows the
        // cancellation.
        if (mishap == Mishap.Silence)
            await Task.Delay(Timeout.Infinite, context.RequestAborted).ContinueWith(static _ => { });
        // Of 10 bytes, the last 5 become zero and the length stays the same.
        if (mishap == Mishap.Damage)
            bytes.AsSpan(bytes.Length / 2).Clear();
        context.Response.StatusCode = mishap == Mishap.Missing ? StatusCodes.Status404NotFound : status;
        // A body of 100 bytes is announced as 101, so the client can tell that it is incomplete.
        if (mishap == Mishap.CutShort)
            context.Response.ContentLength = bytes.Length + 1;
        await context.Response.Body.WriteAsync(bytes);
        if (mishap == Mishap.CutShort)
            context.Abort();
    }
}
