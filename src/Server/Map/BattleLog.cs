/*
 * Stores each settled battle as one row of the log table and lists a side's newest rows again. Add
 * packs the battle into an Item whose details are already JSON text; List unpacks the Item but
 * passes those details on unread. Rows are keyed by player and faction number, so a battle shows
 * only under the faction that fought it.
 */
using System.Globalization;

namespace Ironvale.Server;

/// <summary>The report of a side's last battles.</summary>
internal static class BattleLog
{
    /// <summary>
    /// Limits what List reads; Add deletes no older rows.
    /// </summary>
    private const int SHOWN = 50;
    private const int NO_REPLAY = -1;

    /// <summary>
    /// Call it once trophies and tier have changed, because both are stored as they stand here.
    /// </summary>
    public static void Add(Request request, PveMapData map, string node, BattleResult result, BattleRewards rewards)
    {
        string item = Envelope.ToJson(new Item(
            result.IsWon ? "pve win" : "pve loss",
            Envelope.ToJson(new
            {
                rewards = new { rewards.Oil, rewards.Metal, Intel = rewards.Gold },
                injured_units = result.Injured,
                deployed_units = result.Deployed,
                destroyed_buildings = result.Destroyed,
                node,
                alliance = new { name = "" },
                result = result.Stars,
                level = map.m_Level,
                pvpTier = request.Player.Played.Tier,
                attackerFaction = Factions.FactionToInt(request.Player.Faction),
            }),
            map.m_ID,
            rewards.Trophies));
        request.Data.Insert(
            "insert into log (userid, side, created, item) values (@UserId, @side, @Now, @item)",
            new { request.Player.UserId, side = Factions.FactionToInt(request.Player.Faction), request.Now, item });
    }

    /// <summary>
    /// The query runs at the call, but rows are unpacked only as the result is enumerated. A battle
    /// logged at 940 and listed at 1000 has an elapsed time of 60.
    /// </summary>
    public static IEnumerable<object> List(Transaction data, Player player, long now) =>
        from row in data.All<Row>(
            "select id, created, item as Text from log where userid = @UserId and side = @side order by id desc limit @SHOWN",
            new { player.UserId, side = Factions.FactionToInt(player.Faction), SHOWN }).ToArray()
        let item = System.Text.Json.JsonSerializer.Deserialize<Item>(row.Text)!
        select (object)new
        {
            id = row.Id.ToString(CultureInfo.InvariantCulture),
            logType = item.Type,
            data1 = item.Details,
            data2 = item.Opponent,
            data3 = "",
            data4 = item.Trophies.ToString(CultureInfo.InvariantCulture),
            elapsedTime = now - row.Created,
            replay_id = NO_REPLAY,
        };

    /// <summary>
    /// Kept as text in the item column, so a changed shape must still read the rows already
    /// written.
    /// </summary>
    private sealed record Item(string Type, string Details, string Opponent, int Trophies);

    private sealed class Row
    {
        public long Id { get; init; }
        public long Created { get; init; }
        public string Text { get; init; } = "";
    }
}
