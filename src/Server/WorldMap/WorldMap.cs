/*
 * Answers the client's world map requests by changing the state of the played base (invasions,
 * bought areas, boat, battle cargo) and the player's wallet, then describing the result. Territory
 * chooses the enemies and keeps the boat's rate. The paid actions test whether the purchase makes
 * sense before they call Payment.Take, and change the map or cargo only if it succeeds. Replies
 * are built last, so a refused purchase simply returns the unchanged state.
 */
namespace Ironvale.Server;

/// <summary>Handles the world map: loading it, unlocking areas and replacing opponents.</summary>
internal sealed class WorldMap(DesignTables tables, ServerSettings settings, Territory territory, TaskBook tasks)
{
    [Handles(Routes.INVASION_LOAD)]
    public InvasionLoadResponse Load(Request request)
    {
        Player player = request.Player;
        // Runs before the invasions are split below, so that enemies spawned by this very request
        // are already among the added nodes.
        territory.Invade(request.Data, player, request.Now);
        // Must be a finished array: a lazy query would run again after the loop has set Known, and
        // find nothing new to report. An enemy from Territory.Replace is already Known and
        // therefore counts as existing.
        KeyValuePair<string, Invasion>[] added = [.. player.Played.Invasions.Where(invasion => !invasion.Value.Known)];
        MapNode[] existing = [.. player.Played.Invasions.Except(added).Select(invasion => Describe(player, invasion.Key, invasion.Value, request.Now))];
        foreach ((_, Invasion invasion) in added)
            invasion.Known = true;
        // GetHeld adds the areas that the radar opens for free but leaves out nodes outside the
        // PvP region, so the bought areas are merged in. Union also drops duplicates, on which
        // ToDictionary would throw.
        IEnumerable<int> areas = player.Played.Areas.Union(territory.GetHeld(player, request.Now).Select(node => node.m_AreaID));
        return new InvasionLoadResponse
        {
            addedNodes = [.. added.Select(invasion => Describe(player, invasion.Key, invasion.Value, request.Now))],
            existingNodes = existing,
            unlockedAreas = areas.ToDictionary(area => area.ToString()),
            radarLevel = new Home(tables, player.Played).GetRadarLevel(request.Now),
            trophies = Records.Trophies(player),
            serverTime = request.Now,
            activityLog = BattleLog.List(request.Data, player, request.Now),
        };
    }

    /// <summary>An area that cannot be bought returns a price of 0; the client's map is corrected on its next load.</summary>
    [Handles(Routes.INVASION_UNLOCK_AREA)]
    public UnlockMapAreaResponse Unlock(Request request, UnlockMapAreaRequest body)
    {
        Player player = request.Player;
        int id = body.areaID;
        // Several nodes can share an area; the first one found supplies the price and the
        // conditions.
        MapNodeData? area = tables.MapNodes.GetValues().Find(node => node.m_AreaID == id);
        // Payment stands last because it takes the money: an unknown, locked or already owned area
        // ends the chain before anything is charged.
        bool bought = area != null && area.CanBeBought(new Home(tables, player.Played).GetRadarLevel(request.Now))
            && !player.Played.Areas.Contains(id)
            && Payment.Take(tables, player, area.ToString(), body.instantBuild, (CurrencyType.Metal, area.m_AreaUnlockCost));
        if (bought)
        {
            player.Played.Areas.Add(id);
            // Needs the new area in place, because it counts the held areas. If the count rises
            // from 3 to 4, the load so far is fixed at the rate for 3 and the boat continues at
            // the rate for 4.
            territory.UpdateBoat(player, request.Now);
            tasks.Note(request, AchievableType.MapNodeUnlock, NameId.Of(area!.m_ID));
        }

        return new UnlockMapAreaResponse
        {
            cur = player.Wallet.Amounts,
            trophies = Records.Trophies(player),
            achievables = tasks.Describe(request),
            addedNodes = [],
            areaID = id,
            oilCost = bought ? area!.m_AreaUnlockCost : 0,
        };
    }

    /// <summary>
    /// Only quotes a price for the level the client names; SendOther works out the charge itself.
    /// </summary>
    [Handles(Routes.INVASION_GET_NEW_OPPONENT_COST)]
    public NewOpponentCostResponse GetPrice(Request request, GetNewOpponentCostRequest body) =>
        new() { new_opponent_cost = GetPrice(body.radar_level) };

