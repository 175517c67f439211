/*
 * Talks to the server's /rt socket for tests. Connect opens the socket, and its second form also
 * says hello with the key from a login's reply. Ask and AskText send a frame and return the next
 * one that arrives, without matching ids, so a pushed message can come in place of the reply.
 * Calls must not overlap, since they share one socket and one buffer.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;

namespace Ironvale.Server.Tests;

/// <summary>A minimal real-time client that sends and reads frames.</summary>
internal sealed class RealTimeClient(string? key = null) : IDisposable
{
    /// <summary>
    /// Limits each wait in Next, so that a frame that never comes fails the test instead of hanging
    /// it.
    /// </summary>
    private static readonly TimeSpan s_Patience = TimeSpan.FromSeconds(10);

    private readonly ClientWebSocket m_Socket = new();
    /// <summary>
    /// A frame must fit into these 65,536 bytes, as Next receives once per call.
    /// </summary>
    private readonly byte[] m_Buffer = new byte[64 * 1024];

    public static async Task<RealTimeClient> Connect(Uri server, string? key = null)
    {
        var client = new RealTimeClient(key);
        await client.m_Socket.ConnectAsync(new UriBuilder(server) { Scheme = "ws", Path = "/rt" }.Uri, default);
        return client;
    }

    /// <summary>Connects and authenticates with the key from the login.</summary>
    public static async Task<RealTimeClient> Connect(Uri server, JsonElement login)
    {
        RealTimeClient client = await Connect(server);
        string auth = login.GetProperty("pubnub_info").GetProperty("auth_key").GetString()!;
        Assert.True((await client.Ask(new { id = 1, op = "hello", auth })).GetProperty("ok").GetBoolean());
        return client;
    }

    public Task<JsonElement> Ask(object frame) => AskText(JsonSerializer.Serialize(frame));

    public async Task<JsonElement> AskText(string frame)
    {
        await m_Socket.SendAsync(Encoding.UTF8.GetBytes(key == null ? frame : AesText.Encrypt(frame, key)), WebSocketMessageType.Text, true, default);
        return await Next();
    }

    public async Task<JsonElement> Next()
    {
        using var patience = new CancellationTokenSource(s_Patience);
        WebSocketReceiveResult result = await m_Socket.ReceiveAsync(m_Buffer, patience.Token);
        // A close has no text to decrypt or parse, so it is turned into an object that tests can
        // check like a reply.
        return result.MessageType == WebSocketMessageType.Close
            ? JsonDocument.Parse("""{"closed":true}""").RootElement
            : JsonElement.Parse(Read(Encoding.UTF8.GetString(m_Buffer, 0, result.Count)));
    }

    public void Dispose() => m_Socket.Dispose();

    private string Read(string frame) => key == null ? frame : AesText.Decrypt(frame, key)!;
}
