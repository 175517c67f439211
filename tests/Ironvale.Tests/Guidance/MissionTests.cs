/*
 * Tests how tasks are offered, advanced, claimed and renewed, on the achievements page and in the
 * server's records. Offer and ChangePlayer prepare the player on the server, and UpdateFromServer,
 * GetAchievementList or a new entry into the base brings that state to the client. Press works the
 * page by object path, while other tests call the claim methods directly to control how requests
 * overlap. Rewards are checked in the wallet, often once more after EnterBaseAgain. LossyLine
 * stands between client and server where a response has to be late or missing.
 */
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Tests;

/// <summary>Missions, achievements, tips and their shortcuts, with the real tables.</summary>
public sealed class MissionTests : WholeGameTest
{
    private const string PAGE = "Achievements/Page/";

    private static MissionManager Missions => MissionManager.Get()!;

    private static long Diamonds => CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

    /// <summary>
    /// Read anew at each use, so it follows tips that are completed or collected during a test.
    /// </summary>
    private static IEnumerable<string> ListedTips => TipsManager.Get()!.GetAllProgresses().Select(static tip => tip.AchievableID);

    [Fact]
    public void Every_day_brings_four_missions_and_none_that_the_player_cannot_do()
    {
        EnterBase();
        Assert.Empty(ListedTips.Intersect(["Tip_PostHero", "Tip_FirstArea", "Tip_FirstGift"]));
        var book = new TaskBook(DBManager.Tables);
        string[] needMore = ["Mission_Donate", "Mission_SpeedUp", "Mission_OpenArea", "Mission_Boats", "Mission_WinPlayers", "Mission_Damage"];

        ChangePlayer(player =>
        {
            // The level alone opens nothing.
            player.Level = 20;
            // Thirty sets are drawn, and none of the six may appear while the player lacks what
            // they need.
            Assert.Empty(OfferForAMonth(player).Intersect(needMore));

            player.AllianceId = 1;
            player.Belongings.Items["Item_Speed5"] = 1;
            player.Belongings.Cards["Sea_Tug"] = Card.Make(DBManager.Tables, "Sea_Tug");
            player.AddBuilding(BuildingDB.Get(NameId.Of("BBuild_Radar05"))!, 20, 20, 0);
            player.Played.Areas.Add(MapNodeDB.GetValues().First(static node => node.m_RegionID == MapNodeData.REGION_PVP).m_AreaID);
            // With the five additions above, each of the six must turn up at least once in thirty
            // draws.
            Assert.Empty(needMore.Except(OfferForAMonth(player)));
            player.AllianceId = null;
        });

        HashSet<string> OfferForAMonth(Player player)
        {
            HashSet<string> offered = [];
            for (int day = 0; day < 30; day++)
            {
                // The time is taken from the start of the current set, exactly one day on, so each
                // call finds the set expired without any change to the clock.
                book.Refresh(player, player.Belongings.Missions.Start + ServerTime.SECONDS_PER_DAY);
                Assert.Equal(4, player.Belongings.Missions.Missions.Count);
                offered.UnionWith(player.Belongings.Missions.Missions.Keys);
            }

            return offered;
        }
    }

