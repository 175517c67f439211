/*
 * Maps a player to one row of the table player and back: the figures have columns of their own,
 * everything else is JSON in shared, side0 and side1. Load selects the row and builds a player
 * with Read, unless the row equals the one the known player came from. Save goes the other way
 * through Write and compares its row with Stored, the row as it was last read or updated. Read and
 * Write must therefore stay exact mirrors, or the comparisons in Load and Save go wrong.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Loads and saves players.</summary>
internal static class PlayerStore
{
    /// <summary>Increment with every format change that older states must be migrated through.</summary>
    private const int STATE_VERSION = 1;

    /// <summary>
    /// The name belongs to account, and the inner join finds no player without an account. Aliases
    /// turn the underscored columns into the names of Row's properties. Each property of Row has to
    /// be selected here: one left out would keep its default and make the row differ from what
    /// Write produces.
    /// </summary>
    private const string SELECT = """
        select p.userid, a.name, p.level, p.faction, p.trophies0, p.trophies1, p.tier0, p.tier1,
            p.alliance_id as AllianceId, p.alliance_rank as AllianceRank, p.alliance_joined as AllianceJoined,
            p.state_version as StateVersion, p.shared, p.side0, p.side1
        from player p join account a using (userid) where p.userid = @userId
        """;

    /// <summary>
    /// Has no column list, so the values must follow the order and number of the table's columns.
    /// </summary>
    private const string INSERT = """
        insert into player values (@UserId, @Level, @Faction, @Trophies0, @Trophies1, @Tier0, @Tier1,
            @AllianceId, @AllianceRank, @AllianceJoined, @StateVersion, @Shared, @Side0, @Side1)
        """;

    /// <summary>
    /// Sets neither the name, which comes from account, nor state_version, which keeps its stored
    /// value.
    /// </summary>
    private const string UPDATE = """
        update player set level = @Level, faction = @Faction, trophies0 = @Trophies0, trophies1 = @Trophies1,
            tier0 = @Tier0, tier1 = @Tier1, alliance_id = @AllianceId, alliance_rank = @AllianceRank,
            alliance_joined = @AllianceJoined, shared = @Shared, side0 = @Side0, side1 = @Side1
        where userid = @UserId
        """;

    /// <summary>
    /// Members equal to their type's default are not written and get their initializer's value when
    /// read. An int that is initialized to 1 and set to 0 would thus come back as 1, so serialized
    /// members should start at their type's default.
    /// </summary>
    private static readonly JsonSerializerOptions s_Json = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>The first use of the serializer takes long; without this, the start would wait for it.</summary>
    public static void Prepare() => Read(Write(new Player { UserId = "", Name = "", Belongings = new(), Sides = [new(), new()] }));

    /// <param name="known">Returned instead of a new object if its state is the stored one.</param>
    public static Player? Load(Transaction data, string userId, Player? known = null) =>
        data.First<Row>(SELECT, new { userId }) is not { } row ? null
        : row.Equals(known?.Stored) ? known
        : Read(row);

    /// <summary>The ids of the players whose stored state is damaged.</summary>
    public static IEnumerable<string> FindUnreadable(SqliteConnection world) =>
        world.Query<Row>("select userid, shared, side0, side1 from player", buffered: false).Where(row => !CanRead(row)).Select(row => row.UserId);

    /// <summary>
    /// Also false if there is no such player. Only the JSON columns are selected, as they are what
    /// can fail to parse; the other members of the row keep their defaults.
    /// </summary>
    public static bool CanRead(Transaction data, string userId) =>
        data.First<Row>("select userid, shared, side0, side1 from player where userid = @userId", new { userId }) is { } row && CanRead(row);

    /// <summary>
    /// Does not touch Stored, so a later Save still compares with whatever was there before.
    /// </summary>
    public static void Add(Transaction data, Player player) => data.Change(INSERT, Write(player));

    /// <summary>Writes nothing if nothing changed.</summary>
    public static void Save(Transaction data, Player player)
    {
        Row row = Write(player);
        // Record equality compares all columns, the JSON texts included, so no code that changes a
        // player has to flag it.
        if (row.Equals(player.Stored))
            return;
        // Stored moves on only after the update has succeeded; if it throws, the old row stays and
        // the player still counts as changed.
        data.Change(UPDATE, row);
        player.Stored = row;
    }

    private static bool CanRead(Row row)
    {
        try
        {
            // The JSON text null parses without an exception but yields no object, hence the test
            // besides the catch.
            return Read(row).Belongings != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static Player Read(Row row) => new()
    {
        Stored = row,
        UserId = row.UserId,
        Name = row.Name,
        Level = row.Level,
        Faction = (Faction)row.Faction,
        AllianceId = row.AllianceId,
        AllianceRank = row.AllianceRank,
        AllianceJoined = row.AllianceJoined,
        Belongings = JsonSerializer.Deserialize<Belongings>(row.Shared, s_Json)!,
        Sides = [ReadSide(row.Side0, row.Trophies0, row.Tier0), ReadSide(row.Side1, row.Trophies1, row.Tier1)],
    };

    /// <summary>
    /// Trophies and Tier are left out of the JSON and live in columns, where SQL can reach them.
    /// Without the two assignments a loaded side would have 0 trophies and tier 1, and the next
    /// Save would store that.
    /// </summary>
    private static Side ReadSide(string json, int trophies, int tier)
    {
        Side side = JsonSerializer.Deserialize<Side>(json, s_Json)!;
        side.Trophies = trophies;
        side.Tier = tier;
        return side;
    }

    /// <summary>
    /// Needs both sides, in the order of the columns. The name is filled in although no statement
    /// here writes it, because the row is compared with one from SELECT, which has it.
    /// </summary>
    private static Row Write(Player player) => new()
    {
        UserId = player.UserId,
        Name = player.Name,
        Level = player.Level,
        Faction = (int)player.Faction,
        Trophies0 = player.Sides[0].Trophies,
        Trophies1 = player.Sides[1].Trophies,
        Tier0 = player.Sides[0].Tier,
        Tier1 = player.Sides[1].Tier,
        AllianceId = player.AllianceId,
        AllianceRank = player.AllianceRank,
        AllianceJoined = player.AllianceJoined,
        StateVersion = STATE_VERSION,
        Shared = JsonSerializer.Serialize(player.Belongings, s_Json),
        Side0 = JsonSerializer.Serialize(player.Sides[0], s_Json),
        Side1 = JsonSerializer.Serialize(player.Sides[1], s_Json),
    };

    /// <summary>
    /// A record for its equality by value. The property names double as the parameter names in
    /// INSERT and UPDATE, so renaming one means changing the SQL too.
    /// </summary>
    private sealed record Row
    {
        public string UserId { get; init; } = "";
        public string Name { get; init; } = "";
        public int Level { get; init; }
        public int Faction { get; init; }
        public int Trophies0 { get; init; }
        public int Trophies1 { get; init; }
        public int Tier0 { get; init; }
        public int Tier1 { get; init; }
        public int? AllianceId { get; init; }
        public int AllianceRank { get; init; }
        public long AllianceJoined { get; init; }
        public int StateVersion { get; init; }
        public string Shared { get; init; } = "";
        public string Side0 { get; init; } = "";
        public string Side1 { get; init; } = "";
    }
}
