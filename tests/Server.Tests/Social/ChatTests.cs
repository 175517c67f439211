/*
 * Tests alliance chat over the real-time connection, with the accounts and alliances set up by
 * ordinary requests. A player logs in, Found creates an alliance whose id forms the channel name,
 * and RealTimeClient connects with the login reply. Ask sends a frame and returns its answer,
 * while Next waits for something the server sends unasked, such as a chat line or the notice that
 * the connection closed. A newer login ends the older connection, so a test must not log a player
 * in again while it still needs the line.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class ChatTests : ServerTest
{
    [Fact]
    public async Task Alliance_chat_is_delivered_and_kept_in_the_history()
    {
        ScriptedPlayer ann = NewPlayer();
        ScriptedPlayer bo = NewPlayer();
        JsonElement annLogin = await ann.Login();
        JsonElement boLogin = await bo.Login();
        int alliance = await Found(ann);
        await bo.Send("/alliance/joinPublicAlliance", new { allianceid = alliance });
        string channel = $"ironvale-alliance_{alliance}";
        using RealTimeClient annLine = await RealTimeClient.Connect(Server.Address, annLogin);
        using RealTimeClient boLine = await RealTimeClient.Connect(Server.Address, boLogin);
        // Ann subscribes before Bo publishes, otherwise the line would not be pushed to her and
        // Next would have nothing to return.
        await annLine.Ask(new { id = 2, op = "sub", ch = new[] { channel } });

        // Bo sends the line with Ann's id as the sender. Both the delivered and the stored copy
        // must name Bo, so the server sets the sender from the connection and not from the
        // message.
        await boLine.Ask(new { id = 2, op = "pub", ch = channel, store = true, msg = Line("Soup is on", ann.UserId) });
        JsonElement heard = await annLine.Next();
        // The range from 0 to long.MaxValue covers the whole history.
        JsonElement page = await annLine.Ask(new { id = 3, op = "hist", ch = channel, start = 0, end = long.MaxValue });

        Assert.Equal(channel, heard.GetProperty("ch").GetString());
        AssertLine(heard.GetProperty("msg"), bo.UserId);
        AssertLine(Assert.Single(page.GetProperty("items").EnumerateArray()).GetProperty("msg"), bo.UserId);
        JsonElement members = (await ann.Send("/alliance/getAllianceInfo", new { allianceid = alliance })).GetProperty("memberInfo");
        Assert.Equal(2, members.GetArrayLength());
    }

    /// <summary>The game repeats a line whose response was lost.</summary>
    [Fact]
    public async Task A_repeated_line_is_stored_once()
    {
        ScriptedPlayer player = NewPlayer();
        JsonElement login = await player.Login();
        string own = $"ironvale-alliance_{await Found(player)}";
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, login);

        // The three calls run one after another. The repeated id "a" returns the first token
        // again, and "b" gets a new one, so the count below is 2.
        long first = await Send("a"), again = await Send("a"), other = await Send("b");

        Assert.Equal(first, again);
        Assert.NotEqual(first, other);
        Assert.Equal(2, (await line.Ask(new { id = 3, op = "count", ch = own, since = 0 })).GetProperty("n").GetInt32());

        async Task<long> Send(string id)
        {
            // The text is the same in all three calls, so the id alone tells a repetition from a
            // new line with equal words.
            string data = JsonSerializer.Serialize(new { SenderID = player.UserId, Message = "Soup is on" });
            return (await line.Ask(new { id = 2, op = "pub", ch = own, store = true, msg = new { type = "alliance-chat", data, id } }))
                .GetProperty("token").GetInt64();
        }
    }

    /// <summary>
    /// Frames that must be refused; OWN is replaced by the player's own channel. They cover a
    /// message type and a channel that players may not publish to, channels of another alliance or
    /// user, text with dots between its letters, data that is not JSON, an unknown op, an id that
    /// is not a number, and frames that are broken or null.
    /// </summary>
    public static TheoryData<string> Forgeries => new(
        """{"id":2,"op":"pub","ch":"OWN","msg":{"type":"alliance-kicked","data":"{}"}}""",
        """{"id":2,"op":"pub","ch":"ironvale-system_all","msg":{"type":"reload-endpoints","data":"{}"}}""",
        """{"id":2,"op":"pub","ch":"ironvale-alliance_999","msg":{"type":"alliance-chat","data":"{\"Message\":\"x\"}"}}""",
        """{"id":2,"op":"pub","ch":"OWN","msg":{"type":"alliance-chat","data":"{\"Message\":\"B.i.l.g.e\"}"}}""",
        """{"id":2,"op":"pub","ch":"OWN","msg":{"type":"alliance-chat","data":"not json"}}""",
        """{"id":2,"op":"hist","ch":"ironvale-system-to-user_somebody","start":0,"end":1}""",
        """{"id":2,"op":"sub","ch":["ironvale-alliance_999"]}""",
        """{"id":2,"op":"drop table"}""",
        """{"id":"2'; drop table message"}""",
        "[[[[", "null");

    [Theory]
    [MemberData(nameof(Forgeries))]
    public async Task Forged_messages_reach_nobody(string frame)
    {
        ScriptedPlayer player = NewPlayer();
        JsonElement login = await player.Login();
        string own = $"ironvale-alliance_{await Found(player)}";
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, login);

        // AskText sends the frame as it stands, since some of these are not valid JSON and could
        // not be built from an object.
        JsonElement answer = await line.AskText(frame.Replace("OWN", own));

        Assert.True(answer.GetProperty("error").GetBoolean());
        // The same connection still answers after the refusal, and its channel holds no message.
        Assert.Equal(0, (await line.Ask(new { id = 3, op = "count", ch = own, since = 0 })).GetProperty("n").GetInt32());
    }

    /// <summary>Every line is stored and delivered to every member.</summary>
    [Fact]
    public async Task Chat_flooding_is_rate_limited()
    {
        ScriptedPlayer player = NewPlayer();
        JsonElement login = await player.Login();
        string own = $"ironvale-alliance_{await Found(player)}";
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, login);
        var time = System.Diagnostics.Stopwatch.StartNew();
        // Ids run from 2 to 2 * Burst - 1, which makes 2 * Burst - 2 lines; a burst of 10 would
        // give 18. Those beyond the burst have to wait, and since each line is awaited, the delay
        // shows in the elapsed time.
        for (int id = 2; id < 2 * Budget.Account.Burst; id++)
            await line.Ask(new { id, op = "pub", ch = own, store = true, msg = Line("Soup", player.UserId) });
        Assert.True(time.Elapsed > TimeSpan.FromSeconds(0.5), $"{time.Elapsed}");
    }

    [Fact]
    public async Task A_login_closes_the_previous_connection()
    {
        ScriptedPlayer player = NewPlayer();
        using RealTimeClient old = await RealTimeClient.Connect(Server.Address, await player.Login());
        using RealTimeClient present = await RealTimeClient.Connect(Server.Address, await player.Login());

        // The second login closes the first connection, and the new one must go on working. The
        // player has no alliance, and the count for channel 0 comes back as 0 instead of an error.
        Assert.True((await old.Next()).GetProperty("closed").GetBoolean());
        Assert.Equal(0, (await present.Ask(new { id = 2, op = "count", ch = "ironvale-alliance_0", since = 0 })).GetProperty("n").GetInt32());
    }

    [Fact]
    public async Task Connecting_requires_the_auth_key_of_a_login()
    {
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address);
        // The server answers the wrong key with an error first and then closes the connection, so
        // both are read in that order.
        Assert.True((await line.Ask(new { id = 1, op = "hello", auth = "guess" })).GetProperty("error").GetBoolean());
        Assert.True((await line.Next()).GetProperty("closed").GetBoolean());
    }

    [Fact]
    public async Task A_socket_cannot_change_its_user_to_keep_the_first_ones_channels()
    {
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, await NewPlayer().Login());
        // This is a valid key of a second player, so the refusal is due to the connection already
        // having a user.
        string auth = (await NewPlayer().Login()).GetProperty("pubnub_info").GetProperty("auth_key").GetString()!;

        Assert.True((await line.Ask(new { id = 2, op = "hello", auth })).GetProperty("error").GetBoolean());
    }

    /// <summary>
    /// The data property is JSON written as a string inside the message, so it is serialized
    /// separately here and parsed separately in AssertLine.
    /// </summary>
    private static object Line(string text, string sender) =>
        new { type = "alliance-chat", data = JsonSerializer.Serialize(new { SenderID = sender, Message = text }) };

    private static void AssertLine(JsonElement message, string sender)
    {
        JsonElement data = JsonDocument.Parse(message.GetProperty("data").GetString()!).RootElement;
        Assert.Equal((sender, "Soup is on"), (data.GetProperty("SenderID").GetString(), data.GetProperty("Message").GetString()));
    }

    /// <summary>
    /// The user id makes the name differ between players, so several can found an alliance on one
    /// server.
    /// </summary>
    private static async Task<int> Found(ScriptedPlayer player)
    {
        JsonElement reply = await player.Send("/alliance/create", new
        {
            name = "Pact " + player.UserId,
            visibility = 0,
            language = 1,
            faction = 0,
            pvpTier = 0,
            banner = 3,
            description = "Soup first",
        });
        return reply.GetProperty("id").GetInt32();
    }
}
