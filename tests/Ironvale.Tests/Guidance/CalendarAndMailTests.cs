/*
 * Plays the login calendar, the mailbox and the news in a running game client against a test
 * server. The client tests log in, move the clock with Pass or PassOnline and then poll with
 * RunUntil until the game has caught up. RunPastCratesUntil polls in the same way while crates
 * open, and notes their ids in m_Crates. AssertServerAgrees compares the belongings before and
 * after the base is entered again, which shows that payments were kept. One test uses
 * ScriptedPlayer instead and sends its requests without the client's screens.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Tests;

public sealed class CalendarAndMailTests : WholeGameTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty and holds one test's
    /// crates in the order of their reveal.
    /// </summary>
    private readonly List<string> m_Crates = [];

    protected override bool ShowsPrompts => true;

    private static LoginRewardScreen Calendar => LoginRewardScreen.Get()!;

    [Fact]
    public void Open_days_are_paid_once_and_in_order_however_they_are_pressed()
    {
        EnterBase();
        Assert.False(PlayerNameEntryPanel.Get()!.CanClose() || Calendar.IsOpen());
        ChooseName();
        // Six logins follow the first one. The step to day 4 takes two days, so seven days go by,
        // yet both calendars must stand at 7 and not at 8: a day without a login is not counted.
        for (int day = 2; day <= 7; day++)
        {
            Pass(TimeSpan.FromDays(day == 4 ? 2 : 1));
            RestartGame();
            LogIn();
        }

        EnterBaseAgain();
        RunUntil(static () => Calendar.IsOpen());
        Assert.Equal([7, 7], Progress(static calendar => calendar.cur_day));
        ScreenManager.Get().PopStack();
        Assert.True(Calendar.IsOpen());

        // Index 6 is the seventh day. Pressing it twice must pay day 1, the earliest unclaimed
        // one, and pay it once: the progress becomes [1, 0], not [7, 0] or [2, 0].
        LoginRewardItem lastOpenDay = Calendar.MonthlyGrid!.Children[6].Get<LoginRewardItem>()!;
        lastOpenDay.ClaimReward();
        lastOpenDay.ClaimReward();
        RunPastCratesUntil(static () => Calendar.IsOpen());
        Assert.Equal([1, 0], Progress(static calendar => calendar.claimed_day));

        Calendar.SwitchPage((int)CalendarType.Weekly);
        Calendar.OnOverlayClaimClicked();
        // The calendar's own crate must be running before the next call, so that the mission's
        // crate meets an active sequence. It has to wait its turn and comes last in m_Crates.
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        CargoManager.StartCargoSequence(
            "mission", new CargoOpenedResult { cargoCoreID = "Platinum", dropTableResult = new DropTableResult { cur_added = [5] } });
        RunPastCratesUntil(static () => Progress(static calendar => calendar.claimed_day) is [1, 7] && Calendar.IsOpen());
        Assert.Equal(["Bronze", "Silver", "Gold", "Platinum"], m_Crates);

        Calendar.SwitchPage((int)CalendarType.Monthly);
        Calendar.OnOverlayClaimClicked();
        RunPastCratesUntil(static () => Progress(static calendar => calendar.claimed_day) is [7, 7] && Calendar.CanClose());
        // Once the days are claimed the player may close the page, but it must not close by
        // itself.
        Idle(2);
        Assert.True(Calendar.IsOpen());
        AssertServerAgrees();
        Assert.Equal([7, 7], Progress(static calendar => calendar.claimed_day));
    }

    [Fact]
    public void The_back_key_takes_all_gifts_and_leads_to_the_base_until_midnight_opens_a_new_day()
    {
        LogIn();
        ChooseName();
        EnterBaseAgain();
        Idle(1);
        Assert.False(Calendar.IsOpen());
        // This player came through LogIn, and the name alone brought up no calendar. With this
        // progress it opens at the next entry.
        ServerInterface.SetProgress(Faction.Brask, 4, 0);
        EnterBaseAgain();
        RunUntil(static () => Calendar.IsOpen());
        Idle(1);
        Input.Inject.Press(Key.Escape);
        RunPastCratesUntil(static () => Progress(static calendar => calendar.claimed_day) is [1, 1] && !Game.UI.Util.IsAnyMenuOpen());

        // Two halves add up to the one day that moves cur_day from 1 to 2.
        PassOnline(TimeSpan.FromHours(12));
        PassOnline(TimeSpan.FromHours(12));
        foreach (GameMode mode in (GameMode[])[GameMode.WorldMap, GameMode.Base])
        {
            GameFlowManager.SetGameMode(mode);
            RunUntil(() => GameFlowManager.GetMode() == mode && !GameFlowManager.IsChangingModes());
        }

        // Offers and reports may open before it.
        RunUntil(static () =>
        {
            // Each poll closes one screen until the calendar is open, so the number of screens
            // before it does not matter.
            if (!Calendar.IsOpen())
                ScreenManager.Get().PopStack();
            return Calendar.IsOpen();
        });
        Assert.Equal([2, 2], Progress(static calendar => calendar.cur_day));

        // The next one begins while the player stays in the base, and they look for it themselves.
        Input.Inject.Press(Key.Escape);
        RunPastCratesUntil(static () => Progress(static calendar => calendar.claimed_day) is [2, 2] && !Game.UI.Util.IsAnyMenuOpen());
        PassOnline(TimeSpan.FromHours(12));
        PassOnline(TimeSpan.FromHours(12));
        NonCombatHud.ButtonMail();
        WaitForServer();
        // The game mode has not changed since midnight, so the mail button has to bring in the new
        // day. The page cannot be closed because day 3 is unclaimed.
        Assert.Equal([3, 3], Progress(static calendar => calendar.cur_day));
        Assert.False(Calendar.CanClose());

        // The last one begins while the page is open.
        Input.Inject.Press(Key.Escape);
        RunPastCratesUntil(static () => Progress(static calendar => calendar.claimed_day) is [3, 3] && !Game.UI.Util.IsAnyMenuOpen());
        NonCombatHud.ButtonMail();
        RunUntil(static () => Calendar.IsOpen());
        PassOnline(TimeSpan.FromHours(12));
        PassOnline(TimeSpan.FromHours(12));
        // Nothing is pressed after midnight: the open page must move on to day 4 and refuse to
        // close again.
        RunUntil(static () => Progress(static calendar => calendar.cur_day) is [4, 4] && !Calendar.CanClose());
    }

    [Fact]
    public void Monday_mail_and_news_arrive_while_playing_and_the_mail_pays_once_despite_a_lost_response()
    {
        DateTime now = Clock.Utc;
        // Sunday is 0 and Monday is 1, so adding 15 minus the weekday gives a Monday 9 to 15 days
        // ahead: Wednesday (3) adds 12. Five minutes less is Sunday, 23:55, and the ten minutes
        // that pass later lead into Monday.
        Pass(now.Date.AddDays(15 - (int)now.DayOfWeek).AddMinutes(-5) - now);
        LogIn();
        ChooseName();
        ServerInterface.SetProgress(Faction.Brask, 8, 0);
        EnterBaseAgain();
        RunUntil(static () => Calendar.IsOpen());
        // Page 3 shows the news, so an item that arrives now counts as seen and lights no badge.
        // The move to page 2 lets later news count as unseen.
        Calendar.SwitchPage(3);
        NewsManager.Instance.OnNewsReceivedHandler(new NewsItem { NewsID = -1 }, default);
        Assert.Equal((0, false), (NewsManager.Instance.UnseenNewsCount(), Calendar.NewsBadgeTurquoise!.Object.Active));
        Calendar.SwitchPage(2);

        Pass(TimeSpan.FromMinutes(10));
        RunUntil(static () => MailManager.Instance.Count == 2 && NewsManager.Instance.UnseenNewsCount() > 0);
        Assert.Equal(6, ReadNewestMail().ReweardsLayout!.ChildCount);

        // The lossy line carries no real-time messages.
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBase();
        RunUntil(static () => Calendar.IsOpen() && MailManager.Instance.Count == 2);
        MailScreen tab = ReadNewestMail();
        // A lost response and a double press could each pay the mail twice. Its contents include
        // two crates, so a second payment would show as more than two entries in m_Crates.
        line.Losing = (Routes.MAIL_CONSUME, 1);
        tab.OnCollectButtonPressed();
        tab.OnCollectButtonPressed();
        RunPastCratesUntil(static () => MailManager.Instance.Count == 1 && Calendar.IsOpen());
        Assert.Equal(["Bronze", "Bronze"], m_Crates);
        AssertServerAgrees();
        Assert.Equal("Welcome to the Moorings", Assert.Single(MailManager.Instance.GetSortedCachedMessages()).Title);
    }

    [Fact]
    public async Task A_mail_pays_its_store_offer_free_of_charge_and_a_pouch_without_an_opening()
    {
        LogIn();
        ChooseName();
        var gift = new Letter("Gift", "For you") { StoreItem = "Pack_Builder", Currencies = new() { [CurrencyType.HardCurrency] = 7 } };
        string userId = PlayerWallet.Get()!.GetUserID();
        // Two seconds ahead, against one for the pouch, puts the gift first in the list, the pouch
        // second and the welcome mail third.
        await Server.Ledger.Run(data => Mailbox.Put(data, userId, gift, ServerTime.UtcNowTimestamp + 2, days: 1));
        var pouch = new Letter("Pouch", "For you") { Crates = ["Pouch_Credits200"] };
        await Server.Ledger.Run(data => Mailbox.Put(data, userId, pouch, ServerTime.UtcNowTimestamp + 1, days: 1));
        RestartGame();
        EnterBase();
        NonCombatHud.ButtonMail();
        RunUntil(static () => Calendar.IsOpen() && MailManager.Instance.Count == 3);
        // Read before the gift is collected, so a final difference of exactly 7 shows that the
        // store offer cost no diamonds.
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

        ReadNewestMail().OnCollectButtonPressed();
        RunPastCratesUntil(static () => MailManager.Instance.Count == 2 && Calendar.IsOpen());

        // Read after the gift, so that credits from its pack cannot blur the 200 from the pouch.
        long credits = CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit);
        MailScreen tab = ReadNewestMail();
        tab.OnCollectButtonPressed();
        // Index 1 is the welcome mail while the pouch is still at 0. It is opened before the
        // client has handled the pouch's response, so removing the pouch must not close it.
        tab.OnMailPanelClicked(tab.MailScrollBox!.GetData<MailScrollData>(1)!);
        RunUntil(static () => MailManager.Instance.Count == 1);
        Assert.True(tab.SelectedItemParent!.Active, "The mail that the player has gone on to read stays open");

        Assert.Equal(["Shop_Builder"], m_Crates);
        Assert.Equal(credits + 200, CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit));
        Assert.Equal(diamonds + 7, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
        AssertServerAgrees();
    }

    [Fact]
    public async Task The_last_day_of_the_month_pays_platinum_and_a_long_absence_brings_one_greeting_and_one_delivery()
    {
        using var player = new ScriptedPlayer(Server.Address, KEY);
        string? crate = null;
        // The variable is overwritten daily and ends up with the crate of day 28. The last step
        // then skips 40 days, which hold five or six Mondays but may bring one delivery.
        for (int day = 1; day <= 28; day++)
        {
            await player.Login();
            crate = (await player.Send(Routes.LOGIN_REWARD_COLLECT_REWARD, new { calendarid = "Monthly" }))
                .GetProperty("cargo_item").GetProperty("cargoCoreID").GetString();
            Pass(TimeSpan.FromDays(day < 28 ? 1 : 40));
        }

        Assert.Equal("Platinum", crate);
        await player.Login();
        var mails = (await player.Send(Routes.MAIL_GET_MAILS, new { })).GetProperty("mail_user").EnumerateArray();
        Assert.Equal(["Good to see you", "Monday supplies"], mails.Select(static mail => mail.GetProperty("title").GetString()));
    }

    [Fact]
    public void News_images_are_downloaded_only_from_the_web_and_a_broken_one_stays_hidden()
    {
        // Port 0 lets the system pick a free port, which LocalEndpoint reports below.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        byte[] png = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");
        // Answers a single connection, whatever it asks for. Content-Length tells the client where
        // the picture ends.
        _ = Task.Run(() =>
        {
            using Socket client = listener.AcceptSocket();
            client.Receive(new byte[4096]);
            client.Send([.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {png.Length}\r\n\r\n"), .. png]);
        });
        EnterBase();

        NewsImageLoader loader = NewsImageLoader.Instance!;
        string[] addresses = [$"http://{listener.LocalEndpoint}/cover.png", EndpointManager.HelpPage, "file:///cover.png"];
        foreach ((int id, string address) in addresses.Index())
            NewsManager.Instance.OnNewsReceivedHandler(new NewsItem { NewsID = id, Image = address, ShouldDownloadImage = true }, default);
        // Downloads that fail must count as done too, or this wait would not end.
        RunUntil(loader.DoneLoadingImages);

        Assert.Equal([true, false, false], addresses.Select(address => loader.TryGetSpriteForImage(address) != null));
    }

    /// <summary>
    /// Needs at least one mail. Index 0 is the newest, and the returned tab has it selected.
    /// </summary>
    private static MailScreen ReadNewestMail()
    {
        Calendar.SwitchPage(2);
        MailScreen tab = Calendar.Object.GetBelow<MailScreen>()!;
        tab.OnMailPanelClicked(tab.MailScrollBox!.GetData<MailScrollData>(0)!);
        return tab;
    }

    /// <summary>
    /// Gives one number per CalendarType in the order of the enum, monthly before weekly: [1, 7] is
    /// one monthly day and seven weekly ones.
    /// </summary>
    private static int[] Progress(Func<LoginRewardProgress, int> day) =>
        [.. Enum.GetValues<CalendarType>().Select(type => day(LoginRewardManager.Instance.GetDataForCalendar(type)!))];

    /// <summary>
    /// The order comes from the tables, so two lists can be compared position by position. A card
    /// that the player does not own counts as 0.
    /// </summary>
    private static long[] ListBelongings()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        return
        [
            .. CurrencyManager.Instance.GetCurrencies(),
            .. ItemDB.GetValues().Select(wallet.GetItems().Quanitity),
            .. CardDB.GetAllSquadData().Where(static card => card.m_Level == 1).Select(card => wallet.GetRosterItemByName(card.m_Name)?.GetCount() ?? 0),
        ];
    }

    /// <summary>The calendar waits for the name entry.</summary>
    private void ChooseName()
    {
        ServerInterface.ChangeName("Captain Rook", static reply => reply.name_accepted);
        WaitForServer();
    }

    /// <summary>Notes each crate that is revealed meanwhile.</summary>
    private void RunPastCratesUntil(Func<bool> test)
    {
        // A reveal lasts for several polls, so a crate is noted when the canvas turns from closed
        // to open: closed, open, open, closed, open gives two entries.
        bool wasRevealing = false;
        RunUntil(
            () =>
            {
                bool isRevealing = CargoManager.Instance!.RewardCanvas!.IsOpen();
                if (isRevealing && !wasRevealing)
                    m_Crates.Add(CargoManager.Instance.CargoCoreID);
                wasRevealing = isRevealing;
                SkipCrate();
                // The test is not asked during a sequence, so a condition that comes true early
                // cannot end the wait before the crate is over.
                return !CargoManager.IsCargoSequenceActive && test();
            },
            seconds: 90);
    }

    private void AssertServerAgrees()
    {
        // A response still under way could change the wallet after the first list is taken.
        WaitForServer();
        long[] shown = ListBelongings();
        EnterBaseAgain();
        Assert.Equal(shown, ListBelongings());
    }
}
