/*
 * Sends the world map's requests and spreads the replies over the map, the HUD, the activity log
 * and the wallet. Each request names a route and a handler, which receives the typed reply.
 * Handlers that get map nodes pass them through AddNodes, which leaves a map alone that isn't set
 * up. Loading the state also triggers the request for the price of a new opponent.
 */
namespace Ironvale.Game;

/// <summary>Requests for the world map.</summary>
public sealed partial class ServerInterface
{
    public static void LoadInvasionState() => Send<InvasionLoadResponse>(Routes.INVASION_LOAD, null, OnLoadInvasionState);

    public static void GetNewOpponentCost() => Send<NewOpponentCostResponse>(
        Routes.INVASION_GET_NEW_OPPONENT_COST, BuildJson(new GetNewOpponentCostRequest { radar_level = RadarLevel }), static reply =>
        {
            WorldMapManager.Get()?.SetNewOpponentCost(reply.new_opponent_cost);
            return true;
        });

    public static void NewOpponent(string node, bool usePremiumCurrency) => Send<NewOpponentResponse>(
        Routes.INVASION_GET_NEW_OPPONENT,
        BuildJson(new NewOpponentRequest { node = node, radar_level = RadarLevel, instantBuild = usePremiumCurrency }),
        OnNewOpponent);

    public static void UnlockMapArea(int areaID, bool usePremiumCurrency) => Send<UnlockMapAreaResponse>(
        Routes.INVASION_UNLOCK_AREA, BuildJson(new UnlockMapAreaRequest { areaID = areaID, instantBuild = usePremiumCurrency }), OnUnlockMapArea);

    private static int RadarLevel => WorldMapManager.Get()?.GetRadarLevel() ?? 0;

    private static bool OnLoadInvasionState(InvasionLoadResponse reply)
    {
        WorldMapManager.Get()?.ServerResponse(reply);
        ActivityLogScreen.Get()?.Init(reply);
        WorldMapHUDManager.Get()?.HandleInvasionState(reply);
        // Comes after the map manager has received the state, because building this request reads
        // RadarLevel from that manager.
        GetNewOpponentCost();
        return true;
    }

    private static bool OnNewOpponent(NewOpponentResponse reply)
    {
        SetCurrencies(CurrencySource.new_opponent_response, reply.cur);
        WorldMapManager.Get()?.SetNewOpponentCost(reply.new_opponent_cost);
        // Null and an empty array both count as failure. The currencies and the cost above are
        // applied by then and stay so.
        if (reply.addedNodes is not { Length: > 0 })
        {
            Log.Error("[ServerInterface] OnNewOpponent - No new node was given to replace the opponent data!");
            return false;
        }

        // Has to precede ShowNewOpponent, which selects the area of the node, and selection
        // depends on the item placed here.
        AddNodes(reply.addedNodes);
        WorldMapManager.Get()?.ShowNewOpponent(reply.addedNodes[0].node);
        return true;
    }

    private static bool OnUnlockMapArea(UnlockMapAreaResponse reply)
    {
        SetCurrencies(CurrencySource.unlock_map_area, reply.cur);
        AddNodes(reply.addedNodes ?? []);
        PlayerWallet wallet = PlayerWallet.Get()!;
        // The array is indexed by faction, so the reply must hold an entry for the player's own.
        wallet.SetTrophies(reply.trophies![FactionToInt(wallet.GetPlayerFaction())]);
        BraskAnalyticsManager.Instance?.WorldMapNodeUnlockedAnalytics(reply.oilCost);
        return UpdateAchievables(reply.achievables);
    }

    /// <summary>A map that is still loading gets them with its own state.</summary>
    private static void AddNodes(MapNode[] nodes)
    {
        if (WorldMapManager.Get() is { } map && map.IsMapSetup())
            Array.ForEach(nodes, map.AddNodeFromServer);
    }
}
