/*
 * Sends client logs to a running server over a line that loses the first exchange with the log
 * page, and reads from the server's files what arrived.
 */
using System.Text.Json.Nodes;

namespace Ironvale.Tests;

public sealed class ErrorLogTests : OnlineTest
{
    [Fact]
    public void A_failed_page_is_repeated_unchanged_and_its_failure_opens_the_next()
    {
        var sinks = new SinkFiles(Path.Combine(Files.Folder, "..", "server"));
        using var line = new LossyLine(Server.Address) { Losing = ("/elogs/elogs-save.php", 1) };
        Host.Services.Server.Connect(line.Address.ToString());
        ELogs logs = ELogs.Instance;
        Log.Warning("early");
        logs.Enable("1", "2", "debug", "dev");
        // Three lines are the first page, its repetition and the page that reports the failure.
        // The first page arrives twice, so what got lost was the server's answer.
        RunUntil(() => sinks.Logs.Count('\n') == 3);

        IEnumerable<string> pages = sinks.Logs.TrimEnd().Split('\n').Select(static text => JsonNode.Parse(text)!).Select(static page =>
            $"{((string)JsonNode.Parse((string)page["Data"]!)![0]!["msg"]!)[..9]}, device data: {page["AppData"] != null}");
        Assert.Equal(["1-1 early, device data: True", "1-1 early, device data: True", "2-3 [ERRO, device data: False"], pages);
    }
}
