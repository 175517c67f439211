using System.Net;

namespace Ironvale.Engine.Tests;

public class WebTransferTests : EngineTest
{
    private readonly HttpListener m_Server = new();
    private readonly string m_Address;

    public WebTransferTests()
    {
        var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        m_Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        m_Server.Prefixes.Add(m_Address);
        m_Server.Start();
    }

    public override void Dispose()
    {
        m_Server.Close();
        base.Dispose();
    }

    [Fact]
    public async Task A_form_reaches_a_path_that_ends_in_a_blank()
    {
        WebTransfer transfer = WebTransfer.PostForm(m_Address + "list ", [new("json", "{\"a\":1}")]).Header("PHPSESSID", "s1").Send();
        Assert.False(transfer.Done);
        HttpListenerContext call = await m_Server.GetContextAsync();
        string body = new StreamReader(call.Request.InputStream).ReadToEnd();
        call.Response.StatusCode = 503;
        call.Response.Close("späť"u8.ToArray(), willBlock: true);
        Await(transfer);

        Assert.Equal("/list%20", call.Request.RawUrl);
        Assert.Equal("s1", call.Request.Headers["PHPSESSID"]);
        Assert.Equal("json=%7B%22a%22%3A1%7D", body);
        Assert.Equal((503, true, false, "späť"), (transfer.Status, transfer.HttpError, transfer.NetworkError, transfer.Text));
    }

    [Fact]
    public async Task What_is_aborted_counts_as_a_lost_network()
    {
        WebTransfer transfer = WebTransfer.Get(m_Address).Send();
        HttpListenerContext call = await m_Server.GetContextAsync();
        transfer.Abort();
        call.Response.Close("too late"u8.ToArray(), willBlock: false);
        Await(transfer);

        Assert.Equal((true, true, 0), (transfer.Done, transfer.NetworkError, transfer.Bytes.Length));
    }

    private static void Await(WebTransfer transfer)
    {
        for (int i = 0; i < 500 && !transfer.Done; i++)
        {
            Thread.Sleep(10);
            Host.Step(0.01);
        }
    }
}
