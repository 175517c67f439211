/*
 * Turns reports of finished PvE battles into rewards. Both handlers look up the map, let
 * BattleResult.Read clamp the report, work out trophies and crate, and leave the rest of the
 * settlement to Spoils. Camps and tutorial battles remember progress in the player's Belongings,
 * while a won invasion is stored as a row in the match table, from which FindVictory answers
 * repeated reports.
 */
namespace Ironvale.Server;

/// <summary>Settles PvE battles: camps, invasions and tutorial battles.</summary>
internal sealed class Battles(DesignTables tables, Territory territory, Spoils spoils, TaskBook tasks, EventScores events)
{
    [Handles(Routes.INVASION_CAMPAIGN_BATTLE_DONE)]
    public Messages.BattleRewards FinishCamp(Request request, CampaignResult report)
    {
        Player player = request.Player;
        // Since && binds tighter than ||, the last condition refuses only maps that name a
        // prerequisite the player lacks; an id of 0 means none.
        if (!tables.PveMaps.TryGet(report.ID, out PveMapData? map)
            || map.m_Type is not (PveMapType.Campaign or PveMapType.Tutorial)
            || map.m_RequiredCompleteID != 0 && !player.Owns(map.m_RequiredCompleteID))
            throw new Refusal("a battle that is not open");

        BattleResult result = BattleResult.Read(tables, request.Player, report, map);
        bool isCamp = map.m_Type == PveMapType.Campaign;
        // Tutorial battles cost no charge, so nothing else would limit their rewards.
        if (!isCamp && result.IsWon && !player.Belongings.Lessons.Add(map.m_ID))
        {
            // Reached when a tutorial battle is won again, because Lessons.Add returns false for
            // an id it already holds. The cards are still used, but the rewards are empty. A lost
            // one never gets into Lessons.
            Spoils.UseCards(player, result, request.Now);
            return Spoils.Describe(player, new BattleRewards());
        }

        // Must be read before the new stars are stored below, or a first three-star win would look
        // like a repeat.
        int best = player.Belongings.Keys.GetValueOrDefault(map.m_CompleteID);
        bool isFirstBest = isCamp && result.Stars == Spoils.BEST && best < Spoils.BEST;
        // For a camp, a first three-star result earns the trophies and diamonds, a defeat costs
        // trophies, and other wins change neither: going from 1 star to 2 gives 0. Tutorial
        // battles leave trophies alone.
        var rewards = new BattleRewards
        {
            Trophies = isFirstBest ? map.m_VictoryVPAward
                : isCamp && !result.IsWon ? -map.m_DefeatVPLoss
                : 0,
            Diamonds = isFirstBest ? map.m_GemContentValue : 0,
            IsFirstPrize = isFirstBest,
            WonCrate = isFirstBest || !isCamp && result.Stars == Spoils.BEST || Spoils.BringsAnyCrate(player, result),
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

    /// <summary>An invasion ends with the first victory; later reports of it get the same response.</summary>
    [Handles(Routes.INVASION_PVE_DONE)]
    public Messages.BattleRewards FinishInvasion(Request request, PveResult report)
    {
        Player player = request.Player;
        string node = report.node;
        // Once the invasion is gone, a recent stored victory supplies the reply; without one the
        // player gets empty rewards.
        if (!player.Played.Invasions.TryGetValue(node, out Invasion? invasion) || tables.PveMaps.Get(invasion.MapId) is not { } map)
            return FindVictory(request, node) ?? Spoils.Describe(player, new BattleRewards());

        BattleResult result = BattleResult.Read(tables, request.Player, report, map);
        // Without a charge a win is worth 0 trophies and three stars bring no crate, yet a defeat
        // still costs m_DefeatVPLoss and BringsAnyCrate still counts.
        bool charged = spoils.HasCharge(request);
        int award = charged ? map.m_VictoryVPAward : 0;
        var rewards = new BattleRewards
        {
            Trophies = result.IsWon ? award : -map.m_DefeatVPLoss,
            WonCrate = charged && result.Stars == Spoils.BEST || Spoils.BringsAnyCrate(player, result),
        };
        if (result.IsWon)
        {
            territory.Free(player, node, request.Now);
            events.Note(request, AchievableType.WinBattlePVE, player.Faction.ToString());
            events.Note(request, AchievableType.WinBattleAny, player.Faction.ToString());
        }

        Messages.BattleRewards reply = spoils.Settle(request, BattleSite.Of(map, node), result, rewards);
        // Comes after Settle because the stored text is the finished reply. Defeats are not
        // stored, as they don't free the node.
        if (result.IsWon)
            KeepVictory(request, map, node, reply);
        return reply;
    }

    /// <summary>Stored as a settled match without stakes.</summary>
    private static void KeepVictory(Request request, PveMapData map, string node, Messages.BattleRewards reply) => request.Data.Insert(
        """
        insert into match (attacker, defender, node, created, settled, snapshot, stakes, reply)
        values (@UserId, @m_ID, @node, @Now, 1, '', '', @text)
        """,
        new { request.Player.UserId, map.m_ID, node, request.Now, text = MessageJson.Write(reply) });

    /// <summary>
    /// Empty stakes tell these rows from PvP matches, whose stakes are JSON. The newest row wins,
    /// and one older than Durations.HOUR is ignored, so an earlier victory on the same node does
    /// not answer for a later invasion.
    /// </summary>
    private static Messages.BattleRewards? FindVictory(Request request, string node) => request.Data.First<string>(
        "select reply from match where attacker = @UserId and node = @node and stakes = '' and created > @since order by id desc",
        new { request.Player.UserId, node, since = request.Now - Durations.HOUR }) is { } reply
        ? MessageJson.ReadStored<Messages.BattleRewards>(reply)
        : null;
}
