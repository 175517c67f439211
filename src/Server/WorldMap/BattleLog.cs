/*
 * Records battles in the log table, separately for each player and side, and lists them for the
 * client. Both Add overloads write the battle's details as JSON, wrap them in an Item and pass it
 * to Store, which serializes it into one row and trims the old ones. List reads the rows back,
 * newest first, and turns each into an ActivityLogItem.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>The log of a faction's recent battles.</summary>
internal static class BattleLog
{
    /// <summary>Older entries are deleted.</summary>
    private const int KEPT = 50;

    /// <summary>
    /// Details is JSON inside JSON, so its quotes are escaped again. This encoder writes them as a
    /// backslash and a quote instead of a six-character code, which keeps the rows shorter.
    /// </summary>
    private static readonly JsonSerializerOptions s_Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Logs a battle that the player fought as the attacker, dated with the time of the request.
    /// </summary>
    public static void Add(Request request, BattleSite site, BattleResult result, BattleRewards rewards)
    {
        var details = new BattleDetails
        {
            rewards = Describe(rewards),
            injured_units = result.Injured,
            deployed_units = result.Deployed,
            destroyed_buildings = result.Destroyed,
            node = site.Node,
            alliance = new BattleAlliance { name = site.Alliance },
            result = result.Stars,
            level = site.Level,
            pvpTier = site.Tier,
            attackerFaction = Factions.FactionToInt(request.Player.Faction),
        };
        // Gives "pvp attack win", "pvp attack loss", "pve win" or "pve loss"; the space at the end
        // of the first part separates the words.
        string type = (site.IsPvp ? "pvp attack " : "pve ") + (result.IsWon ? "win" : "loss");
        Store(request, request.Now, new Item(type, MessageJson.Write(details), site.OpponentId, rewards.Trophies, site.OpponentName, site.ReplayId));
    }

    /// <summary>Logs an attack on the player.</summary>
    public static void Add(Request request, Raid raid, BattleRewards losses)
    {
        var details = new BattleDetails
        {
            rewards = Describe(losses),
            injured_units = raid.Injured,
            deployed_units = raid.Deployed,
            destroyed_buildings = raid.Destroyed,
            alliance = new BattleAlliance { name = raid.AttackerAlliance },
            result = raid.Stars,
            level = raid.Level,
            pvpTier = raid.Tier,
            attackerFaction = Factions.FactionToInt(raid.AttackerFaction),
        };
        // Seen from the defender: the base held only if the attacker got no star, so a single star
        // is already a loss.
        string type = raid.Stars == 0 ? "pvp defence win" : "pvp defence loss";
        // Dated with the time of the attack, so that the elapsed time counts from there. List
        // sorts by id, however, so the entry's position follows the moment when it was written.
        Store(request, raid.At, new Item(type, MessageJson.Write(details), raid.AttackerId, losses.Trophies, raid.AttackerName, raid.ReplayId));
    }

    public static ActivityLogItem[] List(Transaction data, Player player, long now) =>
    [
        .. from row in data.All<Row>(
               "select id, created, item as Text from log where userid = @UserId and side = @side order by id desc",
               new { player.UserId, side = Factions.FactionToInt(player.Faction) })
           select Describe(row.Id, row.Created, JsonSerializer.Deserialize<Item>(row.Text)!, now),
    ];

    private static Dictionary<string, decimal> Describe(BattleRewards rewards) => new()
    {
        [RewardKeys.OIL] = rewards.Oil,
        [RewardKeys.METAL] = rewards.Metal,
        [RewardKeys.GOLD] = rewards.Gold,
    };

    /// <summary>
    /// The offset skips the newest 50 rows, including the one just inserted. With 50 rows before,
    /// the insert makes 51 and one is deleted; a larger surplus shrinks by up to nine rows with
    /// each write.
    /// </summary>
    private static void Store(Request request, long at, Item item) => request.Data.Change(
        """
        insert into log (userid, side, created, item) values (@UserId, @side, @at, @item);
        delete from log where id in (select id from log where userid = @UserId and side = @side order by id desc limit 9 offset @KEPT)
        """,
        new { request.Player.UserId, side = Factions.FactionToInt(request.Player.Faction), at, item = JsonSerializer.Serialize(item, s_Json), KEPT });

    private static ActivityLogItem Describe(long id, long created, Item item, long now) => new()
    {
        id = id.ToString(CultureInfo.InvariantCulture),
        logType = item.Type,
        data1 = item.Details,
        data2 = item.Opponent,
        data3 = item.Name,
        data4 = item.Trophies.ToString(CultureInfo.InvariantCulture),
        // The clock may have been ahead and then corrected.
        elapsedTime = (int)Math.Max(0, now - created),
        replay_id = item.Replay,
    };

    /// <summary>
    /// This is the stored format: after renaming a property, existing rows would lose its value
    /// when read. Name and Replay have defaults, which apply to rows that lack them.
    /// </summary>
    private sealed record Item(
        string Type, string Details, string Opponent, int Trophies, string Name = "", int Replay = BattleSite.NO_REPLAY);

    private sealed class Row
    {
        /// <summary>
        /// The names match the columns that List selects, which is why it renames item to Text.
        /// </summary>
        public long Id { get; init; }
        public long Created { get; init; }
        public string Text { get; init; } = "";
    }
}
