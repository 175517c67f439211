namespace Ironvale.Server;

/// <summary>The world map areas that a faction holds, and the enemies that invade them.</summary>
internal sealed class Territory(DesignTables tables, ServerSettings settings, Matchmaker matchmaker)
{
    /// <summary>From how many of them the next one is chosen.</summary>
    private const int OFFERED_CHALLENGES = 3;

    /// <summary>One node for each area that earns Credits: those that were bought, and those that the radar unlocks for free.</summary>
    public MapNodeData[] GetHeld(Player player, long now) => GetHeld(tables, player.Played, now);

    public static MapNodeData[] GetHeld(DesignTables tables, Side side, long now)
    {
        int radar = new Home(tables, side).GetRadarLevel(now);
        return
        [
            .. tables.MapNodes.GetValues()
                .Where(node => node.m_RegionID == MapNodeData.REGION_PVP
                    && (side.Areas.Contains(node.m_AreaID)
                        || node is { m_AreaUnlockCost: 0, m_AreaUnlockDependency: 0 } && node.m_AreaRadarLvl <= radar))
                .DistinctBy(node => node.m_AreaID),
        ];
    }

    /// <summary>Spawns invasions: two immediately on new ground, then one from time to time.</summary>
    public void Invade(Transaction data, Player player, long now)
    {
        Side side = player.Played;
        var home = new Home(tables, side);
        int most = tables.MapTunables.GetInvasionMaxForLevel(home.GetRadarLevel(now));
        int due = side.LastInvasion == 0
            ? settings.FirstInvasions
            : (int)Math.Min(most, (now - side.LastInvasion) / Durations.MINUTE / settings.InvasionMinutes);
        MapNodeData[] free = [.. GetHeld(player, now).Where(node => !side.Invasions.ContainsKey(node.m_ID))];
        int room = Math.Min(free.Length, most - side.Invasions.Count);

        // The pause starts when there is room again; otherwise the next enemy would follow a victory at once.
        if (room <= 0 && side.LastInvasion > 0)
            side.LastInvasion = now;
        due = Math.Min(due, room);
        if (due <= 0)
            return;

        Dice.Shared.Shuffle(free);
        foreach (MapNodeData node in free[..due])
        {
            if (FindInvader(data, player, "", now) is { } invasion)
                side.Invasions.Add(node.m_ID, invasion);
        }

        side.LastInvasion = now;
        UpdateBoat(player, now);
    }

    /// <summary>Removes a beaten enemy from a node, so that its area earns Credits again.</summary>
    public void Free(Player player, string node, long now)
    {
        player.Played.Invasions.Remove(node);
        UpdateBoat(player, now);
    }

    /// <summary>Replaces the enemy on a node.</summary>
    public void Replace(Transaction data, Player player, string node, long now)
    {
        if (FindInvader(data, player, player.Played.Invasions[node].MapId, now) is not { } invasion)
            return;
        invasion.Known = true;
        player.Played.Invasions[node] = invasion;
    }

    /// <summary>
    /// Records the boat's load so far and updates its rate, which depends on the number of areas held. Call whenever that number changes,
    /// since the player may not look at the boat for a long time.
    /// </summary>
    public void UpdateBoat(Player player, long now)
    {
        CreditBoat boat = player.Played.Boat;
        int areas = GetHeld(player, now).Length - player.Played.Invasions.Count;
        if (boat.StartTime == 0)
            boat.StartTime = now;
        if (boat.Areas != areas)
        {
            boat.Amount = GetLoad(boat, now);
            boat.StartTime = now;
            boat.Areas = areas;
        }
    }

    public long GetLoad(CreditBoat boat, long now) =>
        ResourceRules.GetBoatCredits(tables, boat.Areas, boat.Amount, Math.Max(0, now - boat.StartTime) / (double)Durations.HOUR);

    /// <summary>Either kind of enemy stands in for the other if there is none.</summary>
    private Invasion? FindInvader(Transaction data, Player player, string unwantedMap, long now)
    {
        Side side = player.Played;
        bool isPlayersTurn = side.IsPlayersTurn;
        side.IsPlayersTurn = !isPlayersTurn;
        PveMapData? map = GetEnemies(player.Faction, new Home(tables, side).HqLevel)
            .OrderBy(map => map.m_ID == unwantedMap)
            .ThenBy(map => side.Invasions.Values.Any(invasion => invasion.MapId == map.m_ID))
            .ThenBy(map => side.RecentOpponents.LastIndexOf(map.m_ID))
            .ThenBy(_ => Dice.Shared.Next()).FirstOrDefault();
        if ((isPlayersTurn || map == null) && matchmaker.FindInvader(data, player, now) is { } opponent)
            return new Invasion { Opponent = opponent, Since = now };
        if (map == null)
            return null;
        side.RememberOpponent(map.m_ID);
        return new Invasion { MapId = map.m_ID, Since = now };
    }

    /// <summary>
    /// The challenges of the nearest levels, usually one level around the player's own. Two would be too few where the levels end: with one on
    /// the map, whoever pays for another opponent would always meet the other one. Beginners have only two all the same: the third is too strong.
    /// Whoever knows no Gold yet meets no enemy with Gold as loot.
    /// </summary>
    private IEnumerable<PveMapData> GetEnemies(Faction faction, int hqLevel) =>
        tables.PveMaps.GetValues()
            .Where(map => map.m_Type == PveMapType.Challenge
                && map.m_Faction == Factions.OppositeFaction(faction)
                && map.m_Level <= hqLevel + 1
                && (hqLevel >= ResourceRules.FIRST_LEVEL_WITH_GOLD || map.m_Level < ResourceRules.FIRST_LEVEL_WITH_GOLD))
            .OrderBy(map => Math.Abs(map.m_Level - hqLevel))
            .Take(OFFERED_CHALLENGES);
}
