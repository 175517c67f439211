using System.Net;
using System.Net.Sockets;
using System.Text;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class LimitTests : ServerTest
{
    private const string FORM = "application/x-www-form-urlencoded";
    private const string SINK = "/elogs/elogs-save.php";

    [Fact]
    public async Task An_address_can_create_only_so_many_accounts_also_by_logging_into_unknown_ones()
    {
        for (int i = 0; i < ServerSettings.Load(null).NewAccountsPerAddressAndHour; i++)
            Assert.Contains("sessionID", await Post("/user/createAndLogin", "json={}", from: "10.0.0.1"));

        Assert.DoesNotContain("sessionID", await Post("/user/createAndLogin", "json={}", from: "10.0.0.1"));
        Assert.DoesNotContain("sessionID", await Post("/user/login", """json={"userid":"x","password":"y"}""", from: "10.0.0.1"));
        Assert.Contains("sessionID", await Post("/user/createAndLogin", "json={}", from: "10.0.0.2"));
    }

    /// <summary>A household shares its address, and a few logins may run at a time.</summary>
    [Fact]
    public async Task A_login_that_never_arrives_keeps_nobody_waiting()
    {
        const string HOME = "10.0.0.1";
        TcpClient[] slow = [.. Enumerable.Range(0, 5).Select(_ => new TcpClient(Server.Address.Host, Server.Address.Port))];
        foreach (TcpClient client in slow)
        {
            client.GetStream().Write(Encoding.ASCII.GetBytes(
                $"POST /user/login HTTP/1.1\r\nHost: x\r\nX-Forwarded-For: {HOME}\r\nContent-Type: {FORM}\r\nContent-Length: 1000\r\n\r\njson="));
        }

        await Task.Delay(200);
        Assert.Contains("sessionID", await Post("/user/createAndLogin", "json={}", from: HOME).WaitAsync(TimeSpan.FromSeconds(20)));
        Array.ForEach(slow, client => client.Dispose());
    }

    [Theory]
    [InlineData(SINK, "guid=a", FORM + "; charset=utf-7")]
    [InlineData("/user/login", "json={}", FORM + "; charset=utf-7")]
    [InlineData("/user/login", """json={"\ud800":1,"b":2}""", FORM)]
    [InlineData("/user/login", "--x\r\nbroken", "multipart/form-data; boundary=x")]
    public async Task Odd_encodings_raise_no_exception(string path, string body, string type)
    {
        await Post(path, body, type);

        using var log = new StreamReader(new FileStream(Path.Combine(Folder, "server.log"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        Assert.DoesNotContain("Exception", await log.ReadToEndAsync());
    }

    [Fact]
    public async Task The_log_page_shows_one_run_only()
    {
        await Post(SINK, "guid=a&userid=u&appData=v&data=first<");
        await Post(SINK, "guid=ab&userid=u&appData=v&data=other");
        await Post(SINK, "guid=a&userid=u&appData=v&data=last");

        using var http = new HttpClient { BaseAddress = Server.Address };
        string page = await http.GetStringAsync("/elogs/elogs-view-temp2.php?guid=a");

        Assert.Matches("first&lt;.*last", page);
        Assert.DoesNotContain("other", page);
    }

    [Fact]
    public async Task An_account_cannot_be_linked_to_an_invented_platform()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        var link = new { platform = "Mine", platform_id = new string('7', 32), userid = player.UserId, password = player.Password };

        Assert.Equal("", (await player.Send("/social_link/set", link)).GetProperty("userid").GetString());
    }

    private async Task<string> Post(string path, string body, string type = FORM, string from = "10.0.0.9")
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        http.DefaultRequestHeaders.Add("X-Forwarded-For", from);
        using var content = new ByteArrayContent(Encoding.UTF8.GetBytes(body));
        content.Headers.TryAddWithoutValidation("Content-Type", type);
        using HttpResponseMessage response = await http.PostAsync(path, content);
        Assert.Equal(HttpStatusCode.OK, response.StatusCode);
        return await response.Content.ReadAsStringAsync();
    }
}
