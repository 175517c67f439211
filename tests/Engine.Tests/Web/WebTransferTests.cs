/*
 * Drives WebTransfer against local servers and checks how it reports its outcome: status, text,
 * final address and the kind of error. Each test sends first, then plays the server's part by
 * hand, and then steps the host with Await, since a transfer becomes done while the host runs. The
 * certificate test uses a bare TCP listener in place of the inherited server, because it needs
 * control of the TLS handshake.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Ironvale.Engine.Tests;

public class WebTransferTests : WebTest
{
    [Fact]
    public async Task A_form_reaches_a_path_that_ends_in_a_space()
    {
        WebTransfer transfer = WebTransfer.PostForm(Address + "list ", [new("json", "{\"a\":1}")]).Header("PHPSESSID", "s1").Send();
        // Sending doesn't block: nothing has answered yet.
        Assert.False(transfer.Done);
        HttpListenerContext call = await Server.GetContextAsync();
        string body = new StreamReader(call.Request.InputStream).ReadToEnd();
        call.Response.StatusCode = 503;
        call.Response.Close("späť"u8.ToArray(), willBlock: true);
        Await(() => transfer.Done);

        // The space must arrive encoded; a trimmed path would be "/list".
        Assert.Equal("/list%20", call.Request.RawUrl);
        Assert.Equal("s1", call.Request.Headers["PHPSESSID"]);
        Assert.Equal("json=%7B%22a%22%3A1%7D", body);
        // An answer with an error status is an HTTP error and not a network error, and its text
        // stays readable, here with letters outside ASCII.
        Assert.Equal((503, true, false, "späť"), (transfer.Status, transfer.HttpError, transfer.NetworkError, transfer.Text));
    }

    [Fact]
    public async Task An_aborted_transfer_is_a_network_error()
    {
        WebTransfer transfer = WebTransfer.Get(Address).Send();
        HttpListenerContext call = await Server.GetContextAsync();
        // The server already holds the request, so its late answer finds the transfer aborted and
        // must add no bytes.
        transfer.Abort();
        call.Response.Close("too late"u8.ToArray(), willBlock: false);
        Await(() => transfer.Done);

        Assert.Equal((true, true, 0), (transfer.Done, transfer.NetworkError, transfer.Bytes.Length));
    }

    [Fact]
    public async Task A_redirection_shows_where_the_response_came_from()
    {
        WebTransfer transfer = WebTransfer.Get(Address + "old").Send();
        HttpListenerContext call = await Server.GetContextAsync();
        call.Response.Redirect(Address + "new");
        call.Response.Close();
        (await Server.GetContextAsync()).Response.Close();
        Await(() => transfer.Done);

        // The second request is answered with the default status 200, and the address is that of
        // the new place, not the one asked for.
        Assert.Equal((200, Address + "new"), (transfer.Status, transfer.Address.AbsoluteUri));
    }

    [Fact]
    public async Task A_server_with_an_unknown_certificate_is_told_from_one_that_is_down()
    {
        using RSA key = RSA.Create(2048);
        // Signed with its own key, so no authority known to the client vouches for it.
        var request = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using X509Certificate2 made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        // Windows needs a stored key.
        using X509Certificate2 certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        string address = $"https://{listener.LocalEndpoint}/";

        WebTransfer refused = WebTransfer.Get(address).Send();
        // The client breaks off the handshake, which can throw on this side too; the exception is
        // recorded so that the test goes on.
        using (TcpClient client = await listener.AcceptTcpClientAsync())
        await using (var line = new SslStream(client.GetStream()))
            await Record.ExceptionAsync(() => line.AuthenticateAsServerAsync(certificate));
        listener.Stop();
        // Same address, but nobody listens any more: a failure to connect, which must not count as
        // untrusted.
        WebTransfer down = WebTransfer.Get(address).Send();
        Await(() => refused.Done && down.Done);

        Assert.Equal((true, false), (refused.IsUntrusted, down.IsUntrusted));
        Assert.Contains("certificate", refused.ErrorText);
    }
}
