/*
 * Lets simulated time run through events and checks leaderboards, their rewards, the mail for
 * missed rewards and the survival track. PassToEvent comes before the base is entered, Give earns
 * points on the track, and PassToEndOfTracks moves on until ranks are final. ReadAll fetches a
 * whole board page by page, so tests can judge the spread of the rivals' points. Rewards are then
 * collected through the screens, and entering the base again shows whether they were booked
 * exactly once.
 */
using Ironvale.Game.Graph;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class EventBoardTests : WholeGameTest
{
    private const string TRACK = "Track_Derby_Works", SOLO = TRACK + "_Solo", ALLIANCE = TRACK + "_Alliance";
    private const int PUBLIC_ALLIANCE = 3;

    private static ProgressionComponent Track => ProgressionComponentDB.Get(TRACK)!;

    private static EventProgress Progress => Track.GetEventProgress()!;

    private static EventLeaderboardScreen Board => EventLeaderboardScreen.Get()!;

    private static int Cards => PlayerWallet.Get()!.GetUnitRoster().Values.Sum(static card => card.GetCount());

    private static MailItem[] MissedMail =>
        [.. MailManager.Instance.GetSortedCachedMessages().Where(static mail => mail.Title == LocUtil.Localize("Text_Mail_Missed"))];

    [Fact]
    public void Rivals_fill_the_boards_and_each_rank_reward_is_collected_once()
    {
        PassToEvent("Event_Derby");
        EnterBase();
        JoinAlliance();
        Give(TRACK, 400);
        // Read while the track is still running, for comparison with the final points of the
        // rivals.
        long early = ReadAll(SOLO).Sum(static entry => entry.Points);
        PassToEndOfTracks();

        List<ILeaderboardEntry> rivals = ReadAll(SOLO).FindAll(static entry => entry.UniqueID != PlayerWallet.Get()!.GetUserID());
        double last = Track.GetFinalRewardValue();
        // Of the 600 rivals, 18 reach the last reward, which is 3 percent. The rival in the middle
        // of the list gets a little over a third of the way.
        Assert.Equal((600, 18), (rivals.Count, rivals.Count(rival => rival.Points >= last)));
        Assert.InRange(rivals[300].Points / last, .37, .41);
        // The early sum includes the player's own 400 points, so 401 means that rivals have scored
        // too. It must still be at most a twentieth of their final points.
        Assert.InRange(early, 401, rivals.Sum(static rival => rival.Points) / 20);
        Assert.True(ReadAll(ALLIANCE).Count >= 40);
        string[] earned = [.. Progress.GetUncollectedLeaderboardIDs(TRACK)];
        Assert.Equal([SOLO, ALLIANCE], earned);

        EventHubScreen.Show();
        WaitForServer();
        Idle();
        Do($"{TRACK}/Ranks");
        foreach (string _ in earned)
        {
            // One round for each earned board. Collect has to show up again after the first reward
            // without the board being reopened.
            RunUntil(static () => World.Find("Blocker/Own/Collect")?.ActiveInTree == true);
            ScreenManager.Get().PopStack();
            int before = Cards;
            Do("Blocker/Own/Collect");
            // The count of cards must have grown and the reveal must be over, or the next round
            // would start in the middle of the sequence.
            RunPastLevelUpsUntil(() => Cards > before && !CargoManager.IsCargoSequenceActive);
            Idle();
        }

        Assert.True(Board.IsOpen() && Board.CanClose() && !NonCombatHud.Get()!.IsOpen());
        AssertTextsFit(Board);
        int cards = Cards;
        EnterBaseAgain();
        Assert.Equal((cards, 0), (Cards, Progress.GetUncollectedLeaderboardIDs(TRACK).Count));
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    [Fact]
    public void A_run_that_ends_while_its_reward_waits_blocks_nothing_and_is_mailed_once()
    {
        PassToEvent("Event_Derby");
        EnterBase();
        Give(TRACK, 16);
        // The first reward is claimed at 16 points, before the other 14 are earned. What those
        // unlock stays unclaimed and must come by mail.
        EventProgressionManager.Instance!.ClaimReward(Progress.EventInstanceID, TRACK, TRACK + "_1", static _ => true);
        Give(TRACK, 14);
        PassToEndOfTracks();
        // The alliance is joined only after the track has ended, so the alliance board owes
        // nothing and just the solo board is left.
        ServerInterface.Get()!.JoinAlliance(PUBLIC_ALLIANCE, null);
        EventHubScreen.Show();
        WaitForServer();
        Assert.Equal([SOLO], Progress.GetUncollectedLeaderboardIDs(TRACK));
        new EventLeaderboardRequest(Track, CollectsRewards: true).Open();
        RunUntil(static () => World.Find("Blocker/Own/Collect")?.ActiveInTree == true);

        PassOnline(TimeSpan.FromHours(20));
        PassOnline(TimeSpan.FromHours(20));
        // Collect is pressed 40 hours later, when the offer behind the button is gone. The board
        // must still become closable.
        Do("Blocker/Own/Collect");
        RunUntil(Board.CanClose);
        EnterBaseAgain();

        // The second and third lot of tokens, two event crates, the manual, and a crate for the rank.
        MailItem mail = Assert.Single(MissedMail);
        Assert.Equal((3, "Item_Manual_Rare"), (mail.Contents!.cargo_item!.Length, Assert.Single(mail.Contents.itemsAndCards!).CoreID));
        Assert.Contains("Cogs", NameRewards(mail));
        MailManager.Instance.ConsumeMail(mail);
        WaitForServer();
        // The tokens of the second and third lot come to 280. Entering again must neither add them
        // once more nor bring the mail back.
        Assert.Equal(280, CurrencyManager.Instance.GetAmountOf(CurrencyType.EventCurrency02));
        EnterBaseAgain();
        Assert.Equal((280, 0), (CurrencyManager.Instance.GetAmountOf(CurrencyType.EventCurrency02), MissedMail.Length));
    }

    [Fact]
    public void The_survival_track_has_its_state_and_its_map()
    {
        PassToEvent("Event_Market");
        EnterBase();
        SurvivalComponent track = SurvivalComponentDB.Get("Survival_LongWay")!;
        EventHubScreen.Show();
        Idle();
        Assert.Single(World.All<EventHubSurvivalComponentWidget>(), widget => widget.Component == track);
        EventSurvivalAttemptState attempts = EventSurvivalManager.Instance!.GetState(track.GetEventInstanceID(), track.ID)!.AttemptState;
        attempts.AttemptsUsed = 2;
        Assert.Equal((0, 3), (attempts.GetAttemptsRemaining(), attempts.GetLivesRemaining()));
        Pass(TimeSpan.FromHours(23.5));
        // Both attempts are back after the change of day. LastRefreshTime holds the coming
        // midnight and not the one that has passed.
        Assert.Equal((2, ServerTime.UtcNow.Date.AddDays(1)), (attempts.GetAttemptsRemaining(), attempts.LastRefreshTime));

        WorldMapGraph map = NodeGraphLoader.Instance.GetGraph<WorldMapGraph>(track.GraphAssetName)!;
        WorldMapGraphContext player = WorldMapGraphContext.FromUserData();
        // Completes one usable node after another up to the exit. First throws if no node is
        // usable, so a dead end in the map fails the test.
        while (map.GetUseableNodes(player).First() is { IsExit: false } next)
            player.SetNodeComplete(map, next);
        Assert.Equal(9, map.GetNodes().Count());
    }

    [Theory]
    [InlineData(15_999, false)]
    [InlineData(16_000, true)]
    public void A_good_place_promises_nothing_before_the_least_points_are_reached(long points, bool isRewarded)
    {
        const string DAMAGE = "Track_Derby_Demolition_Solo";
        PassToEvent("Event_Derby");
        EnterBase();
        var own = new EventLeaderboardUser { UserID = PlayerWallet.Get()!.GetUserID(), Points = points };
        // The player is the only entry, so the place is equally good in both cases and only the
        // points decide: 15,999 earn nothing, 16,000 earn a reward.
        EventLeaderboardManager.Instance!.GetUserLeaderboardCollection(DAMAGE)!.UpdateFromServer(
            new() { entriesCount = 1, localUserEntry = own, eventLeaderboard = [own] });

        Assert.Equal(isRewarded, LeaderboardRewardDB.Instance.GetRewardForLocalUserOrAlliance(DAMAGE) != null);
    }

    private void JoinAlliance()
    {
        ChangePlayer(static player => player.AllianceId = 1);
        // The alliance is set on the stored player, so the base is entered again for the client to
        // take it over.
        EnterBaseAgain();
    }

    private string[] NameRewards(MailItem mail)
    {
        LoginRewardScreen screen = ScreenManager.Get().OpenScreen<LoginRewardScreen>(ScreenType.LoginReward)!;
        Idle(1);
        // The mail screen is looked up below the login reward screen only after its page has been
        // opened. Clicking the mail then fills the panels whose titles are read.
        screen.SwitchPage(2);
        MailScreen tab = screen.Object.GetBelow<MailScreen>()!;
        tab.OnMailPanelClicked(new MailScrollData(mail, static _ => { }));
        return [.. tab.ReweardsLayout!.Object.GetAllBelow<GenericRewardPanel>().Select(static reward => reward.Title!.Value)];
    }

    private void PassToEndOfTracks()
    {
        // Moves on by at most 20 hours at a time, and by one hour more than is left at the end.
        // With 45 hours to go the steps are 20, 20 and 6.
        while (Track.GetTimeToEnd() > TimeSpan.Zero)
            PassOnline(TimeSpan.FromHours(Math.Min(20, Track.GetTimeToEnd().TotalHours + 1)));
        Idle(2);
        WaitForServer();
    }

    private List<ILeaderboardEntry> ReadAll(string board)
    {
        EventLeaderboardCollection pages = EventLeaderboardManager.Instance!.GetCollection(board)!;
        // The cached pages are dropped first, so that old points aren't mixed with new ones. Each
        // request then continues from the highest rank loaded so far.
        pages.Clear();
        while (!pages.ReachedMaxEntries)
        {
            pages.GetEntries(pages.MaxRank, null);
            WaitForServer();
        }

        return [.. pages.GetCachedEntries().OfType<ILeaderboardEntry>()];
    }
}
