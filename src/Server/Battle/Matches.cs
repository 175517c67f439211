/*
 * Runs a PvP battle from its opening to its settlement. Start stores a match row with the stakes,
 * and Finish finds that row again, settles it against the opponent still on the node and saves the
 * reply in it. A repeated report is answered from the saved reply, so trophies, tasks and events
 * are not counted twice. The row's id also serves as the replay id.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>
/// Handles PvP battles. A match is opened against the enemy on a node and counts once, however often its result is reported.
/// </summary>
internal sealed class Matches(
    DesignTables tables, Territory territory, Spoils spoils, Raids raids, TaskBook tasks, EventScores events, ServerLog log)
{
    /// <summary>Settled matches per attacker, for repeated reports and late replays.</summary>
    private const int KEPT = 50;

    /// <summary>No star can be won faster, in seconds.</summary>
    private const long SHORTEST_WIN = 5;
    private const string SELECT = "select id, defender, node, created, stakes, reply from match where attacker = @userId and ";

    /// <summary>No match is opened against an opponent who is not on the map; that battle will have no effect.</summary>
    [Handles(Routes.PVP_START_PVP)]
    public StartPvpResponse Start(Request request, StartPvpRequest body)
    {
        (string? node, Invasion? invasion) = request.Player.Played.Invasions.FirstOrDefault(entry => entry.Value.Opponent?.UserId == body.userID);
        // Covers both a search without a hit, which yields a default pair with a null invasion,
        // and an invasion that has no opponent. The id 0 then means that no match was opened.
        return new StartPvpResponse { pvpID = invasion?.Opponent == null ? 0 : Open(request, node, invasion.Opponent) };
    }

    /// <summary>
    /// The client may report a battle before it has received the match id and then sends the previous one, so the match is identified by
    /// its node.
    /// </summary>
    [Handles(Routes.PVP_FINISH_PVP)]
    public Messages.BattleRewards Finish(Request request, PvpResults report)
    {
        Player player = request.Player;
        Match? match = Find(request, report.pvpID, report.node);
        // A saved reply means the match was settled before, so this has to come ahead of the
        // checks below: after a victory the node has been freed and they would return empty
        // rewards.
        if (match?.Reply is { } known)
            return MessageJson.ReadStored<Messages.BattleRewards>(known)!;
        // The opponent must still be the one the match was opened against. If the node has since
        // passed from one opponent to another, the old match earns and costs nothing.
        if (match == null
            || player.Played.Invasions.GetValueOrDefault(match.Node)?.Opponent is not { } opponent
            || opponent.UserId != match.Defender)
            return Spoils.Describe(player, new BattleRewards());

        Messages.BattleRewards reply = Settle(request, report, match, opponent);
        string text = MessageJson.Write(reply);
        // Saving the reply closes the match: Find no longer sees it as unsettled, and
        // Replays.Upload accepts a replay only for a settled match.
        request.Data.Change("update match set settled = 1, reply = @text where id = @Id", new { text, match.Id });
        return reply;
    }

    /// <summary>Both stakes are fixed when the match begins; any unfinished match is discarded, and so are old ones.</summary>
    private static int Open(Request request, string node, Opponent opponent)
    {
        int own = request.Player.Played.Trophies;
        string userId = request.Player.UserId;
        // Runs before the insert, so the new match is not deleted with the unfinished ones. The
        // second statement skips the attacker's 50 newest rows and removes up to 9 after them: of
        // 53 rows, the 3 oldest go. Stored PvE victories share the table and count too.
        request.Data.Change(
            """
            delete from match where attacker = @userId and settled = 0;
            delete from match where id in (select id from match where attacker = @userId order by created desc limit 9 offset @KEPT)
            """,
            new { userId, KEPT });
        // The stakes come from both players' trophies at this moment, so later changes to either
        // don't alter what the battle is worth.
        return (int)request.Data.Insert(
            """
            insert into match (attacker, defender, node, created, snapshot, stakes)
            values (@userId, @defender, @node, @Now, '', @stakes)
            """,
            new
            {
                userId,
                defender = opponent.UserId,
                node,
                request.Now,
                stakes = JsonSerializer.Serialize(new Stakes(Trophies.GetWin(own, opponent.Trophies), Trophies.GetLoss(own, opponent.Trophies))),
            });
    }

    private static Match? Find(Request request, int id, string node)
    {
        string userId = request.Player.UserId;
        // The open match on the node goes first, whatever id was sent. If match 41 is settled, 42
        // is open on the same node and the client still sends 41, this finds 42. The id matters
        // only when nothing is open there, which is how a repeated report reaches its saved reply.
        return request.Data.First<Match>(SELECT + "node = @node and settled = 0", new { userId, node })
            ?? request.Data.First<Match>(SELECT + "node = @node and id = @id", new { userId, node, id });
    }

    private Messages.BattleRewards Settle(Request request, PvpResults report, Match match, Opponent opponent)
    {
        Player player = request.Player;
        BattleResult result = BattleResult.Read(tables, request.Player, report, opponent);
        // Only writes to the log; the match is settled as usual. A win after 4 s is logged, one
        // after 5 s is not.
        if (result.IsWon && request.Now - match.Created < SHORTEST_WIN)
            log.Write($"Suspicious: {player.UserId} won match {match.Id} in {request.Now - match.Created} s");

        var stakes = JsonSerializer.Deserialize<Stakes>(match.Stakes)!;
        // With stakes of 30 and 20, a win gives 30 trophies with a charge and 0 without, while a
        // defeat costs 20 either way.
        bool charged = spoils.HasCharge(request);
        int award = charged ? stakes.Win : 0;
        var rewards = new BattleRewards
        {
            Trophies = result.IsWon ? award : -stakes.Loss,
            WonCrate = charged && result.Stars == Spoils.BEST || Spoils.BringsAnyCrate(player, result),
        };
        var site = new BattleSite
        {
            Node = match.Node,
            OpponentId = opponent.UserId,
            OpponentName = opponent.Name,
            Level = opponent.Record.level,
            Tier = opponent.GetTier(),
            Alliance = AllianceRecords.FindName(request.Data, PlayerStore.Load(request.Data, opponent.UserId)?.AllianceId),
            Metal = opponent.Metal,
            Oil = opponent.Oil,
            Gold = opponent.Gold,
            IsPvp = true,
            ReplayId = match.Id,
        };
        Messages.BattleRewards reply = spoils.Settle(request, site, result, rewards);
        // The node is freed only now, but opponent was fetched by Finish beforehand and remains
        // usable for the damage limits and the raid below.
        if (result.IsWon)
            NoteVictory(request, match.Node);
        DamageLimits limits = opponent.Limits.Within(request.Now - match.Created);
        // Damage counts in defeats as well. Claims draw on the limits in the order reported: with
        // 1000 land damage possible, claims of 700 and 500 become 700 and 300.
        foreach (DamageReport damage in DamageReport.Read(tables, report.damageInfo, result.Deployed, limits))
            NoteDamage(request, damage);
        raids.Add(request, opponent, result, rewards, match.Id);
        return reply;
    }

    /// <summary>
    /// One victory is noted under both the PvP and the general event type; FinishInvasion does the
    /// same with the PvE type, so WinBattleAny covers both kinds.
    /// </summary>
    private void NoteVictory(Request request, string node)
    {
        string side = request.Player.Faction.ToString();
        territory.Free(request.Player, node, request.Now);
        tasks.Note(request, AchievableType.PVPWin, NameId.Of(node));
        events.Note(request, AchievableType.WinBattlePVP, side);
        events.Note(request, AchievableType.WinBattleAny, side);
    }

    /// <summary>
    /// Tasks and the per-unit event get the total, while the any-unit event is split by target: 300
    /// land, 200 sea and 100 soldiers are noted as 600 and as three separate amounts.
    /// </summary>
    private void NoteDamage(Request request, DamageReport damage)
    {
        tasks.Note(request, AchievableType.DealDamageWithUnit, NameId.Of(damage.Unit), amount: damage.All);
        tasks.Note(request, AchievableType.DealDamageAnyUnit, amount: damage.All);
        events.Note(request, AchievableType.DealDamageWithUnit, damage.Unit, damage.All);
        events.Note(request, AchievableType.DealDamageAnyUnit, damage.Unit, damage.Land, "Land");
        events.Note(request, AchievableType.DealDamageAnyUnit, damage.Unit, damage.Sea, "Sea");
        events.Note(request, AchievableType.DealDamageAnyUnit, damage.Unit, damage.Soldiers, "Soldier");
    }

    /// <summary>
    /// Stored as JSON in the match row, so renaming a property would make open matches read back as
    /// 0. Loss is the amount to subtract; Settle negates it.
    /// </summary>
    private sealed record Stakes(int Win, int Loss);

    private sealed class Match
    {
        public int Id { get; init; }
        public string Defender { get; init; } = "";
        public string Node { get; init; } = "";
        /// <summary>
        /// On the same clock as request.Now, in seconds; the difference gives the battle's length
        /// for the log check and the damage limits.
        /// </summary>
        public long Created { get; init; }
        public string Stakes { get; init; } = "";
        /// <summary>
        /// Null until Finish has settled the match.
        /// </summary>
        public string? Reply { get; init; }
    }
}
