/*
 * Runs the alliance screens of a live game against a test server while a ScriptedPlayer, bo, sends
 * that server requests of its own. A test usually enters the base, brings both players into one
 * alliance, acts from one side and checks the other. WaitForServer covers answers to the game's
 * own requests; RunUntil runs the game until something that bo or the server caused has arrived.
 * ChangePlayer and Server.Ledger.Run alter the server's data directly, so a test can make game and
 * server disagree on purpose.
 */
using System.Text.Json;
using Ironvale.Game.UI;
using AllianceLog = Ironvale.Server.AllianceLog;

namespace Ironvale.Tests;

/// <summary>The alliance screens, with a second real player who acts through the server's requests.</summary>
public class AllianceTests : WholeGameTest
{
    /// <summary>
    /// Holds a placeholder, a tag and a brace sequence, because names and chat lines must come back
    /// exactly as typed, neither formatted nor read as markup.
    /// </summary>
    private const string NAME = "{0} [b]Soup{n}";
    private const string CARD = "Troop_Deckhand";

    /// <summary>
    /// Without simulated alliances, the one that bo founds is the only search result, which the
    /// Single in JoinAfter relies on.
    /// </summary>
    protected override bool IsPopulated => false;

    /// <summary>
    /// Fetched anew on each use instead of being kept, since tests restart the game and log in
    /// again midway.
    /// </summary>
    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private static IRosterItem Card => Wallet.GetRosterItemByName(CARD)!;

    private static long Tokens => CurrencyManager.Instance.GetAmountOf(CurrencyType.Alliance);