    [Fact]
    public void Tasks_advance_by_play_and_pay_once()
    {
        EnterBase();
        Offer("Mission_Turret", "Mission_OpenCrates", "Mission_Claim");
        // Two crates are counted already, so the single one opened below brings the mission to the
        // three it needs.
        ChangePlayer(static player => player.Belongings.Missions.Missions["Mission_OpenCrates"].Count = 2);
        Finish(Place("BDef_MGTurret"));
        PlayerWallet.Get()!.GetFreeCrate(queued: false)!.OpenFinal(null);
        SitThroughCrate();
        ScreenManager.Get().ClearStack();
        Open();
        AssertTextsFit(AchievementScreen.Get()!);

        long diamonds = Diamonds, oil = Oil;
        Press("Missions/Rows/Mission_OpenCrates/Collect");
        Assert.Equal((diamonds + 5, 1), (Diamonds, Missions.GetCompletedMegaMissionCount()));
        Assert.Null(World.Find(PAGE + "Missions/Rows/Mission_OpenCrates"));

        // Read before collecting, so that the payment can be compared with what the page promised.
        int promised = MissionDB.Get("Mission_Turret")!.GetShownReward().Quantity;
        Press("Missions/Rows/Mission_Turret/Collect");
        WaitForServer();
        Assert.Equal((oil + promised, false), (Oil, CargoManager.IsCargoSequenceActive));
        Assert.Equal(1, TipsManager.Get()!.GetAchievableProgress("Tip_FirstCrate")!.Progress);

        Press("Tabs/TipsTab");
        AssertTextsFit(AchievementScreen.Get()!);

        // The player leaves the tab while the reward is still flying.
        World.Find(PAGE + "Tips/Window/Rows/Tip_FirstCrate/Collect")!.Get<Button>()!.Press();
        Press("Tabs/MissionsTab");
        Assert.DoesNotContain("Tip_FirstCrate", ListedTips);
        // Two of the three offered missions have been collected, which leaves Mission_Claim as the
        // one that is ready.
        Assert.Equal("1", World.Find(PAGE + "Tabs/MissionsTab/Ready/Count")!.Get<Text>()!.Value);

        ChangePlayer(static player => player.Belongings.Cards["Troop_Bosun"].Level = 9);
        ServerInterface.GetAchievementList();
        Press("Tabs/StepsTab");
        AssertTextsFit(AchievementScreen.Get()!);
        // The row is kept to show that the next step of an achievement takes over the same object
        // and that no new one is made.
        SceneObject? row = World.Find(PAGE + "Steps/Window/Rows/Ach_Teacher01");
        Press("Steps/Window/Rows/Ach_Teacher01/Collect");
        Assert.Same(row, World.Find(PAGE + "Steps/Window/Rows/Ach_Teacher02"));
        Press("Steps/Window/Rows/Ach_Teacher02/Collect");
        // Five diamonds came from the mission, so the tip and the two steps have added 25
        // together.
        Assert.Equal(diamonds + 30, Diamonds);

        // One more was collected on another device.
        ChangePlayer(static player => player.Belongings.Tasks["Ach_JoinAlliance01"] = new TaskProgress { Count = 1, Rewarded = true });
        ServerInterface.GetAchievementList();
        WaitForServer();
        Game.Platform.AchievementManager.Instance!.ShowAchievementUI();
        Idle();
        // Ach_Teacher01, Ach_Teacher02 and the one collected elsewhere make three.
        Assert.Equal(3, World.All<Game.Platform.LocalAchievementLine>().Count());

        EnterBaseAgain();
        Assert.Equal(diamonds + 30, Diamonds);
    }

    [Fact]
    public void Missions_get_narrower_with_the_window()
    {
        EnterBase();
        Offer("Mission_Turret");
        Missions.UpdateFromServer();
        Open();
        Press("Tabs/MissionsTab");
        (int width, int height) = (Display.Width, Display.Height);
        // The window is widened and then set back. A row that kept its wide layout would leave its
        // button beyond the right edge.
        Display.Resize(width * 2, height);
        Idle();
        Display.Resize(width, height);
        Idle();
        Assert.InRange(((RectTransform)World.Find(PAGE + "Missions/Rows/Mission_Turret/Go")!.Transform).ScreenRect.Right, 0, width);
    }

    [Fact]
    public void The_first_rank_is_rewarded_and_not_the_lesson_about_it()
    {
        EnterBase();
        // The player already has the key of the lesson, yet the tip must stay incomplete until a
        // unit is really ranked up.
        Assert.True(PlayerWallet.Get()!.HasTutorialKey(TutorialKey.OffRails_RankUpUnit));
        ServerInterface.GiveAllItems();
        ServerInterface.GetAchievementList();
        WaitForServer();
        Assert.False(TipsManager.Get()!.GetAchievableProgress("Tip_FirstRank")!.IsComplete);

        RankupManager.Instance!.TryRankup(SoldierDB.Get(NameId.Of("Troop_Deckhand01")));
        WaitForServer();
        Assert.True(TipsManager.Get()!.GetAchievableProgress("Tip_FirstRank")!.IsComplete);
    }

