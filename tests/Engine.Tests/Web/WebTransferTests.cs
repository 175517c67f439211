using System.Net;

namespace Ironvale.Engine.Tests;

public class WebTransferTests : WebTest
{
    [Fact]
    public async Task A_form_reaches_a_path_that_ends_in_a_space()
    {
        WebTransfer transfer = WebTransfer.PostForm(Address + "list ", [new("json", "{\"a\":1}")]).Header("PHPSESSID", "s1").Send();
        Assert.False(transfer.Done);
        HttpListenerContext call = await Server.GetContextAsync();
        string body = new StreamReader(call.Request.InputStream).ReadToEnd();
        call.Response.StatusCode = 503;
        call.Response.Close("späť"u8.ToArray(), willBlock: true);
        Await(() => transfer.Done);

        Assert.Equal("/list%20", call.Request.RawUrl);
        Assert.Equal("s1", call.Request.Headers["PHPSESSID"]);
        Assert.Equal("json=%7B%22a%22%3A1%7D", body);
        Assert.Equal((503, true, false, "späť"), (transfer.Status, transfer.HttpError, transfer.NetworkError, transfer.Text));
    }

    [Fact]
    public async Task An_aborted_transfer_is_a_network_error()
    {
        WebTransfer transfer = WebTransfer.Get(Address).Send();
        HttpListenerContext call = await Server.GetContextAsync();
        transfer.Abort();
        call.Response.Close("too late"u8.ToArray(), willBlock: false);
        Await(() => transfer.Done);

        Assert.Equal((true, true, 0), (transfer.Done, transfer.NetworkError, transfer.Bytes.Length));
    }
}
