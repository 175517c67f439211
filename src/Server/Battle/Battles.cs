namespace Ironvale.Server;

/// <summary>Settles PvE battles: camps, invasions and tutorial battles.</summary>
internal sealed class Battles(DesignTables tables, Territory territory, Spoils spoils, TaskBook tasks, EventScores events)
{
    [Handles(Routes.INVASION_CAMPAIGN_BATTLE_DONE)]
    public object FinishCamp(Request request)
    {
        Player player = request.Player;
        if (!tables.PveMaps.TryGet(request.Body.Text("ID"), out PveMapData? map)
            || map.m_Type is not (PveMapType.Campaign or PveMapType.Tutorial)
            || map.m_RequiredCompleteID != 0 && !player.Owns(map.m_RequiredCompleteID))
            throw new Refusal("a battle that is not open");

        BattleResult result = BattleResult.Read(tables, request, map);
        bool isCamp = map.m_Type == PveMapType.Campaign;
        // Tutorial battles cost no charge, so nothing else would limit their rewards.
        if (!isCamp && result.IsWon && !player.Belongings.Lessons.Add(map.m_ID))
            return Spoils.Describe(player, new BattleRewards());

        int best = player.Belongings.Keys.GetValueOrDefault(map.m_CompleteID);
        bool isFirstBest = isCamp && result.Stars == Spoils.BEST && best < Spoils.BEST;
        var rewards = new BattleRewards
        {
            Trophies = isFirstBest ? map.m_VictoryVPAward : isCamp && !result.IsWon ? -map.m_DefeatVPLoss : 0,
            Diamonds = isFirstBest ? map.m_GemContentValue : 0,
            WonCrate = isFirstBest || Spoils.BringsAnyCrate(player, result),
        };
        if (map.m_CompleteID != 0 && result.Stars > best)
            player.Belongings.Keys[map.m_CompleteID] = result.Stars;
        if (result.IsWon && isCamp)
        {
            tasks.Note(request, AchievableType.CampaignWin, NameId.Of(map.m_NodeID));
            events.Note(request, AchievableType.CampaignWin, player.Faction.ToString());
        }

        return spoils.Settle(request, BattleSite.Of(map, map.m_NodeID), result, rewards);
    }

    /// <summary>An invasion ends with the first victory; later reports are ignored.</summary>
    [Handles(Routes.INVASION_PVE_DONE)]
    public object FinishInvasion(Request request)
    {
        Player player = request.Player;
        string node = request.Body.Text("node");
        if (!player.Played.Invasions.TryGetValue(node, out Invasion? invasion) || tables.PveMaps.Get(invasion.MapId) is not { } map)
            return Spoils.Describe(player, new BattleRewards());

        BattleResult result = BattleResult.Read(tables, request, map);
        bool charged = spoils.HasCharge(request);
        var rewards = new BattleRewards
        {
            Trophies = !result.IsWon ? -map.m_DefeatVPLoss : charged ? map.m_VictoryVPAward : 0,
            WonCrate = charged && result.Stars == Spoils.BEST || Spoils.BringsAnyCrate(player, result),
        };
        if (result.IsWon)
        {
            territory.Free(player, node, request.Now);
            events.Note(request, AchievableType.WinBattlePVE, player.Faction.ToString());
            events.Note(request, AchievableType.WinBattleAny, player.Faction.ToString());
        }

        return spoils.Settle(request, BattleSite.Of(map, node), result, rewards);
    }
}
