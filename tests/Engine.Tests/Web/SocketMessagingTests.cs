/*
 * Sends a count request through SocketMessaging to a local web socket server that answers with 5,
 * and steps the host until the callback has run.
 */
using System.Net.WebSockets;
using System.Text.Json;

namespace Ironvale.Engine.Tests;

public sealed class SocketMessagingTests : WebTest
{
    [Fact]
    public void A_request_sent_before_connecting_gets_its_response()
    {
        int count = 0;
        var messaging = new SocketMessaging(new MessagingSettings { Origin = Address, UserId = "1" });
        messaging.Count("chat", 0, (number, _) => count = number);
        // The server begins to accept after the request was made, so the request has to wait for
        // the connection.
        Task.Run(RespondToAll);
        Await(() => count != 0);
        messaging.Close();
        Assert.Equal(5, count);
    }

    private async Task RespondToAll()
    {
        WebSocket socket = (await (await Server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
        byte[] buffer = new byte[1000];
        while (await socket.ReceiveAsync(buffer, default) is { MessageType: WebSocketMessageType.Text, Count: var length })
        {
            // The answer carries the id of the request, by which the two are matched.
            int id = JsonDocument.Parse(buffer.AsMemory(0, length)).RootElement.GetProperty("id").GetInt32();
            await socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(new { id, n = 5 }), WebSocketMessageType.Text, true, default);
        }
    }
}