    [Fact]
    public async Task A_founder_takes_a_member_in_exchanges_cards_with_them_and_puts_them_ashore()
    {
        // The event must be running before any gift is made, because its two tracks are compared
        // with the server's further down.
        PassToEvent("Event_Market");
        EnterBase();
        // Exactly the price of founding: Found expects 0 to be left.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 40, "test"));
        WaitForServer();
        RestartGame();
        // German is set only while the base loads. Found later expects the new alliance to have
        // "de" as its language, although the screens are English again by then.
        LocUtil.SetLanguage("de");
        EnterBase();
        LocUtil.SetLanguage("en");
        Found();
        Edit();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        Do("Home/Tabs/Members");
        await bo.Send("/alliance/joinPublicAlliance", new { allianceid = Wallet.GetPlayerAlliance() });
        RunUntil(() => World.All<AllianceMemberListItem>().Any(row => row.Member.userid == bo.UserId));
        Do("Home/Tabs/Log");
        await AssertLogStaysInPlace();
        // Bo needs spare cards to answer the player's request later; the player gets three, to
        // give from.
        await bo.Send(Routes.DEV_ADD_UNITS_BY_LEVEL, new { units = new[] { new { coreid = CARD, amount = 5, level = 1 } } });
        ServerInterface.GiveCard(CARD, 3, 1);
        // The wait lets bo ask for cards although he has only just joined. Other tests set
        // AllianceJoined to 1 instead.
        Pass(TimeSpan.FromHours(9));
        await bo.Login();
        await bo.Send("/alliance/startDonation", new { coreid = CARD });
        RunUntil(static () => World.Find("AllianceLogRequest*/Give") != null);
        AssertTextsFit(AllianceScreen.Get()!);
        LocUtil.SetLanguage("en");
        // The name of players without one is translated when it arrives.
        ServerInterface.Get()!.GetAllianceInfo(Wallet.GetPlayerAlliance());
        WaitForServer();
        AssertUnnamed();

        // Taken before the gift, which is worth 2 experience and 2 tokens and takes one card: 3
        // cards become 2.
        int experience = Wallet.GetXP();
        Do("AllianceLogRequest*/Give");
        Assert.Equal((2, 2, 1, experience + 2), (Card.GetCount(), Tokens, Wallet.GetDonationTotal(), Wallet.GetXP()));

        // The server has no spare card left, although the game still counts two. Another gift would bring the next level.
        int level = Wallet.GetPlayerLevel(), missing = (int)PlayerProgressionDB.Get(level + 1)!.m_TotalXP - Wallet.GetXP() - 1;
        Wallet.AwardXP(missing);
        ChangePlayer(player =>
        {
            // The server gets the same experience, so that the two sides differ only in the spare
            // cards.
            player.Played.Exp += missing;
            player.Belongings.Cards[CARD].Spare = 0;
        });
        Do("AllianceLogRequest*/Give");
        // The refused gift must leave no trace: cards, tokens and gifts given are as after the
        // first one, and the level has not risen.
        Assert.Equal((2, 2, 1, level), (Card.GetCount(), Tokens, Wallet.GetDonationTotal(), Wallet.GetPlayerLevel()));
        Assert.Equal((1, 1), (AssertServerAgrees("Track_Market_Gifts"), AssertServerAgrees("Track_Market_Cards")));

        ServerInterface.StartDonationRequest(Card.GetID());
        WaitForServer();
        JsonElement requests = (await bo.Send("/alliance/getDonations")).GetProperty("donations");
        // Two requests are open now, bo's and the player's, so the one that is not bo's is the
        // player's own.
        long own = requests.EnumerateArray().Single(request => request.GetProperty("userid").GetString() != bo.UserId).GetProperty("id").GetInt64();
        await bo.Send("/alliance/donate", new { donationid = own });
        // Bo's gift reaches the game without a request from it and raises the count from 2 to 3.
        RunUntil(static () => Card.GetCount() == 3);

        Do("Home/Tabs/Members");
        // Searches the list on each call, so the test never holds on to a row from before an
        // update.
        AllianceMemberListItem Row() => World.All<AllianceMemberListItem>().Single(row => row.Member.userid == bo.UserId);
        // Must come before bo sets a name, as it expects the default one to be shown.
        AssertUnnamed();
        await bo.Send(Routes.USER_SET_USERNAME, new { newName = "Boris" });
        RunUntil(() => Row().Member.username == "Boris");
        Row().OnSelected();
        Idle();
        Input.Inject.Press(Key.Escape);
        Idle();
        // Escape may close only the topmost thing: the member popup goes, the alliance screen
        // below it stays.
        Assert.Equal((null, true), (World.First<AllianceMemberPopup>(), AllianceScreen.Get()!.IsOpen()));
        Row().OnSelected();
        Idle();
        Do("Card/Promote");
        Assert.Equal((int)PlayerWallet.Rank.Officer, Row().Member.rank);
        Row().OnSelected();
        Idle();
        // Creates the confirmation screen and closes it at once, so that it already exists when
        // Kick asks for it.
        World.Copy(Resources.Load<Template>("Popups/ConfirmationScreen")!).Get<ConfirmationScreen>()!.Close(instant: true);
        Do("Card/Kick");
        // Choosing Kick alone does nothing yet; the member is gone only after Confirm.
        Assert.NotNull(Wallet.GetAllianceMember(bo.UserId));
        Do("ConfirmationScreen*/Buttons/Confirm");
        Assert.Null(Wallet.GetAllianceMember(bo.UserId));

        Do("Box/Leave");
        Do("Buttons/Leave");
        Assert.Equal((0, 0), (Wallet.GetPlayerAlliance(), Tokens));
        Assert.True(NonCombatHud.Get()!.IsOpen());
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);

        async Task AssertLogStaysInPlace()
        {
            int id = Wallet.GetPlayerAlliance();
            await Server.Ledger.Run(data =>
            {
                // Twenty entries make the log long enough to scroll, which a check of its position
                // needs.
                for (int i = 0; i < 20; i++)
                    AllianceLog.Add(data, id, 1, "user left", $"{i}");
            });
            Poll();
            ScrollView log = World.Find("Box/Log/Window")!.Get<ScrollView>()!;
            // Halfway is neither end, so a log that jumped to the top or bottom on an update would
            // show up in the next check.
            log.Position = new Vector2(0, .5f);
            Poll();
            Assert.Equal(.5f, log.Position.Y, .01f);
            // Puts the log back to one end for the steps that follow.
            log.Position = Vector2.UnitY;
        }

        void Poll()
        {
            // Asks for the log explicitly, waits for the answer and then lets the game run on, so
            // that the rows are updated before the position is read.
            ServerInterface.GetAllianceLogs();
            WaitForServer();
            Idle();
        }

