/*
 * Plays one player's whole time in an alliance as a single test, with simulated members who chat,
 * ask for cards and give them. The steps run in a fixed order and build on one another: GiveCard
 * uses up the only copy, ReceiveCards counts from 0, Shop spends the tokens earned, and Leave
 * makes room for Found. Pass moves the time on so that the simulated players act.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>A player alone with the simulated alliances, through the screens.</summary>
public class AllianceWalkTests : WholeGameTest
{
    private const string CARD = "Troop_Deckhand";

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>
    /// The item is still found when no copies are left, so this gives 0 after the only one has been
    /// given away.
    /// </summary>
    private static int Copies => Wallet.GetRosterItemByName(CARD)!.GetCount();

    private static long Tokens => CurrencyManager.Instance.GetAmountOf(CurrencyType.Alliance);

    [Fact]
    public void A_player_joins_talks_trades_cards_shops_leaves_and_founds_an_alliance_that_grows()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            // The hard currency is for founding at the end. The 249 tokens and the gift's 2 make
            // the 251 that GiveCard expects.
            player.Wallet.Change(FactionCurrency.HardCurrency, 100, "test");
            player.Wallet.Change(FactionCurrency.AllianceCurrency, 249, "test");
            player.Belongings.Cards[CARD].Spare = 1;
        });
        // The amounts were changed on the server only; entering again lets the game load them.
        EnterBaseAgain();
        Join();
        Talk();
        GiveCard();
        ReceiveCards();
        Shop();
        Leave();
        Found();
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    /// <summary>
    /// Picks an alliance that the player can enter at once: same faction, not private, no trophies
    /// needed. Ordering by ID makes the choice repeatable.
    /// </summary>
    private void Join()
    {
        string name = Server.Ledger.Run(static data => data.First<string>(
            "select name from alliance where faction = 0 and private = 0 and min_trophies = 0 order by id")).Result!;
        OpenAlliance();
        Do("Splash/Yes");
        Type("Page/Search/Name", name);
        Do("Page/Search/Search");
        Do("Page/Search/Filters");
        Do("Page/Filters/Filters");
        // One row must still be there after the filters were opened and closed again.
        Assert.Single(World.All<AllianceListItem>(), static row => row.IsRunning);
        Do("AllianceRow*");
        Do("Details/Summary/Join");
        Assert.Equal(name, TextOf("Home/Summary/Name"));
    }

    private void Talk()
    {
        const string LINE = "Is there soup?";
        AllianceChatManager chat = AllianceChatManager.Instance;
        // Waits for the first message of the simulated members, so the chat is known to have
        // loaded before the player writes.
        RunUntil(() => chat.FindLatestMessage() != null);
        Type("Chat/Input", LINE);
        Do("Chat/Send");
        RunUntil(() => chat.GetSortedCachedMessages().Exists(static message => message.IsOwn() && message.Message == LINE));

        // Gives a simulated member time to reply; the reply must then become the latest message
        // and also get a row.
        Pass(TimeSpan.FromMinutes(2));
        RunUntil(() => !chat.FindLatestMessage()!.IsOwn());
        RunUntil(() => World.All<ChatEntry>().Any(row => row.IsRunning && row.GetTimeStamp() == chat.FindLatestMessage()!.Timestamp));
    }

    private void GiveCard()
    {
        // What the members ask for is left to chance.
        Server.Ledger.Run(static data => data.Change("update donation set card = @CARD, max = 10", new { CARD })).Wait();
        // Leaving the log and coming back brings up the changed requests.
        Do("Home/Tabs/Members");
        Do("Home/Tabs/Log");
        Do("AllianceLogRequest*/Give");
        Assert.Equal((0, 251), (Copies, Tokens));
        Assert.StartsWith("1/", TextOf("Facts/Gifts/Value"));
    }

    private void ReceiveCards()
    {
        // A new member cannot ask for cards yet; the timer stands in place of the button until the
        // hours below have passed.
        Assert.NotNull(World.Find("Home/Summary/Ask/Timer"));
        Pass(TimeSpan.FromHours(8));
        EnterBaseAgain();
        OpenAlliance();
        Do("Home/Summary/Ask");
        Do($"Rows/{CARD}");
        Do($"{CARD}/Request");

        Pass(TimeSpan.FromMinutes(15));
        RunUntil(static () => Copies > 0);
        Do("Home/Tabs/Members");
        Do("Home/Tabs/Log");
        // GiveCard left no copies, so those there now are just the ones given to this request. It
        // must not be full yet, as the rest has to arrive later.
        AllianceLogDonationRequest own = World.All<AllianceLogDonationRequest>().Single(static row => row.GetUserID() == Wallet.GetUserID());
        int wanted = own.GetDonateTarget();
        Assert.Equal(own.GetAmountDonated(), Copies);
        Assert.True(Copies < wanted);

        // The remaining cards are given while the game is not running, and must be there after the
        // next login.
        RestartGame();
        Pass(TimeSpan.FromHours(3));
        EnterBase();
        OpenAlliance();
        Assert.Equal(wanted, Copies);
    }

    private void Shop()
    {
        long tokens = Tokens;
        Do("Home/Summary/Store");
        Idle();

        // The offers change every few hours.
        StoreData row = StoreDataDB.GetValues().First(static row =>
            row.IsAlliance() && row.m_ItemType != StoreItemType.Cargo && StoreScheduleManager.Instance!.GetPurchaseCount(row.m_ID) != null);
        SceneObject offer = World.Find(row.m_ID)!;
        // The offer may lie outside the visible part of the list, so it is scrolled into view
        // before it is clicked.
        offer.GetAbove<ScrollView>()!.Show((RectTransform)offer.Transform);
        Idle();
        Do(row.m_ID);
        Do("Panel/Buttons/Buy");
        // The purchase may bring new levels, whose screens have to be passed before the store can
        // be used again.
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        Idle();
        WaitForServer();
        Assert.Equal(tokens - row.m_CostResourceArdel, Tokens);
        Do("Store/Page/Back");
        Idle();
        // The store was opened from the alliance screen, so going back must lead there.
        Assert.Equal(ScreenType.AllianceUI, ScreenManager.Get().GetTopScreen()?.Type);
    }

    private void Leave()
    {
        Do("Home/Tabs/Members");
        Do("Box/Leave");
        Do("Buttons/Leave");
        Assert.Equal((0, 0), (Wallet.GetPlayerAlliance(), Tokens));
    }

    private void Found()
    {
        // The offer to join for a reward is not repeated.
        OpenAlliance();
        Do("Page/Tabs/Create");
        Type("Form/Name", "The Galley");
        Type("Form/Description", "Soup first");
        Do("Create/Found");
        Assert.Equal("1/30", TextOf("Home/Summary/Facts/Members/Value"));

        // The first step of the new alliance plans the first arrival.
        Pass(TimeSpan.FromSeconds(10));
        Pass(TimeSpan.FromHours(3));
        // Closing and reopening the screen shows the members who have arrived in the meantime.
        Do("AllianceUI/Page/Back");
        OpenAlliance();
        Do("Home/Tabs/Members");
        // The founder and three to six arrivals, so 4 to 7 rows; the number depends on chance.
        Assert.InRange(World.All<AllianceMemberListItem>().Count(static row => row.IsRunning), 1 + 3, 1 + 6);
    }

    private static string TextOf(string path) => World.Find(path)!.Get<Text>()!.Value;

    private void OpenAlliance()
    {
        Idle();
        Do("NonCombatHUD/LowerRight/Alliance");
    }
}