    [Fact]
    public void Monthly_tiers_are_claimed_in_any_order_and_a_new_day_waits_for_the_last_reward()
    {
        EnterBase();
        Offer("Mission_OpenCrates", "Mission_WinAny");
        ChangePlayer(static player =>
        {
            // Enough points for all three tiers, so the order of claiming is free.
            player.Belongings.Meter.Points = 120;
            player.Belongings.Missions.Missions["Mission_OpenCrates"].Count = 3;
            // Leaves the set 60 seconds before it expires.
            player.Belongings.Missions.Start -= ServerTime.SECONDS_PER_DAY - 60;
        });
        Missions.UpdateFromServer();
        Open();

        Press("Missions/Tiers/Tier3/Ready/Collect");
        SitThroughCrate();
        // Read after the crate of tier 3, which may hold diamonds, so that the 60 are those of
        // tier 2.
        long diamonds = Diamonds;
        Press("Missions/Tiers/Tier2/Ready/Collect");
        Assert.Equal((diamonds + 60, 1), (Diamonds, Missions.CountClaimableTiers()));
        Press("Missions/Tiers/Tier1/Ready/Collect");
        SitThroughCrate();
        Assert.Equal(0, Missions.CountClaimableTiers());

        Pass(TimeSpan.FromMinutes(2));
        Idle(3);
        // The day is over. The unfinished mission is gone, but the finished one stays until it is
        // collected, and the four new ones wait for that.
        Assert.Equal(["Mission_OpenCrates"], World.Find(PAGE + "Missions/Rows")!.Transform.Children.Select(static row => row.Name));
        Press("Missions/Rows/Mission_OpenCrates/Collect");
        Assert.Equal(4, World.Find(PAGE + "Missions/Rows")!.Transform.ChildCount);
        // The new day must start at the claim. Counted from the end of the old one, at least a
        // minute would be gone already and the result would fall below the range.
        Assert.InRange(Missions.GetDailyTimeRemaining(), ServerTime.SECONDS_PER_DAY - 60, ServerTime.SECONDS_PER_DAY + 5);
    }

