/*
 * Drives one long session in which the game's client sends its requests one at a time, and checks
 * which of them cost the player the login. The test picks a unit, a spell and a building after
 * logging in and passes groups of requests to Ask, which lets the client fall silent before it
 * sends the next. When a request leaves the client inactive, Ask notes it in m_Lost with the
 * errors logged meanwhile and logs in again, so one failure does not hide later ones. Order
 * matters: an alliance is founded before it is queried.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Every request in the catalogue, sent by the real client with the real design data.</summary>
public sealed class CatalogueTests : WholeGameTest
{
    private const string NODE = "PVP_Z1_A8_N1";

    private readonly List<string> m_Lost = [];

    [Fact]
    public void Game_and_server_understand_each_other()
    {
        // Battles end on the rewards screen, which needs the game's types and sprites.
        GameWorld.Register();
        Skin.Load();
        Skin.Use(Faction.Brask);
        LogIn();
        // LogIn must have returned before these are read, since the null-forgiving operators and
        // First expect a filled wallet, base and roster.
        ServerInterface server = ServerInterface.Get()!;
        PlayerWallet wallet = PlayerWallet.Get()!;
        string me = wallet.GetUserID();
        RosterUnit unit = wallet.GetCurrentRosterUnits().First();
        RosterSpell spell = wallet.GetCurrentRosterSpells().First();
        PlayerBuilding headquarters = PlayerData.GetPlayerBaseData().GetBuildingByName("BBuild_HQ")!;
        // Filled by the reply to the events request below. The lambdas capture the variables and
        // not their values, so the later requests send whatever that reply has put here.
        string run = "", track = "", board = "";

        Ask("keys", static () => ServerInterface.GiveKeys([110, 1000]));
        Ask("key", static () => ServerInterface.GiveKey(1001));
        Ask("tasks", ServerInterface.GetMissionList, ServerInterface.GetAchievementList, ServerInterface.GetTipList);
        Ask("claims", static () => ServerInterface.ClaimMission(DBManager.Tables.Missions.GetValues()[0].ID),
            static () => ServerInterface.ClaimMegaMission(1),
            static () => ServerInterface.ClaimAchievement(DBManager.Tables.Achievements.GetValues()[0].ID),
            static () => ServerInterface.ClaimTipReward(DBManager.Tables.Tips.GetValues()[0].ID));
        // The lambdas over the reply return a bool worked out from its contents, such as
        // name_accepted, so they look at what the game read and not merely at the arrival.
        Ask("profile", static () => ServerInterface.ChangeName("Captain Rook", static reply => reply.name_accepted),
            ServerInterface.ClaimLevelup, ServerInterface.GetLoginRewardList, static () => ServerInterface.ClaimLoginReward(CalendarType.Weekly, false),
            static () => ServerInterface.UpdateRegion("EU"),
            () => ServerInterface.RequestStats(me, 0, static reply => reply is { found: true, stats: not null }));
        Ask("links", () => ServerInterface.SetSavedSocialLinkForBrask("GP", "somebody", me, AccountsManager.GetBraskPlayerPassword()),
            static () => ServerInterface.GetSavedSocialLinkForBrask("GP", "nobody", static _ => true));
        Ask("status", static () => ServerInterface.GetGameStatus(null), static () => ServerInterface.TryClaimTutorialGift("none", null));

        Ask("base", () => server.ReportBuildingMove(headquarters), () => server.CollectResources(headquarters), () => server.VerifyCompletion(headquarters),
            () => server.SpeedUpBuilding(headquarters, DBManager.Tables.Items.GetValues()[0], 0),
            static () => ServerInterface.GetAttackResults(static reply => reply is { cur: not null, resourceBoat: not null, activityLog: not null }),
            static () => ServerInterface.CompleteCreditCollection(static reply => reply is { cur: not null, resourceBoat: not null }));
        Ask("land", () => server.VerifyAreaUnlock(DBManager.Tables.BuildingUnlocks.GetAtStage(1, wallet.GetPlayerFaction())!, topUp: false));
        Ask("cards", () => ServerInterface.CardLevelUp(unit, false, unit.GetCount(), 0, 0), () => ServerInterface.StartHeal(unit, 0),
            () => ServerInterface.CompleteHeal(unit, 0), () => ServerInterface.UpdateCharges(spell),
            () => ServerInterface.TryRankup(unit.GetSquadData().m_Name));
        // The second switch brings the player back to Brask, the side chosen with Skin.Use above,
        // before the map and battle requests follow.
        Ask("sides", static () => ServerInterface.SwitchCurrentFaction(Faction.Skarn), static () => ServerInterface.SwitchCurrentFaction(Faction.Brask));

        Ask("map", ServerInterface.LoadInvasionState, static () => ServerInterface.UnlockMapArea(8, false));
        Ask("cargo", static () => ServerInterface.GetBattleCargoState(null), static () => ServerInterface.PurchaseBattleCargoReset(null));
        Ask("own base as enemy", ServerInterface.SelfPVP, ServerInterface.LoadInvasionState, static () => ServerInterface.NewOpponent(NODE, true),
            ServerInterface.SelfPVP);
        Ask("raid", server.StartPvp, static () => ServerInterface.FinishPvp(new PvpResults { pvpID = 0, node = NODE, result = 1, OilPct_stored = 0.5f }));
        // Select(Win) turns up to eight of Skarn's campaign maps into one request apiece. A lost
        // camp is reported by its position, so "camps 2" is the third map that passed the filter.
        Ask("camps", [.. DBManager.Tables.PveMaps.GetValues()
            .Where(static map => map is { m_Type: PveMapType.Campaign, m_Faction: Faction.Skarn }).Take(8).Select(Win)]);
        Ask("founding", () => server.CreateAlliance(new() { name = "The Galley", language = 1, description = "Soup first" }));
        // Ask has waited for the founding to be answered, so the wallet now holds the new
        // alliance's id. Zero means no alliance, and the requests about members would have nothing
        // to work on.
        int alliance = wallet.GetPlayerAlliance();
        Assert.True(alliance > 0, "Not enough Diamonds");
        Ask("invasion", static () => ServerInterface.FinishPve(new PveResult { node = NODE }));
        Ask("replay", static () => ServerInterface.TryGetReplayURL("1", "nobody"));

        // GetFreeCrate is called inside the lambdas, when their turn comes, and so sees the wallet
        // as the requests before have left it.
        Ask("store", static () => ServerInterface.GetStoreItemList(ServerTime.UtcNow, null), ServerInterface.GetAllianceStoreData,
            static () => ServerInterface.PurchaseStoreItem(DBManager.Tables.Store.GetValues().First(static row => row.m_CostResourcePremium > 0)),
            () => ServerInterface.CargoStartUnlock(wallet.GetFreeCrate(true)!), () => ServerInterface.OpenTimedCargo(wallet.GetFreeCrate(false)!));
        Ask("boxes", ServerInterface.GetBuyoutGachaList, static () => ServerInterface.TryBuyoutOpen("Locker_B1", 1),
            static () => ServerInterface.TryClaimFinalItem("Locker_B1"), static () => ServerInterface.TryGachaReset("Locker_B1"));
        Ask("ads", ServerInterface.GetAdViewsList, static () => ServerInterface.CollectAdRewards(DBManager.Tables.Ads.GetValues()[0].GetID(), null));
        Ask("post", ServerInterface.GetMailAfterLogin, static () => ServerInterface.GetNewsAfterLogin("de"),
            static () => ServerInterface.SendConsumeMail(1, "mail_user"));

        Ask("events", () => ServerInterface.GetEventProgress(progress => (run, track, board) = Describe(progress)),
            static () => ServerInterface.GetSurvivalEventUserState(null, null));
        Ask("event rewards", () => ServerInterface.ClaimEventProgressionReward(run, track, "none", static _ => true),
            () => ServerInterface.ClaimEventLeaderboardReward(board, static _ => true),
            () => ServerInterface.GetAllEventLeaderboards(run, static reply => reply is { soloLeaderboards: not null, allianceLeaderboards: not null }),
            () => ServerInterface.GetUserEventLeaderboard(0, board, null), () => ServerInterface.GetAllianceEventLeaderboard(0, board, null));
        Ask("trophies", static () => ServerInterface.GetUserTrophyLeaderboard(0, null),
            static () => ServerInterface.GetUserTrophyLeaderboardForPvpTier(0, null),
            static () => ServerInterface.GetUserTrophyLeaderboardForRegion(0, null), static () => ServerInterface.GetAllianceTrophyLeaderboard(0, null));

        Ask("alliance", () => server.GetAllianceInfo(alliance), ServerInterface.GetAllianceLogs, ServerInterface.GetDonationLogs,
            () => server.SearchAlliance(0, 0),
            static () => ServerInterface.AdvancedSearchAlliance("", 0, 0, 0, 0, 50, null),
            () => ServerInterface.GetPlayerAllianceInfo(alliance, static reply => reply.allianceFound),
            static () => ServerInterface.AllianceUpdate(new() { description = "Soup second", banner = 4 }, newName: ""),
            () => ServerInterface.StartDonationRequest(unit.GetID()),
            () => ServerInterface.Donate(new CardDonation(1, "nobody", unit, 1, 10)), () => server.KickPlayer("nobody"),
            () => server.AdjustRank("nobody", 11000),
            static () => ServerInterface.ReplyToJoinRequest(1, "nobody", true), static () => ServerInterface.JoinPrivateAlliance(77));
        // Leaving comes after the other alliance requests, because the group before acts as a
        // member of the founded alliance.
        Ask("alliance again", () => server.LeaveAlliance(null));

        Ask("developers", () => ServerInterface.GetPlayerInfoByID(me, static reply => reply.playerInfo != null),
            () => ServerInterface.GiveUnit(unit.GetID(), 5),
            ServerInterface.GiveAllUnits, ServerInterface.GiveAllItems, static () => ServerInterface.GetUnitsForHQLevel(5, 20),
            ServerInterface.ResetAllianceDonations,
            ServerInterface.DevEmptyBattleCargo, ServerInterface.TryAllRankup);
        Ask("developers' events", () => ServerInterface.AddProgressToEvent(run, track, 5), () => ServerInterface.ResetRewardStateForEvent(run),
            () => ServerInterface.ResetPurchaseStateForEvent(run));

        // This is checked before the provoked failure, so that the Single below counts that one
        // alone. The failure on demand shows that Ask notices a lost login; an Ask that detected
        // nothing would otherwise pass.
        Assert.Empty(m_Lost);
        Ask("failure on demand", ServerInterface.FakeNetworkError);
        Assert.Single(m_Lost);
    }

    private static Action Win(PveMapData camp) =>
        () => ServerInterface.FinishCampaign(new CampaignResult { ID = camp.m_ID, result = 3, hqDestroyed = true });

    /// <summary>
    /// Takes the first event and the first key of its progression and of its leaderboard ranks.
    /// First throws when there is no key, so no made-up identifier gets through.
    /// </summary>
    private static (string Run, string Track, string Board) Describe(EventProgress[]? progress)
    {
        EventProgress run = progress![0];
        return (run.EventInstanceID, run.Progression.Keys.First(), run.LeaderboardRanks.Keys.First());
    }

    /// <summary>Sends the requests in order; one that forces a new login is recorded, and the player logs in again.</summary>
    private void Ask(string subject, params Action[] requests)
    {
        for (int i = 0; i < requests.Length; i++)
        {
            // Marks the end of the log before the request goes out. With 40 lines so far, Skip(40)
            // later leaves only those written since.
            int start = Lines.Count;
            requests[i]();
            int quiet = 0;
            // One idle moment is not enough, as a reply may set off a further request. The counter
            // returns to 0 whenever the client is busy, and the wait ends at the third idle check
            // in a row: busy, idle, idle, busy, idle, idle, idle counts 0, 1, 2, 0, 1, 2, 3.
            RunUntil(() => (quiet = GameClientRPC.Instance!.IsBusy ? 0 : quiet + 1) > 2);
            if (GameClientRPC.Instance!.IsActive)
                continue;
            IEnumerable<string> errors = Lines.Skip(start).Where(static line => line.Kind >= LogKind.Error).Select(static line => line.Text);
            // The index starts at 0 within the group, so the second claim would be noted as
            // "claims 1" followed by its errors.
            m_Lost.Add($"{subject} {i}: {string.Join(" | ", errors)}");
            // The client is made active before LogIn uses it; without both steps the remaining
            // requests would go out with no login.
            GameClientRPC.Instance.Activate();
            LogIn();
        }
    }
}