    /// <summary>A player who cannot pay keeps the current opponent.</summary>
    [Handles(Routes.INVASION_GET_NEW_OPPONENT)]
    public NewOpponentResponse SendOther(Request request, NewOpponentRequest body)
    {
        Player player = request.Player;
        string node = body.node;

        // The radar may have been finished since the map was loaded, which showed the price of the level before.
        int radar = new Home(tables, player.Played).GetRadarLevel(request.Now);
        // The client's level counts only within one step of the real one: with radar 4, a claimed
        // 1 is priced as 3 and a claimed 9 as 4.
        int price = GetPrice(Math.Clamp(body.radar_level, radar - 1, radar));
        // The node is checked first, so that an empty one costs nothing and Replace, which looks
        // it up by key, does not throw.
        if (player.Played.Invasions.ContainsKey(node)
            && Payment.Take(tables, player, "other enemy", body.instantBuild, (CurrencyType.Unit, price)))
            territory.Replace(request.Data, player, node, request.Now);
        return new NewOpponentResponse
        {
            cur = player.Wallet.Amounts,
            addedNodes = player.Played.Invasions.TryGetValue(node, out Invasion? invasion) ? [Describe(player, node, invasion, request.Now)] : [],
            new_opponent_cost = price,
        };
    }

    [Handles(Routes.INVASION_GET_BATTLE_CARGO)]
    public BattleCargoRefreshResponse GetCargo(Request request)
    {
        request.Player.Played.Cargo.Refresh(tables, request.Now);
        return new BattleCargoRefreshResponse { BattleCargoState = Records.Of(request.Player.Played.Cargo) };
    }

    [Handles(Routes.INVASION_BATTLE_CARGO_RESET)]
    public BattleCargoPurchaseResponse FillCargo(Request request)
    {
        Player player = request.Player;
        CargoCharges cargo = player.Played.Cargo;
        // Comes before the charges are read, so that the comparison and the price below rest on
        // the state at this moment. Full cargo is never charged.
        cargo.Refresh(tables, request.Now);
        int most = tables.Globals.GetInt("BattleCargo_MaxCharges");

        // As for crates, the whole seconds of this clock must not make it dearer than the game has shown.
        if (cargo.Left < most
            && Payment.Take(tables, player, "battle cargo", false, (CurrencyType.HardCurrency, cargo.GetResetPrice(tables, request.Now + 1))))
        {
            cargo.Left = most;
            // A refill also starts a new period, counted from now.
            cargo.PeriodStart = request.Now;
        }
        return new BattleCargoPurchaseResponse { BattleCargoInfo = Records.Of(cargo), Currencies = player.Wallet.Amounts };
    }

    /// <summary>
    /// The settings list one price per radar level from 1, and levels beyond the list use its last
    /// price: with three entries, level 0 gets the first, level 2 the second and level 7 the third.
    /// The list must not be empty, or Clamp throws.
    /// </summary>
    private int GetPrice(int radarLevel) => settings.OtherEnemyCredits[Math.Clamp(radarLevel, 1, settings.OtherEnemyCredits.Length) - 1];

    /// <summary>
    /// An invasion with an Opponent is described as a player, otherwise by its MapId. Trophy
    /// changes against a player are worked out from the current trophies, so they can differ
    /// between two loads of the same enemy.
    /// </summary>
    private MapNode Describe(Player player, string node, Invasion invasion, long now)
    {
        if (invasion.Opponent is { } opponent)
        {
            int own = player.Played.Trophies;
            return new MapNode
            {
                node = node,
                oppType = "pvp",
                oppID = opponent.UserId,
                elapsedTime = (int)(now - invasion.Since),
                trophyChangeWin = Trophies.GetWin(own, opponent.Trophies),
                trophyChangeLoss = Trophies.GetLoss(own, opponent.Trophies),
                oppData = opponent.Record,
            };
        }

        // A map missing from the tables still yields a node, with no trophies at stake.
        PveMapData? map = tables.PveMaps.Get(invasion.MapId);
        return new MapNode
        {
            node = node,
            oppType = "pve",
            oppID = invasion.MapId,
            elapsedTime = (int)(now - invasion.Since),
            trophyChangeWin = map?.m_VictoryVPAward ?? 0,
            trophyChangeLoss = map?.m_DefeatVPLoss ?? 0,
        };
    }
}
