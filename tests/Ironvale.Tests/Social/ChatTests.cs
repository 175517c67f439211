/*
 * Plays alliance chat between the game's own client and a test server, once with a second player
 * who answers and once with the server taken down in mid-conversation. Both tests switch the game
 * flow off, log in and found an alliance, because chat needs a channel to belong to. From there
 * callbacks fill local lists and counters, and RunUntil waits until these, or the chat's own
 * lists, reach the expected state. At the end the server is asked what it stored, so live delivery
 * and stored history are both checked.
 */
using Ironvale.Game.PubNubClient;

namespace Ironvale.Tests;

public class ChatTests : OnlineTest
{
    [Fact]
    public async Task Two_players_of_an_alliance_talk_and_read_it_again_later()
    {
        List<string> heard = [];
        // Subscribed before the login so that no line can slip past. Id and name are recorded with
        // the text because the test also checks who a line is attributed to.
        AllianceChatManager.OnMessageReceived += line => heard.Add($"{line.SenderID} {line.SenderName}: {line.Message}");

        // Without content the flow would go on to log in a second time.
        GameFlowManager.Get().Enabled = false;
        LogIn();
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1, description = "Soup first" });
        WaitForServer();
        int alliance = PlayerWallet.Get()!.GetPlayerAlliance();
        Assert.True(alliance > 0);

        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        await bo.Send(Routes.USER_SET_USERNAME, new { newName = "Captain Bo" });
        await bo.Send("/alliance/joinPublicAlliance", new { allianceid = alliance });
        // Bo logs in a second time after joining, so the keys used below are issued to someone who
        // is already a member.
        System.Text.Json.JsonElement keys = (await bo.Login()).GetProperty("pubnub_info");
        string channel = PubNubManager.GetAllianceChannelName(alliance);
        List<string> heardByBo = [];
        int subscribed = 0;
        var client = Client.Create(
            new ClientConfig(bo.UserId, "", "", keys.GetProperty("auth_key").GetString()!, keys.GetProperty("channel_prefix").GetString()!), [channel]);
        client.OnSubscribe += _ => subscribed++;
        client.OnMessageReceived += message => heardByBo.Add(message.Payload.GetProperty("data").GetString()!);
        // The first line may only be sent once Bo's client is subscribed, since heardByBo is
        // filled by live delivery alone.
        RunUntil(() => subscribed == 1);

        PubNubManager.Instance.SendAllianceChatMessage("Soup is on");
        RunUntil(() => heardByBo.Count == 1 && heard.Count == 1);
        // The text "somebody else" must not reach the game: the assertion below expects Bo's user
        // id and the name he registered.
        client.SendMessage(channel, "alliance-chat", AllianceChatMessage.Create("somebody else", "On my way"), shouldStore: true);
        RunUntil(() => heard.Count == 2);

        string ann = PlayerWallet.Get()!.GetUserID();
        Assert.Contains("Soup is on", heardByBo[0]);
        Assert.Equal([$"{ann} {AccountsManager.GetDisplayName(PlayerNameRules.UNNAMED)}: Soup is on", $"{bo.UserId} Captain Bo: On my way"], heard);
        // Starting at -1 keeps a missing answer apart from a stored count of zero. Only the
        // history is awaited, so the count, which is requested first, has to be answered by then.
        int count = -1;
        List<MessageItem>? history = null;
        PubNubManager.Instance.GetAllianceMessageCount(stored => count = stored);
        PubNubManager.Instance.GetAllianceMessageHistory(DateTime.UnixEpoch, ServerTime.UtcNow.AddMinutes(1), items => history = items);
        RunUntil(() => history != null);
        Assert.Equal((2, 2), (count, history!.Count));
        // History comes newest first, so the first token is the larger one.
        Assert.True(history[0].Token > history[1].Token);
        client.CleanUp();
    }

    /// <summary>The game notices a broken connection a little later than the player writes.</summary>
    [Fact]
    public void A_line_that_is_sent_as_the_connection_breaks_arrives_once_it_is_back()
    {
        GameFlowManager.Get().Enabled = false;
        LogIn();
        ServerInterface.Get()!.CreateAlliance(new() { name = "The Galley", language = 1, description = "Soup first" });
        WaitForServer();
        AllianceChatManager chat = AllianceChatManager.Instance;
        RunUntil(() => chat.Initialized && AllianceChatManager.IsConnected);
        int port = Server.Address.Port;

        // Nothing waits between the loss of the server and the message, so the line is sent on a
        // connection that the game still takes for good. It has to turn up among the failed
        // messages before the server returns on the same port, where the game looks for it.
        Server.Dispose();
        chat.SendMessage("Soup is on");
        RunUntil(() => chat.GetFailedMessages().Any());
        StartServer(port);
        // An empty list of failed messages is not enough, as the line must also have arrived in
        // the cache.
        RunUntil(() => !chat.GetFailedMessages().Any() && chat.FindLatestMessage() != null);

        int count = 0;
        PubNubManager.Instance.GetAllianceMessageCount(stored => count = stored);
        RunUntil(() => count > 0);
        // Exactly one stored line and one cached line: sending again must not duplicate it.
        Assert.Equal((1, "Soup is on"), (count, Assert.Single(chat.GetSortedCachedMessages()).Message));
    }
}
