/*
 * Follows letters and news from the server into the game's mail and news managers, along three
 * routes: live over the channel, after a lost connection, and by an explicit fetch. Each test
 * disables the game flow, logs in and notes a starting point, either a mail count or a fresh
 * handler, so that the welcome letter is not mistaken for the expected one. Letters are caused by
 * a second player's action or put straight into the server's ledger.
 */
namespace Ironvale.Tests;

public sealed class MailTests : OnlineTest
{
    [Fact]
    public async Task The_server_writes_in_the_players_language_and_good_news_comes_at_once()
    {
        // Set before the login, because the welcome letter is written in this language when the
        // account is made.
        LocUtil.SetLanguage("de");
        int channels = 0;
        PubNubManager.OnSubscribe += _ => channels++;

        // Without content the flow would go on to log in a second time.
        GameFlowManager.Get().Enabled = false;
        LogIn();
        WaitForServer();
        Assert.Equal("Willkommen", Assert.Single(MailManager.Instance.GetSortedCachedMessages()).Title);

        MailItem? news = null;
        // Attached only after the welcome letter was checked, so the first mail it notes is the
        // alliance's answer.
        MailManager.OnMailReceived += mail => news = mail;
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        int alliance = (await bo.Send("/alliance/create", new
        {
            name = "The Galley",
            visibility = 1,
            language = 1,
            faction = 0,
            pvpTier = 0,
            banner = 3,
            description = "Soup first",
        })).GetProperty("id").GetInt32();
        // This only asks for admission; Bo, who founded the alliance, has to accept before the
        // player is a member.
        ServerInterface.JoinPrivateAlliance(alliance);
        WaitForServer();
        // The channel must be open before Bo accepts, or the test would not show that the letter
        // comes live.
        RunUntil(() => channels > 0);
        await bo.Send("/alliance/replyToRequest", new { userid = PlayerWallet.Get()!.GetUserID(), accept = 1, logID = 1 });
        RunUntil(() => news != null);
        Assert.Equal(("The Galley", "Du bist dabei"), (news!.Title, news.Description));

        // A further login reads the membership from the server, so the letter and the stored state
        // have to agree.
        LogIn();
        Assert.Equal(alliance, PlayerWallet.Get()!.GetPlayerAlliance());
    }

    [Fact]
    public async Task Mail_and_news_that_were_sent_while_the_connection_was_down_arrive_with_it()
    {
        int channels = 0, news = 0;
        PubNubManager.OnSubscribe += _ => channels++;

        // Without content the flow would go on to log in a second time.
        GameFlowManager.Get().Enabled = false;
        LogIn();
        WaitForServer();
        RunUntil(() => channels > 0);
        int before = MailManager.Instance.Count, port = Server.Address.Port;
        string player = PlayerWallet.Get()!.GetUserID();
        Server.Dispose();
        StartServer(port);
        // Stored directly after the restart, before RunUntil gives the game time to reconnect. The
        // letter can therefore not rely on an open channel and has to be picked up on
        // reconnecting.
        await Server.Ledger.Run(data => Mailbox.Put(data, player, new Letter("Soup", "It is on"), ServerTime.UtcNowTimestamp, days: 1));
        NewsManager.OnNewsReceived += _ => news++;

        RunUntil(() => MailManager.Instance.Count > before && news > 0);
    }

    [Fact]
    public async Task A_notice_that_is_repeated_is_listed_once_and_again_after_it_was_discarded()
    {
        var notice = new Letter("The Galley", "You are in");
        GameFlowManager.Get().Enabled = false;
        LogIn();
        WaitForServer();
        string player = PlayerWallet.Get()!.GetUserID();
        MailManager mails = MailManager.Instance;
        int before = mails.Count;
        await Repeat();
        await Repeat();
        Assert.Equal(before + 1, mails.Count);

        // The notice is the newest mail and thus first in the list. If the count before was 1, it
        // goes to 2, stays 2 on repetition, drops to 1 here and returns to 2 with the next notice.
        mails.ConsumeMail(mails.GetSortedCachedMessages()[0]);
        WaitForServer();
        await Repeat();
        Assert.Equal(before + 1, mails.Count);

        async Task Repeat()
        {
            // A minute passes so that the copies carry different times; being listed once must not
            // depend on equal timestamps.
            Pass(TimeSpan.FromMinutes(1));
            await Server.Ledger.Run(data => Mailbox.Put(data, player, notice, ServerTime.UtcNowTimestamp, days: 1));
            ServerInterface.GetMailAfterLogin();
            WaitForServer();
        }
    }
}
