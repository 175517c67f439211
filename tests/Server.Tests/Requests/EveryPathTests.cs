/*
 * Plays through a list of requests as one player and compares the shape of the replies with a
 * stored list. Each line of REQUESTS is split into path, body and required members, sent, and its
 * reply handed to WireShape, whose lines are gathered in one set for the whole run. Replies that
 * fail or lack a member are reported first; then the set is compared in both directions with
 * Requests/EveryPath.txt. The lines depend on one another, because all of them act on the same
 * player and server.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>
/// A line is cut at each space: the first part is the path, the second the body, and the others are
/// members that the reply must have. A body therefore must not contain a space. The order counts as
/// well: /alliance/create stands before the requests that work on the player's own alliance, and
/// /alliance/leaveAlliance comes last. "ME" and RUN are replaced when the line is sent.
/// </summary>
public class EveryPathTests : ServerTest
{
    /// <summary>Every request that the client can send, with the fields that it needs in the response.</summary>
    private const string REQUESTS = """
        /user/keep_alive {"sessionID":"x","userID":"y"}
        /dev/getTime {} time
        /game_status/get_list {"os":"x"} game_status
        /user/updateCurrentFaction {"faction":0}
        /user/setUsername {"newName":"Ann"} name_accepted
        /user/updateRegion {"region":"eu"}
        /user/giveKey {"addKey":1000,"quantity":1,"removeAssociatedCurrencyModifiers":true} achievables
        /user/giveKeys {"keys":[0,100]} achievables
        /user/collect_levelup_reward {} cargo_item
        /social_link/get {"platform":"x","platform_id":"y"} userid
        /social_link/set {"platform":"x","platform_id":"y","userid":"a","password":"b"} userid
        /gifts/claimTutorialGift {"giftID":"x"} addedGift
        /user_base/complete_construction {"id":1,"instant_build":0} achievables cur
        /user_base/item_speedup {"id":1,"speedup_core_id":"x"} speedupAmount
        /user_base/move_building {"id":1,"x":0,"z":0,"json":{}}
        /user_base/collect_resource {"id":1} cur
        /user_base/purchase_base_area {"baseAreaLevel":1} areaUnlock achievables
        /user_base/process_stolen_resource {} cur activityLog totalTrophies resourceBuildings resourceBoat
        /user_base/collect_resource_boat {} cur
        /user_base/get_user_stats {"userid":"ME","faction":0} stats last_squad_units user_info
        /unit/lvl_up {"coreid":"Troop_Deckhand","instantBuild":0} unit
        /unit/rank_up {"coreid":"Troop_Deckhand"} unit items
        /unit/start_heal {"units":[{"coreid":"Troop_Deckhand"}],"instantBuild":0,"instant_heal":0} cur
        /unit/complete_heal {"units":[],"instantBuild":0,"instant_heal":1} cur
        /unit/recharge {"units":[{"coreid":"Sp_Gen_Flare","charges":1}]} cur
        /invasion/load {} unlockedAreas trophies activityLog
        /invasion/get_new_opponent_cost {"radar_level":1} new_opponent_cost
        /invasion/get_new_opponent {"node":"x","radar_level":1} cur addedNodes
        /invasion/unlock_area {"areaID":1,"instantBuild":0} cur trophies achievables
        /pvp/startPVP {"userID":"x"} pvpID
        /pvp/finishPVP {"result":0,"pvpID":0,"node":"x"} rewards cur totalTrophies
        /invasion/pve_done {"result":0,"node":"x"} rewards cur totalTrophies
        /invasion/campaign_battle_done {"result":0,"ID":"Camp_1","addKey":1} rewards cur totalTrophies
        /invasion/get_battle_cargo {} battle_cargo
        /invasion/battle_cargo_reset {} battle_cargo cur
        /replay/download {"replay_id":"1","attacker_userid":"x"} replay_version
        /store/get_list {"dev_current_ts":0} storeitems_available
        /store/purchase_item {"id":"Once"} cur cargo_item
        /store/start_unlock {"crateIndex":0} cargos
        /store/open_cargo {"crateIndex":4} cargos cargo_item
        /alliance_store/getStoreData {} items
        /alliance_store/buyItem {"store_item":"x"} cur store_item
        /buyout/get_list {} gacha_list
        /buyout/open {"gachaid":"x","qty":1} buyout_item
        /buyout/claim_final {"gachaid":"x"} buyout_item
        /buyout/reset {"gachaid":"x"} gachaid
        /ads/get_list {} ads
        /ads/collect_reward {"ad_id":"x"} cur
        /achievement/get_list {} achievements tips
        /mission/get_list {} missions mission_monthly
        /achievement/collect_reward {"achievementid":"x"} achievables
        /mission/collect_reward {"missionid":"x"} achievables
        /mission/collect_reward_monthly {"tierno":1} achievables
        /login_reward/get_list {} login_rewards
        /login_reward/collect_reward {"calendarid":"Weekly"} cargo_item
        /mail/getMails {} mail_user mail_global
        /mail/consume {"id":1,"messageType":"mail_user"} units cargo_item
        /news/get {"lang_tag":"en"} featureNews news
        /event/getProgression {} eventProgress
        /event/claimProgressionReward {"eventInstanceID":"x","progressionComponentID":"y","rewardID":"z"}
        /event/getSurvivalState {} survivalState
        /leaderboard/getUserTrophyLeaderboard {"startIndex":0} trophyLeaderboard
        /leaderboard/getUserTrophyLeaderboardByPvpTier {"startIndex":0} trophyLeaderboard
        /leaderboard/getUserTrophyLeaderboardByRegion {"startIndex":0} trophyLeaderboard
        /leaderboard/getAllianceTrophyLeaderboard {"startIndex":0} trophyLeaderboard
        /leaderboard/getAllEventLeaderboards {"eventInstanceID":"x"} soloLeaderboards allianceLeaderboards
        /leaderboard/getEventLeaderboard {"startIndex":0,"leaderboardID":"x"} eventLeaderboard localUserEntry
        /leaderboard/claimEventReward {"leaderboardID":"x"}
        /alliance/create {"name":"Soup","visibility":0,"language":1,"faction":0,"pvpTier":0,"banner":1,"description":""} id achievables
        /alliance/joinPublicAlliance {"allianceid":1} info achievables
        /alliance/getAllianceInfo {"allianceid":1} allianceFound allianceInfo memberInfo
        /alliance/updateInfo {"newname":"","description":"","banner":1,"visibility":0,"pvpTier":0,"faction":0} cost allianceInfo
        /alliance/search {"pvpTier":0,"language":1} list
        /alliance/advancedSearch {"name":"","id":0,"language":1,"minRank":0,"minMembers":0,"maxMembers":50} list
        /alliance/joinRequest {"allianceid":1}
        /alliance/replyToRequest {"userid":"x","accept":1,"logID":1}
        /alliance/kickUser {"userid":"x"}
        /alliance/adjustRank {"userid":"x","newRank":11000}
        /alliance/getLog {} logs donations
        /alliance/getDonations {} donations
        /alliance/startDonation {"coreid":"x"}
        /alliance/donate {"donationid":1} donationid full
        /dev/playerInfo {"pid":"ME"} playerInfo
        /dev/addPVPNode {"faction":0,"node":"PVP_Z1_A2_N1","oppID":"ME"}
        /dev/setBuildingProductionPercent {"buildingID":1,"percent":0.5}
        /dev/giveUnit {"id":"Troop_Deckhand01","amount":5}
        /dev/addUnitsByLevel {"units":[{"coreid":"Troop_Deckhand","amount":5,"level":2}]} units
        /dev/resetAllianceDonations {}
        /dev/rankup_all_unit {} units
        /dev/empty_battle_cargo {}
        /dev_event/addProgressToUser {"eventInstanceID":"RUN","progressionComponentID":"Builders","progressToAdd":5}
        /dev_event/resetRewardStateForUser {"eventInstanceID":"RUN"}
        /dev_event/resetPurchaseStateForUser {"eventInstanceID":"RUN"}
        /dev_event/resetSurvivalEventState {"eventInstanceID":"RUN","survivalComponentID":"Raft"}
        /alliance/leaveAlliance {}
        """;

    [Fact]
    public async Task Every_request_gets_a_reply_that_lets_the_game_go_on()
    {
        ScriptedPlayer player = NewPlayer();
        // The login is not in the list, so its reply opens the set under its own path.
        var members = new SortedSet<string>(WireShape.Of(Routes.USER_CREATE_AND_LOGIN, await player.Login()));
        // The id of a run is made by the server, so it has to be read before the lines with RUN
        // can be sent.
        string run = (await player.Send("/event/getProgression")).GetProperty("eventProgress")[0].GetProperty("eventInstanceID").GetString()!;
        // Failures are collected rather than asserted one by one, so that a single run names all
        // of them.
        var missing = new List<string>();
        foreach (string[] request in REQUESTS.Split('\n').Select(line => line.Split(' ')))
        {
            // Try hands back a refusal instead of ending the test. "ME" is replaced together with
            // its quotes, so only a whole value becomes the player's id, whereas RUN is replaced
            // wherever it occurs.
            JsonElement reply = await player.Try(
                request[0], JsonSerializer.Deserialize<JsonElement>(request[1].Replace("\"ME\"", $"\"{player.UserId}\"").Replace("RUN", run)));
            // Even requests with made-up ids such as "x" must succeed here. The test for members
            // asks only whether the key exists; a member that is null passes it, but shows in the
            // set with the kind null and is caught by the comparison below.
            members.UnionWith(WireShape.Of(request[0], reply));
            if (!reply.GetProperty("success").GetBoolean() || request.Skip(2).Any(member => !reply.TryGetProperty(member, out _)))
                missing.Add($"{request[0]}: {reply}");
        }

        Assert.Empty(missing);
        // Games of earlier versions must still understand the server, so no key may go, change its type or become null.
        string[] known = File.ReadAllLines("Requests/EveryPath.txt");
        // A changed type appears in both lists. If ads turned from an array to null,
        // "/ads/get_list.ads array" would be lost and "/ads/get_list.ads null" added. An array
        // that happens to be empty in this run also loses its lines with [], so the requests must
        // leave enough state behind to fill the known ones.
        string[] lost = [.. known.Except(members)], added = [.. members.Except(known)];
        // Checked before the additions, so that a changed type is reported as a break for earlier
        // games and not as a new field to be entered in the file.
        Assert.True(lost.Length == 0, $"Earlier versions of the game need these fields as they were:\n{string.Join('\n', lost)}");
        Assert.True(added.Length == 0, $"Add the new fields to tests/Server.Tests/Requests/EveryPath.txt:\n{string.Join('\n', added)}");
    }
}
