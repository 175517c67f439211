using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Requests for the world map, raids on the player's base, the credit boat and other players' statistics.</summary>
public sealed partial class ServerInterface
{
    public static void GetAttackResults(Func<AttackResultsResponse, bool> processAttacks) =>
        Send(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE, null, processAttacks);

    public static void CompleteCreditCollection(Func<CreditCollectionsResponse, bool> processCollectCredits) =>
        Send(Routes.USER_BASE_COLLECT_RESOURCE_BOAT, null, processCollectCredits);

    public static void LoadInvasionState() => Send<InvasionLoadResponse>(Routes.INVASION_LOAD, null, OnLoadInvasionState);

    public static void GetNewOpponentCost() => Send<NewOpponentCostResponse>(
        Routes.INVASION_GET_NEW_OPPONENT_COST, Body(("radar_level", RadarLevel)), static reply =>
        {
            WorldMapManager.Get()?.SetNewOpponentCost(reply.new_opponent_cost);
            return true;
        });

    public static void NewOpponent(string node, bool usePremiumCurrency) => Send<NewOpponentResponse>(
        Routes.INVASION_GET_NEW_OPPONENT,
        usePremiumCurrency
            ? Body(("node", node), ("radar_level", RadarLevel), ("instantBuild", 1))
            : Body(("node", node), ("radar_level", RadarLevel)),
        OnNewOpponent);

    public static void UnlockMapArea(int areaID, bool usePremiumCurrency) => Send<UnlockMapAreaResponse>(
        Routes.INVASION_UNLOCK_AREA, Body(("areaID", areaID), ("instantBuild", Flag(usePremiumCurrency))), OnUnlockMapArea);

    public static void RequestStats(string userID, int faction, Func<PlayerStatRequestResponse, bool> callback) =>
        Send(Routes.USER_BASE_GET_USER_STATS, Body(("userid", userID), ("faction", faction)), callback);

    private static int RadarLevel => WorldMapManager.Get()?.GetRadarLevel() ?? 0;

    private static bool OnLoadInvasionState(InvasionLoadResponse reply)
    {
        WorldMapManager.Get()?.ServerResponse(reply);
        ActivityLogScreen.Get()?.Init(reply);
        WorldMapHUDManager.Get()?.HandleInvasionState(reply);
        GetNewOpponentCost();
        return true;
    }

    private static bool OnNewOpponent(NewOpponentResponse reply)
    {
        SetCurrencies(CurrencySource.new_opponent_response, reply.cur);
        WorldMapManager.Get()?.SetNewOpponentCost(reply.new_opponent_cost);
        if (reply.addedNodes is not { Length: > 0 })
        {
            Log.Error("[ServerInterface] OnNewOpponent - No new node was given to replace the opponent data!");
            return false;
        }

        AddNodes(reply.addedNodes);
        WorldMapManager.Get()?.ShowNewOpponent(reply.addedNodes[0].node);
        return true;
    }

    private static bool OnUnlockMapArea(UnlockMapAreaResponse reply)
    {
        SetCurrencies(CurrencySource.unlock_map_area, reply.cur);
        AddNodes(reply.addedNodes ?? []);
        PlayerWallet wallet = PlayerWallet.Get()!;
        wallet.SetTrophies(reply.trophies![FactionToInt(wallet.GetPlayerFaction())]);
        BraskAnalyticsManager.Instance?.WorldMapNodeUnlockedAnalytics(reply.oilCost);
        return UpdateAchievables(reply.achievables);
    }

    private static void AddNodes(MapNode[] nodes)
    {
        foreach (MapNode node in nodes)
            WorldMapManager.Get()?.AddNodeFromServer(node);
    }

    public class InvasionLoadResponse : BaseServerResponse
    {
        public MapNode[]? addedNodes;
        public MapNode[]? existingNodes;
        public Dictionary<string, int>? unlockedAreas;
        public int radarLevel;
        public int[]? trophies;
        public long serverTime;
        public ActivityLogItem[]? activityLog;
    }

    public class MapNode
    {
        public string node = "";
        public string oppType = "";
        public string oppID = "";
        public PvpOppInfo? oppData;
        public int elapsedTime;
        public int trophyChangeWin;
        public int trophyChangeLoss;
    }

    /// <summary>Another player as an opponent, including their base.</summary>
    public class PvpOppInfo
    {
        public string userid = "";
        public int[]? trophies;
        public int[]? baseArea;
        public int level;
        public int pvpTier;
        public long[]? currency;
        public string name = "";
        public int currentFaction;
        public string? json;
        public Dictionary<string, PlayerData.BuildingUpdate>? buildings;
        public Dictionary<string, PlayerData.CardUpdate>? units;
    }

    public class ActivityLogItem
    {
        public string id = "";
        public string logType = "";
        public string? data1;
        public string? data2;
        public string? data3;
        public string? data4;
        public int elapsedTime;
        public int replay_id;

        /// <summary>0 if the id is not a number.</summary>
        public int GetID() => int.TryParse(id, System.Globalization.CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    public class AttackResultsResponse : BaseServerResponse
    {
        public ResourceBuilding[]? resourceBuildings;
        public long[]? cur;
        public ActivityLogItem[]? activityLog;
        public int[]? totalTrophies;
        public ResourceBoat? resourceBoat;
    }

    public class ResourceBuilding
    {
        public int id;
        public int startTimeResource;
        public int uncollectedResource;
    }

    public class ResourceBoat
    {
        public long startTime;
        public int nodeCount;
        public long amount;
    }

    public class CreditCollectionsResponse : BaseServerResponse
    {
        public long[]? cur;
        public ResourceBoat? resourceBoat;
    }

    public class PlayerStatRequestResponse : BaseServerResponse
    {
        public bool found = true;
        public ServerStats? stats;
        public string[]? last_squad_units;
        public UserData? user_info;
    }

    public class ServerStats
    {
        public int wins;
        public int three_stars_wins;
        public int successful_defenses;
        public string? most_used_coreid;
        public int unlocked_units;
        public int total_donations;
        public int controlled_bases;
        public int highest_trophies;
    }

    public class UserData
    {
        public string? alliance_name;

        [JsonConverter(typeof(PlayerNameConverter))]
        public string? name;
        public int trophies;
        public int exp;
        public int alliance_id = -1;
    }

    public class NewOpponentCostResponse : BaseServerResponse
    {
        public int new_opponent_cost;
    }

    public class NewOpponentResponse : NewOpponentCostResponse
    {
        public MapNode[]? addedNodes;
        public long[]? cur;
    }

    public class UnlockMapAreaResponse : BaseServerResponse
    {
        public MapNode[]? addedNodes;
        public int areaID;
        public int[]? trophies;
        public long[]? cur;
        public int oilCost;
        public GetAchievableListResponse? achievables;
    }
}