    [Fact]
    public void Monthly_tiers_left_uncollected_are_mailed_once_when_the_month_is_over()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            // Three tiers are reached and the first is claimed, so the second (60 diamonds) and
            // the third (a crate) remain for the mail.
            player.Belongings.Meter.Points = 120;
            player.Belongings.Meter.Claimed.Add(1);
        });

        // The first round ends the month. The second, a day later, would find two mails with this
        // title if the rewards were sent again, and Single would throw.
        foreach (int days in (int[])[31, 1])
        {
            Pass(TimeSpan.FromDays(days));
            RestartGame();
            EnterBase();
            MailItem mail = MailManager.Instance.GetSortedCachedMessages().Single(static mail => mail.Title == LocUtil.Localize("Text_Mail_Missed"));
            Assert.Equal(60, mail.Contents!.cur![(int)CurrencyType.HardCurrency]);
            Assert.Equal("Platinum", Assert.Single(mail.Contents.cargo_item!));
        }
    }

    [Fact]
    public void The_open_page_follows_the_end_of_the_month()
    {
        EnterBase();
        ChangePlayer(static player =>
        {
            player.Belongings.Meter.Points = 80;
            // Leaves the month 60 seconds before its end.
            player.Belongings.Meter.Start -= 30 * ServerTime.SECONDS_PER_DAY - 60;
        });
        Missions.UpdateFromServer();
        Open();
        Assert.Equal(2, Missions.CountClaimableTiers());

        Pass(TimeSpan.FromMinutes(1));
        // The test requests nothing here: the open page has to notice the end and fetch the new
        // month itself.
        Idle(3);
        WaitForServer();
        Assert.Equal((0, 0), (Missions.CountClaimableTiers(), Missions.GetCompletedMegaMissionCount()));
        Assert.InRange(Missions.GetMegaRewardTimeRemaining(), 30 * ServerTime.SECONDS_PER_DAY - 60, 30 * ServerTime.SECONDS_PER_DAY + 5);
    }

    [Fact]
    public void Diamonds_that_are_claimed_while_a_crate_is_on_its_way_stay_in_the_wallet()
    {
        EnterBase();
        Offer("Mission_Boats", "Mission_OpenCrates");
        // 99 is more than these missions need, so both are complete.
        ChangePlayer(static player => player.Belongings.Missions.Missions.Values.ToList().ForEach(static mission => mission.Count = 99));
        Missions.UpdateFromServer();
        WaitForServer();
        long diamonds = Diamonds;

        // The claims follow each other without a wait, so the crate and the diamonds are under way
        // together. Neither may overwrite what the other has added.
        Missions.ClaimAchievable("Mission_Boats");
        Missions.ClaimAchievable("Mission_OpenCrates");
        WaitForServer();
        SitThroughCrate();

        // The crate may hold some too.
        long shown = Diamonds;
        Assert.True(shown >= diamonds + 5);
        // Entering again replaces the client's figures, so equal amounts mean that the server
        // counted the same.
        EnterBaseAgain();
        Assert.Equal(Diamonds, shown);
    }

    [Fact]
    public void A_late_reward_that_waits_for_another_crate_leaves_its_contents_in_the_wallet()
    {
        EnterBase();
        Offer("Mission_Boats");
        ChangePlayer(static player => player.Belongings.Missions.Missions["Mission_Boats"].Count = 99);
        Missions.UpdateFromServer();
        WaitForServer();
        // Stops the client's traffic while both crates are asked for, so that the claim is still
        // open when the other crate begins.
        GameClientRPC.Instance!.Enabled = false;
        Missions.ClaimAchievable("Mission_Boats");
        PlayerWallet.Get()!.GetFreeCrate(queued: false)!.OpenFinal(null);
        GameClientRPC.Instance.Enabled = true;
        WaitForServer();
        SitThroughCrate();

        long[] shown = CurrencyManager.Instance.GetCurrencies();
        EnterBaseAgain();
        Assert.Equal(CurrencyManager.Instance.GetCurrencies(), shown);
    }

    [Fact]
    public void A_crate_that_comes_late_does_not_bring_back_the_page()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBase();
        Offer("Mission_Boats", "Mission_WinAny");
        ChangePlayer(static player => player.Belongings.Missions.Missions["Mission_Boats"].Count = 99);
        Missions.UpdateFromServer();
        Open();

        // Holds the response back until SetResult is called, which leaves time to close the page.
        var response = new TaskCompletionSource();
        line.Delay = response.Task;
        // The Press helper would not do here, as it waits for the very response that is held back.
        World.Find(PAGE + "Missions/Rows/Mission_Boats/Collect")!.Get<Button>()!.Press();
        Input.Inject.Press(Key.Escape);
        Idle();
        response.SetResult();
        SitThroughCrate();

        Assert.False(Game.UI.Util.IsAnyMenuOpen());
    }

    [Theory]
    [InlineData(Faction.Brask, "Mission_WinAsIronvale", "Ach_HomeCrowdB01")]
    [InlineData(Faction.Skarn, "Mission_WinAsSkarn", "Ach_HomeCrowdS01")]
    public void Tasks_of_the_other_side_offer_to_change_sides(Faction side, params string[] own)
    {
        EnterBase();
        Offer("Mission_WinAsIronvale", "Mission_WinAsSkarn");
        ChangePlayer(player => player.Faction = side);
        EnterBaseAgain();
        Open();
        string[] tasks = ["Mission_WinAsIronvale", "Mission_WinAsSkarn", "Ach_HomeCrowdB01", "Ach_HomeCrowdS01"];
        // Intersect keeps the order of the tasks array, so the mission comes before the
        // achievement, as in the test data.
        Assert.Equal(own, tasks.Intersect(Offering("Text_UI_GoThere")));
        Assert.Equal(tasks.Except(own), tasks.Intersect(Offering("Text_Profile_ChangeSide")));

        // Looks through inactive objects too, because missions and achievements are on different
        // tabs. The row's name is the part before the last in the button's path:
        // Rows/Mission_Boats/Go gives Mission_Boats.
        static IEnumerable<string> Offering(string label) => World.All<Button>(inactive: true)
            .FindAll(button => button.Object is { Name: "Go", Active: true } && button.Object.GetBelow<Text>(inactive: true)!.Value == LocUtil.Localize(label))
            .Select(static button => button.Object.Path.Split('/')[^2]);
    }

    /// <summary>The first response is lost, and the second comes when the player is fighting.</summary>
    [Fact]
    public void A_crate_that_arrives_in_a_battle_is_kept_and_opens_no_page()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        EnterBase();
        Offer("Mission_Boats");
        ChangePlayer(static player => player.Belongings.Missions.Missions["Mission_Boats"].Count = 99);
        Missions.UpdateFromServer();
        WaitForServer();
        // Counted before the claim, so any growth during the battle comes from the late crate.
        int cards = CountCards();
        line.Trouble = (Routes.MISSION_COLLECT_REWARD, Mishap.Silence);
        Missions.ClaimAchievable("Mission_Boats");
        BattleInitData.Get().CheatSetupBattle("Camp_B01");
        GameFlowManager.SetGameMode(GameMode.Battle);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle && !GameFlowManager.IsChangingModes());
        // From here on responses get through, so the claim can be answered while the battle is
        // running.
        line.Trouble = default;
        RunUntil(() => CountCards() > cards);
        Idle();
        Assert.False(ScreenManager.Get().IsScreenOpen(ScreenType.Achievements));

        static int CountCards() => PlayerWallet.Get()!.GetUnitRoster().Values.Sum(static card => card.GetCount());
    }

    [Fact]
    public void A_list_that_was_requested_before_a_claim_does_not_offer_the_reward_again()
    {
        EnterBase();
        Offer("Mission_OpenCrates", "Mission_WinAny");
        ChangePlayer(static player =>
        {
            // Enough for the first two tiers but not for the third.
            player.Belongings.Meter.Points = 75;
            player.Belongings.Missions.Missions["Mission_OpenCrates"].Count = 3;
        });
        Missions.UpdateFromServer();
        WaitForServer();
        // Takes down what the client would offer after each update, since a wrong state in between
        // could be gone at the end.
        List<(int Missions, int Tiers)> claimable = [];
        Missions.OnServerUpdateComplete += () => claimable.Add((Missions.CountClaimable(), Missions.CountClaimableTiers()));

        // The list is requested before the claims, so its response can still show both rewards as
        // unclaimed.
        Missions.UpdateFromServer();
        Missions.ClaimAchievable("Mission_OpenCrates");
        Missions.ClaimMegaReward("Mega_2");
        WaitForServer();

        // Three updates: the list and the two claims. In each, the mission is gone and tier 1 is
        // the only tier left, even though the first response knows nothing of the claims.
        Assert.Equal([(0, 1), (0, 1), (0, 1)], claimable);
    }

    /// <summary>The response to the first claim lists the second reward as unclaimed, in a set whose time is over.</summary>
    [Fact]
    public void The_last_rewards_of_yesterday_are_paid_however_quickly_they_are_claimed()
    {
        EnterBase();
        Offer("Mission_OpenCrates", "Mission_GainCards");
        ChangePlayer(static player =>
        {
            player.Belongings.Missions.Missions.Values.ToList().ForEach(static mission => mission.Count = 99);
            // Puts the end of the set one minute into the past.
            player.Belongings.Missions.Start -= ServerTime.SECONDS_PER_DAY + 60;
        });
        Missions.UpdateFromServer();
        WaitForServer();
        long diamonds = Diamonds;

        Missions.ClaimAchievable("Mission_OpenCrates");
        Missions.ClaimAchievable("Mission_GainCards");
        WaitForServer();

        // Five diamonds from each mission, and the next set of four arrives after the second
        // claim.
        Assert.Equal((diamonds + 10, 4), (Diamonds, Missions.GetAllProgresses().Count));
    }

    [Fact]
    public void A_collection_completes_its_mission_while_the_player_stays_in_the_base()
    {
        EnterBase();
        PlayerBuilding pump = Place("BBuild_OilProd");
        Finish(pump);
        Offer("Mission_Collect");
        // One short of completion, so the single collection below has to finish it.
        ChangePlayer(static player => player.Belongings.Missions.Missions["Mission_Collect"].Count = 4);
        Pass(TimeSpan.FromHours(3));
        RunUntil(() => pump.GetUncollectedProduction() > 0);

        // The test requests no list afterwards. The collection itself must lead to the update that
        // shows the button.
        pump.CollectProduction(force: true);
        Open();

        Assert.True(World.Find(PAGE + "Missions/Rows/Mission_Collect/Collect")?.ActiveInTree);
    }

    [Fact]
    public void A_battle_with_two_kinds_of_boats_counts_once()
    {
        EnterBase();
        Offer("Mission_Boats");
        string[] boats = ["Sea_Tug", "Sea_Kettle"];
        ChangePlayer(player =>
        {
            foreach (string boat in boats)
                player.Belongings.Cards[boat] = Card.Make(DBManager.Tables, boat);
        });

        // Both boats are reported in one result: counting by unit would give 2 instead of 1.
        ServerInterface.FinishCampaign(new CampaignResult { ID = "Camp_B01", squad_units = boats, deployed_units = boats });
        WaitForServer();

        // The check runs inside ChangePlayer because it reads the server's record and not the
        // client's copy.
        ChangePlayer(static player => Assert.Equal(1, player.Belongings.Missions.Missions["Mission_Boats"].Count));
    }

    [Fact]
    public void Wins_in_a_row_and_defences_count_for_whichever_side()
    {
        EnterBase();
        var book = new TaskBook(DBManager.Tables);
        ChangePlayer(player =>
        {
            // The side changes between the deeds, and each must still count: three for the streak
            // and three for the defences.
            foreach (Faction side in (Faction[])[Faction.Brask, Faction.Skarn, Faction.Brask])
            {
                foreach (AchievableType deed in (AchievableType[])[AchievableType.WinStreakOr, AchievableType.BaseDefenseOr])
                    book.Note(player, ServerTime.UtcNowTimestamp, deed, Factions.FactionToInt(side), side);
            }
        });
        ServerInterface.GetAchievementList();
        WaitForServer();

        Assert.Equal(
            [3, 3],
            ((string[])["Ach_Unbroken01", "Ach_NiceTry01"]).Select(static id => AchievementManager.Get()!.GetAchievableProgress(id)!.Progress));
    }

    /// <summary>Over a slow connection, the lists that earlier actions have asked for are still waiting.</summary>
    [Fact]
    public void The_list_is_requested_once_and_after_the_last_action()
    {
        EnterBase();
        WaitForServer();
        // Requests from entering the base must be finished and forgotten, or they would be counted
        // below.
        Lines.Clear();
        ServerInterface.ChangeName("Captain Rook", static _ => true);
        ServerInterface.GetAchievementList();
        ServerInterface.GetAchievementList();
        ServerInterface.ChangeName("Captain Crow", static _ => true);
        ServerInterface.GetAchievementList();
        WaitForServer();
        string[] sent = [.. Lines.Select(static line => line.Text).Where(static text => text.StartsWith("[GameClientRPC] Sending", StringComparison.Ordinal))];
        // Five calls become three requests: the two name changes and one list. The earlier wishes
        // for a list are merged into the last, which then covers both changes.
        Assert.Equal(3, sent.Length);
        Assert.Contains(Routes.ACHIEVEMENT_GET_LIST, sent[^1]);
    }

    /// <summary>A wall is complete as soon as it is placed, so no later request reports it.</summary>
    [Fact]
    public void A_wall_counts_for_its_mission_as_soon_as_it_is_placed()
    {
        EnterBase();
        Offer("Mission_Build");
        // Single also makes sure that there is exactly one headquarters of the first type. The
        // client learns of the change by entering the base again.
        ChangePlayer(static player => player.Played.Buildings.Values.Single(static building => building.Type == "BBuild_HQ01").Type = "BBuild_HQ02");
        EnterBaseAgain();

        // Finish is not called, in contrast to the tests with turrets and pumps.
        Place("BDef_TankTrap");
        WaitForServer();

        Assert.Equal(1, Missions.GetAchievableProgress("Mission_Build")!.Progress);
    }

    /// <summary>
    /// Replaces the missions on the server with fresh ones at count 0 and leaves the start of the
    /// set as it is. The client does not know them until its next update.
    /// </summary>
    private void Offer(params string[] missions) => ChangePlayer(player =>
    {
        player.Belongings.Missions.Missions.Clear();
        foreach (string id in missions)
            player.Belongings.Missions.Missions[id] = new TaskProgress();
    });

    private void Open()
    {
        // Lets outstanding updates arrive first, so that the page opens with the current tasks.
        WaitForServer();
        ScreenManager.Get().OpenScreen(ScreenType.Achievements);
        Idle();
    }

    /// <summary>Presses twice, like an impatient player.</summary>
    private void Press(string path)
    {
        // The button is looked up once, so the second press hits the same object even if the first
        // has already changed its row. Tests that use this helper thereby also check that a reward
        // is paid once.
        Button button = World.Find(PAGE + path)!.Get<Button>()!;
        Assert.True(button.Object.ActiveInTree, path);
        button.Press();
        button.Press();
        WaitForServer();
        Idle(3);
    }

    private void SitThroughCrate()
    {
        // The crate may still be on its way. Without this wait, the next one would end at once,
        // before the sequence has begun.
        RunUntil(static () => CargoManager.IsCargoSequenceActive);
        RunPastLevelUpsUntil(static () => !CargoManager.IsCargoSequenceActive);
        WaitForServer();
        Idle();
    }
}
