/*
 * Follows analytics records from the game's events to the data stream: the manager turns currency
 * changes and exceptions into records, and the uploader queues them on disk and sends them in
 * batches. HeldStream stands at the end of that path and leaves an upload open until the test
 * calls Done, so a test can look at what happens in between. Tests that don't upload read the
 * queue back from disk instead.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Ironvale.Game.Tests;

public sealed class AnalyticsTests : GameTest
{
    private readonly HeldStream m_Stream = new();

    public AnalyticsTests()
    {
        Host.Services.DataStream = m_Stream;
        // Sets the country code that the first test expects to find in its record.
        Uploader.processGeoJSON("""{"status":"success","countryCode":"AT","region":"9"}""");
    }

    private static AnalyticsUploader Uploader => AnalyticsUploader.Instance!;

    private static BraskAnalyticsManager Producer => BraskAnalyticsManager.Instance!;

    [Fact]
    public void LaterValuesOverrideEarlierOnesInPlace()
    {
        // The third set is the base, the first overrides it and the second overrides both: b goes
        // from 1 to 2, c from 1 past 2 to 3.0. Keys keep the order of the base, and a null value
        // drops its key.
        Uploader.sendEvent("test", new() { ["b"] = 2, ["c"] = 2, ["gone"] = null }, new() { ["c"] = 3f }, new() { ["a"] = 1, ["b"] = 1, ["c"] = 1 });

        string line = Assert.Single(Uploader.getQueueFromDisk(useBackup: false));
        Assert.StartsWith("""{"event_type":"test","event_timestamp":"2030-05-17 12:00:00",""", line);
        Assert.Contains("\"a\":1,\"b\":2,\"c\":3.0,\"client_id\":", line);
        Assert.Contains("\"country_code\":\"AT\",\"ip_address\":null,", line);
        Assert.DoesNotContain("gone", line);
    }

    /// <summary>
    /// A failed upload counts as finished like a successful one, so its records aren't sent again.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("refused")]
    public void RecordsOfAnUploadAreSentOnceAndLaterOnesFollow(string? error)
    {
        Uploader.init("pool", "region", "stream", "1");
        Uploader.sendEvent("first", [], [], []);
        Simulate(4);
        Uploader.sendEvent("second", [], [], []);
        // The first upload is still open, so the second record has to wait however long that
        // takes.
        Simulate(7);
        Assert.Equal(["first"], m_Stream.Events);

        m_Stream.Done!(error);
        Simulate(4);
        Assert.Equal(["first", "second"], m_Stream.Events);
    }

    [Fact]
    public void ADamagedQueueFileCostsOnlyItself()
    {
        // Without its last 5 bytes the main file can't be read, while the backup is whole.
        Files.Write(AnalyticsUploader.MAIN_FILE, Nrbf.Write(new List<string> { "lost" })[..^5]);
        Files.Write(AnalyticsUploader.BACKUP_FILE, Nrbf.Write(new List<string> { """{"event_type":"kept"}""" }));
        Uploader.init("pool", "region", "stream", "1");
        Uploader.sendEvent("new", [], [], []);
        Uploader.sendData();
        m_Stream.Done!(null);
        // Deactivating the uploader leaves in the main file what is still queued, here the record
        // from the backup.
        Uploader.Object.Active = false;

        Assert.Equal(["new"], m_Stream.Events);
        Assert.Contains("kept", Assert.Single(Nrbf.Read<List<string>>(Files.Read(AnalyticsUploader.MAIN_FILE)!)));
        Assert.StartsWith("Can't read data", Assert.Single(Problems));
    }

    [Fact]
    public void EachSourceOfCurrencyIsReportedByOneSideAndNoChangeIsLost()
    {
        // Sixteen amounts, one for each currency, with the diamonds first.
        static long[] Diamonds(long amount) => [amount, .. new long[15]];

        Producer.Initialize();
        CurrencyManager wallet = CurrencyManager.Instance;
        wallet.Initialize(new PlayerUpdate { currency = Diamonds(100) });
        // From 100 to 110 gives the record of 10; the same amount again gives none.
        wallet.SetCurrencies(Diamonds(110), CurrencySource.mission_reward);
        wallet.SetCurrencies(Diamonds(110), CurrencySource.mission_reward);
        Producer.CurrencyClientUpdateAnalytics(CurrencySource.heal_unit);
        // The manager's client side answers for this source, so the wallet reports nothing and the
        // loss of 30 stays open. The gift then settles it: 81 - 110 = -29, which also counts as 29
        // spent.
        wallet.SetCurrencies(Diamonds(80), CurrencySource.heal_unit);
        wallet.SetCurrencies("gift", Diamonds(81));
        // Without a source there is no record, but 500 becomes the new base, so the next gift is
        // 505 - 500 = 5.
        wallet.SetCurrencies(Diamonds(500), CurrencySource.none);
        wallet.SetCurrencies("gift", Diamonds(505));

        Assert.Equal(
            ["mission_reward 10 0.0", "gift -29 29.0", "gift 5 29.0"],
            Queued("currency_updated").Select(static record => $"{record["source"]} {record["diamonds_changed"]} {record["total_spent_diamonds"]}"));
    }

    [Fact]
    public void AnExceptionIsReportedOnceAndOnlyAfterTheLogin()
    {
        // Comes before the login and must leave no record, as must the plain error below.
        Producer.HandleLog("early", "", LogKind.Exception);
        Producer.Initialize();
        Producer.HandleLog("error", "", LogKind.Error);
        Producer.HandleLog("broken", "a\r\n\nb", LogKind.Exception);
        // The same message with another stack is still a repetition.
        Producer.HandleLog("broken", "c", LogKind.Exception);

        JsonNode record = Assert.Single(Queued("exception"));
        // A carriage return with its line feed is one break, so the lines are "a", an empty one
        // and "b".
        Assert.Equal("broken a b", $"{record["log_string"]} {record["stack_trace_line_1"]} {record["stack_trace_line_3"]}");
    }

    /// <summary>
    /// Names match in any case but as whole words: "ada" inside "Armada" and "adapters" stays.
    /// </summary>
    [Theory]
    [InlineData("at Run() in /home/ada/game/Host.cs:line 3", "at Run() in ~/game/Host.cs:line 3")]
    [InlineData(@"Access to 'D:\Games\Ada\save' is denied", @"Access to 'D:\Games\~\save' is denied")]
    [InlineData("No route to study-pc:8080", "No route to ~:8080")]
    [InlineData("Armada /adapters", "Armada /adapters")]
    public void ReportsNameNeitherUserNorComputer(string text, string expected) =>
        Assert.Equal(expected, new Redaction("/home/ada/", "ada", "study-pc").Apply(text));

    private static IEnumerable<JsonNode> Queued(string name) =>
        Uploader.getQueueFromDisk(useBackup: false).Select(static line => JsonNode.Parse(line)!).Where(record => (string?)record["event_type"] == name);

    /// <summary>Completes an upload only when the test does.</summary>
    private sealed class HeldStream : IDataStream
    {
        public List<string> Events { get; } = [];

        public Action<string?>? Done { get; private set; }

        public void Credentials(string identityPool, string region)
        {
        }

        /// <summary>
        /// Notes the types of the records and keeps the callback, which replaces that of the upload
        /// before.
        /// </summary>
        public void Send(string stream, IReadOnlyList<byte[]> records, Action<string?> done)
        {
            Events.AddRange(records.Select(static record => (string)JsonNode.Parse(Encoding.UTF8.GetString(record))!["event_type"]!));
            Done = done;
        }
    }
}