        void AssertUnnamed()
        {
            // Collects every text below the alliance screen. One must contain the translated
            // default name, and none may contain bo's user ID, which would mean that it stands in
            // for the missing name.
            string[] texts = [.. AllianceScreen.Get()!.Object.GetAllBelow<Text>().Select(static text => text.Value)];
            Assert.Contains(texts, static text => text.Contains(LocUtil.Localize("Text_PlayerName_Default"), StringComparison.Ordinal));
            Assert.DoesNotContain(texts, text => text.Contains(bo.UserId, StringComparison.Ordinal));
        }
    }

    [Fact]
    public async Task A_French_alliance_is_found_by_name_may_have_closed_and_shuts_its_store_to_a_kicked_member()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        // Founding costs bo 40 as well, and he has to have it before he sends the request.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 40, "test"), bo.UserId);
        await bo.Send("/alliance/create", new { name = "Élan", faction = 0, banner = 1, language = 1, visibility = 0, pvpTier = 0 });
        Idle();
        Do("NonCombatHUD/LowerRight/Alliance");
        Do("Splash/Yes");
        AllianceJoinPanel search = World.All<AllianceJoinPanel>().Single(static panel => panel.IsRunning);
        // Differs from "Élan" in the case of each letter, the accented one included, so a search
        // that ignores case only in plain ASCII finds nothing.
        search.Object.GetAllBelow<InputField>().First().Value = "éLAN";

        // The alliance closes after the game has listed it, so joining is refused: the player
        // stays without an alliance and the search panel stays up.
        await JoinAfter(visibility: 1);
        Assert.Equal((0, true), (Wallet.GetPlayerAlliance(), search.IsRunning));
        await JoinAfter(visibility: 0);
        // Tokens and an open store are what the kick has to take away; without them the last check
        // would prove nothing.
        Give(nameof(CurrencyType.Alliance), 50);
        AllianceUIManager.Get()!.OnAllianceStoreButtonClicked();
        WaitForServer();
        await bo.Send("/alliance/kickUser", new { userid = Wallet.GetUserID() });
        RunUntil(static () => Wallet.GetPlayerAlliance() == 0);
        Assert.Equal((0, false), (Tokens, ScreenManager.Get().IsScreenOpen(ScreenType.Store)));

        // The order matters: the game searches and selects the row first, then bo changes the
        // visibility, and only then does the game try to join, with details that may be out of
        // date.
        async Task JoinAfter(int visibility)
        {
            search.OnSearchClicked();
            WaitForServer();
            World.All<AllianceListItem>().Single(static row => row.IsRunning).OnItemSelected();
            await bo.Send("/alliance/updateInfo", new { banner = 1, visibility, pvpTier = 0 });
            World.First<AllianceInfoPanel>()!.OnJoinClicked();
            WaitForServer();
        }
    }

    [Fact]
    public async Task A_member_who_is_kicked_while_on_the_map_has_no_requests_left_to_look_at()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await JoinAllianceOf(bo);
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && NonCombatHud.Get()?.IsOpen() == true);
        BadgeNotification requests = NonCombatHud.Get()!.AllianceBadgeRed!;
        // Raises the badge by hand and checks that it shows, so that its disappearance can only
        // follow from the kick.
        requests.Push(2);
        Idle(6);
        Assert.True(requests.Badge!.Object.Active);

        await bo.Send("/alliance/kickUser", new { userid = Wallet.GetUserID() });
        RunUntil(() => !requests.Badge.Object.Active);
    }

    [Fact]
    public async Task A_member_who_is_kicked_while_a_crate_opens_gets_its_contents_but_loses_the_tokens()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await JoinAllianceOf(bo);
        AllianceUIManager.Get()!.OnExitButtonClicked();
        Idle();
        // These tokens belong to the membership and must be gone at the end, while the contents of
        // the crate stay.
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.AllianceCurrency, 50, "test"));
        NonCombatHud.ShowCargoMenu();
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.CargoMenu));
        ScreenManager.Get().GetScreen<CratePanel>(ScreenType.CargoMenu)!.OnReadyFreeCargoClicked();
        WaitForServer();

        await bo.Send("/alliance/kickUser", new { userid = Wallet.GetUserID() });
        RunUntil(static () => Wallet.GetPlayerAlliance() == 0);
        // Proves that the kick arrived while the crate was still opening, which is the case under
        // test.
        Assert.True(CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);

        // ChangePlayer only reads here: it hands out the server's amounts, which must equal the
        // game's in every currency, tokens and crate contents included.
        long[] known = [];
        ChangePlayer(player => known = [.. player.Wallet.Amounts]);
        Assert.Equal(known, CurrencyManager.Instance.GetCurrencies());
    }

    [Fact]
    public async Task Quick_gifts_earn_what_the_server_paid_and_nothing_after_leaving()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await JoinAllianceOf(bo);
        ServerInterface.GiveCard(CARD, 4, 1);
        WaitForServer();
        // Sets bo's joining far back, so that he may ask for cards at once.
        ChangePlayer(static player => player.AllianceJoined = 1, bo.UserId);
        await bo.Send("/alliance/startDonation", new { coreid = CARD });
        ServerInterface.GetAllianceLogs();
        WaitForServer();
        // The server has one spare card while the game counts four. Of two quick gifts the game
        // allows both, but the server pays for one.
        ChangePlayer(static player => player.Belongings.Cards[CARD].Spare = 1);
        Faction giver = Wallet.GetPlayerFaction();
        int experience = Wallet.GetXP();
        Give();
        Give();
        // Switches faction before the answers arrive. The experience must still go to the faction
        // that gave, hence GetXP(giver) below.
        Wallet.SetPlayerFaction(Factions.OppositeFaction(giver));
        WaitForServer();
        // One paid gift gives 2 tokens and 2 experience; counting both would give 4.
        Assert.Equal((2, experience + 2), (Tokens, Wallet.GetXP(giver)));

        Wallet.SetPlayerFaction(giver);
        ChangePlayer(static player => player.Belongings.Cards[CARD].Spare = 1);
        Give();
        // Leaves while the gift is still unanswered. Its reward must not turn up afterwards, so
        // the tokens end at 0.
        AllianceUIManager.Get()!.LeaveAlliance();
        WaitForServer();
        Assert.Equal(0, Tokens);

        // Calls OnDonate without waiting for the server, so several gifts can be under way at
        // once.
        static void Give() => World.All<AllianceLogDonationRequest>().Single(static row => row.IsRunning).OnDonate();
    }

    [Fact]
    public async Task Old_lines_come_back_once_after_a_restart_and_are_gone_for_a_kicked_member()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await JoinAllianceOf(bo);
        // The second line has 130 wide letters and no break among them, to test that long text
        // wraps instead of being clipped.
        string[] lines = [NAME, "こんにちは " + new string('W', 130)];
        foreach (string line in lines)
            Say(line);

        RestartGame();
        Pass(TimeSpan.FromHours(30));
        EnterBase();
        RunUntil(static () => AllianceChatManager.Instance.RetrievedEntireHistory);
        Idle();
        Do("ChatWidget/Line");
        // The cached messages come newest first, so they are reversed to match the order of
        // sending.
        Assert.Equal(lines, AllianceChatManager.Instance.GetSortedCachedMessages().Select(static message => message.Message).Reverse());
        // Two rows for two lines: the history must not be shown a second time beside what is
        // already there.
        Assert.Equal(2, World.All<ChatEntry>().Count(static row => row.IsRunning));
        Assert.All(SocialScreen.Get()!.Object.GetAllBelow<Text>(), static text => Assert.False(text.IsClipped(), text.Value));

        await bo.Login();
        // Loading the history again in a running game must not double the lines either.
        LogInAgain();
        Assert.Equal(lines, AllianceChatManager.Instance.GetSortedCachedMessages().Select(static message => message.Message).Reverse());
        Do("ChatWidget/Line");
        // Shows that sending still works after the new login, and adds a line for the rank check
        // below.
        Say("still here");

        string userid = Wallet.GetUserID();
        await bo.Send("/alliance/adjustRank", new { userid, newRank = AllianceRank.OFFICER });
        string title = $"({AllianceTexts.GetTitle(PlayerWallet.Rank.Officer)})";
        // Waits until each visible row bears the new title, old lines as well as new ones.
        RunUntil(() => World.All<ChatEntry>().Where(static row => row.IsRunning).All(row => row.Object.GetAllBelow<Text>().Any(text => text.Value == title)));

        await bo.Send("/alliance/kickUser", new { userid });
        RunUntil(static () => World.Find("Social/Page/Chat/NoAlliance") != null);
        Assert.Empty(AllianceChatManager.Instance.GetSortedCachedMessages());
        // The screen has to exist before the chat is closed, because the wait below reads
        // ConfirmationScreen.Instance without a null check.
        World.Copy(Resources.Load<Template>("Popups/ConfirmationScreen")!).Get<ConfirmationScreen>()!.Close(instant: true);
        SocialScreen.Get()!.Close();
        RunUntil(static () => ConfirmationScreen.Instance!.DescriptionText!.Value == LocUtil.Localize("Text_Alliance_KickedMessage"));
    }

    [Fact]
    public async Task A_broken_connection_loses_no_line_card_rank_or_kick()
    {
        // What is pasted loses its emoji, and its line break becomes one space, so "ahoy " and
        // that space make the two spaces in SENT. MISSED goes straight into the server's store and
        // must be shown unchanged, with emoji, tag, placeholder and text key.
        const string PASTED = "ahoy 🦀👨‍👩‍👧❤️\r\nこんにちは", SENT = "ahoy  こんにちは", MISSED = "🦀👨‍👩‍👧 <b>{0}</b> Text_Alliance_Chat";
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await JoinAllianceOf(bo);
        ChangePlayer(static player => player.AllianceJoined = 1);
        ChangePlayer(static player => player.Belongings.Cards[CARD].Spare = 5, bo.UserId);
        ServerInterface.StartDonationRequest(Card.GetID());
        ServerInterface.GetAllianceLogs();
        Say("before");
        WaitForServer();
        int copies = Card.GetCount();
        string userid = Wallet.GetUserID();
        // The text is pasted before the connection breaks and sent after it is back, so it has to
        // survive in the input field.
        Clipboard.Text = PASTED;
        Do("Chat/Input");
        Input.Inject.Press(Key.V, Key.Control);
        Idle();

        // The game gets no frames from here to the next RunUntil, so it is not subscribed yet when
        // the gift, the rank and the chat line happen. Running frames in between would spoil the
        // test.
        BreakConnection();
        long donationid = (await bo.Send("/alliance/getDonations")).GetProperty("donations")[0].GetProperty("id").GetInt64();
        await bo.Send("/alliance/donate", new { donationid });
        await bo.Send("/alliance/adjustRank", new { userid, newRank = AllianceRank.OFFICER });
        string channel = Channels.Alliance(Wallet.GetPlayerAlliance());
        // Stores the line under the token after the channel's last one, so that it counts as newer
        // than what the game has already received.
        await Server.Ledger.Run(data =>
            StoredMessages.Add(data, channel, StoredMessages.LastToken(data, channel) + 1, MessageJson.Write(Chat.Line(bo.UserId, "Bo", MISSED))));
        // Both changes were missed while offline, so the game must fetch them after it reconnects.
        RunUntil(() => Card.GetCount() > copies && Wallet.GetAllianceRank() == PlayerWallet.Rank.Officer);
        // A second gift, now over the live connection. With the missed one it makes copies + 2,
        // each counted once.
        await bo.Send("/alliance/donate", new { donationid });
        ServerInterface.GetAllianceLogs();
        Do("Chat/Send");
        RunUntil(static () => AllianceChatManager.Instance.FindLatestMessage()?.Message == SENT);
        Idle();
        Text[] shown =
        [
            .. World.All<ChatEntry>().Where(static row => row.IsRunning).OrderBy(static row => row.GetTimeStamp())
                .Select(static row => row.Object.GetAllBelow<Text>().Last()),
        ];
        Assert.Equal(["before", MISSED, SENT], shown.Select(static text => text.Value));
        Assert.DoesNotContain(shown, static text => text.IsClipped());
        Assert.Equal(copies + 2, Card.GetCount());

        BreakConnection();
        await bo.Send("/alliance/kickUser", new { userid });
        RunUntil(static () => Wallet.GetPlayerAlliance() == 0);
        Assert.Empty(AllianceChatManager.Instance.GetSortedCachedMessages());
    }

    /// <summary>The server is back afterwards, but the game subscribes again only when it runs its next frames.</summary>
    private void BreakConnection()
    {
        // Read before Dispose, and used for the new server, so that the game finds it again at the
        // address it knows.
        int port = Server.Address.Port;
        Server.Dispose();
        RunUntil(static () => World.Find("Chat/Offline") != null, frame: 0);
        // Presses Send while offline; this must neither lose the typed text nor send it twice.
        World.First<ChatPanel>()!.ButtonSendMessage();
        StartServer(port);
    }

    /// <summary>As after a server failure, without restarting the game.</summary>
    private void LogInAgain()
    {
        // Goes back through the login in the same game, then waits in turn for the client, the
        // base and the chat history. Callers compare messages right afterwards, so the history
        // must be complete on return.
        GameClientRPC.Instance!.Deactivate();
        GameFlowManager.ForceGameMode(GameMode.Login);
        RunUntil(static () => GameClientRPC.Instance!.IsActive);
        Assert.False(PubNubManager.Instance.IsConnected);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        WaitForServer();
        RunUntil(static () => AllianceChatManager.Instance.RetrievedEntireHistory);
        Idle();
    }

    /// <summary>
    /// Bo pays for and founds the alliance, and the game joins it by its ID without searching.
    /// Returns only when the chat is ready and its input exists, which Say needs.
    /// </summary>
    private async Task JoinAllianceOf(ScriptedPlayer bo)
    {
        await bo.Login();
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 40, "test"), bo.UserId);
        JsonElement founded = await bo.Send(
            "/alliance/create", new { name = "The Galley", description = "Soup", faction = 0, banner = 1, language = 0, visibility = 0, pvpTier = 0 });
        AllianceUIManager.OpenAllianceScreen();
        AllianceUIManager.Get()!.JoinAlliance(founded.GetProperty("id").GetInt32());
        RunUntil(static () => AllianceChatManager.Instance.Initialized && World.Find("Chat/Input") != null);
        Idle();
    }

    private void Found()
    {
        Idle();
        Do("NonCombatHUD/LowerRight/Alliance");
        Do("Splash/Yes");
        Do("Page/Tabs/Create");
        // This name is refused, so the first attempt must found nothing. It must cost nothing
        // either: the 40 are just enough for the second one.
        Type("Form/Name", "no");
        Type("Form/Description", "Soup first");
        Do("Create/Found");
        Assert.Equal(0, Wallet.GetPlayerAlliance());

        World.Find("Form/Name")!.Get<InputField>()!.Value = NAME;
        Do("Create/Found");
        Assert.Equal(NAME, World.Find("Home/Summary/Name")!.Get<Text>()!.Value);
        Assert.Equal(0, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
        Assert.Equal("de", LocUtil.LanguageIndexToCode(Wallet.GetAllianceInfo()!.language));
    }

    /// <summary>The picker and the language list lie above the form, and the form keeps what they chose.</summary>
    private void Edit()
    {
        const string FORM = "AllianceUpdate/Popup/Panel/Form/", TEXT = "Soup second, too";
        Do("Summary/Edit");
        // Changed before the pickers open, so that saving also proves they did not reset it.
        World.Find(FORM + "Description")!.Get<InputField>()!.Value = TEXT;
        Do(FORM + "Banner");
        // The position in the picker is the banner's number: index 4 is expected as banner 4 after
        // saving.
        World.All<AllianceBannerItem>().ElementAt(4).Select();
        Do("AllianceBannerPicker/Popup/Panel/Buttons/Ok");
        Do(FORM + "Language");
        ScreenManager.Get().GetScreen<ChooseLanguageScreen>(ScreenType.ChooseLanguage)!.SelectLanguage(1);
        ScreenManager.Get().GetScreen<ChooseLanguageScreen>(ScreenType.ChooseLanguage)!.ButtonOK();
        Idle();
        Do("AllianceUpdate/Popup/Panel/Buttons/Save");
        AllianceInfo alliance = Wallet.GetAllianceInfo()!;
        Assert.Equal((NAME, TEXT, 4, 1), (alliance.name, alliance.description, alliance.banner, alliance.language));
        Assert.Contains(World.Find("Home/Summary")!.GetAllBelow<Text>(), static text => text.Value == TEXT);
    }

    /// <summary>
    /// Returns once the line is the latest message. It must differ from the one before, or the wait
    /// would end before anything was sent.
    /// </summary>
    private void Say(string line)
    {
        Type("Chat/Input", line);
        Do("Chat/Send");
        RunUntil(() => AllianceChatManager.Instance.FindLatestMessage()?.Message == line);
    }
}
