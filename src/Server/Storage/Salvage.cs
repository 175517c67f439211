using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// Builds a new database from a damaged one and its copies. The newest file in which the place of a row can be read decides about it, so what was
/// deleted since the copy doesn't return.
/// </summary>
internal sealed class Salvage : IDisposable
{
    private const string PLAYER = "player";

    /// <summary>SQLite refuses a file that is shorter than its header says, unless the schema is writable.</summary>
    private const string READ_SHORT_FILES = "pragma writable_schema = on";

    private readonly PreparedConnection m_World;
    private readonly List<Source> m_Sources = [];

    public Salvage(string path)
    {
        File.Delete(path);
        m_World = Database.OpenFile(path);
        Data = new Transaction(m_World);

        // A new file has nothing to protect. Within a transaction, SQLite would refuse all changes after an error in an attached file.
        m_World.Execute("pragma journal_mode = memory; pragma synchronous = off; pragma foreign_keys = off");
        Database.Migrate(m_World, path);
        m_World.Execute(READ_SHORT_FILES);
    }

    /// <summary>The new database.</summary>
    public Transaction Data { get; }

    /// <summary>The players whose state comes from a copy, and its time.</summary>
    public Dictionary<string, DateTime> Restored { get; } = [];

    /// <summary>Adds the next older file, unless it is no database of this game.</summary>
    /// <param name="copyTime">Null for the damaged database itself.</param>
    public void Add(string path, DateTime? copyTime)
    {
        // An attached file whose schema can't be read would make every statement fail.
        if (!CanAttach(path))
            return;
        var source = new Source("source" + m_Sources.Count, copyTime);
        m_World.Execute($"attach @path as {source.Schema}", new { path });
        m_Sources.Add(source);
    }

    public void Run()
    {
        string[] tables = [.. m_World.Query<string>("select name from main.sqlite_master where type = 'table' and name not like 'sqlite_%'")];
        foreach (string table in tables)
        {
            if (!CopyTable(table))
                CopyRows(table);
        }

        AddMissingAccounts();
        Array.ForEach(tables, RemoveOrphans);
        m_World.Execute("update player set alliance_id = null, alliance_rank = 0, alliance_joined = 0 where alliance_id not in (select id from alliance)");
    }

    public void Dispose() => m_World.Dispose();

    private static bool CanAttach(string path)
    {
        try
        {
            using SqliteConnection world = Database.OpenFile(path);
            world.Execute(READ_SHORT_FILES);
            return WorldCheck.HasTables(world);
        }
        catch (SqliteException e) when (WorldCheck.IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>The WHERE clause keeps SQLite from copying the indexes along with their damage.</summary>
    private bool CopyTable(string table)
    {
        if (m_Sources is not [var source, ..])
            return true;

        if (Try(CopyFrom(source, table, "true")) == null)
            return false;
        if (table != PLAYER)
            return true;
        if (PlayerStore.FindUnreadable(m_World).Any())
        {
            m_World.Execute("delete from player");
            return false;
        }

        foreach (string userId in source.CopyTime == null ? [] : m_World.Query<string>("select userid from player"))
            Restored[userId] = source.CopyTime!.Value;
        return true;
    }

    private void CopyRows(string table)
    {
        string[] key = [.. m_World.Query<string>("select name from pragma_table_info(@table) where pk > 0 order by pk", new { table })];
        var rows = new List<IDictionary<string, object>>();
        _ = m_Sources.Any(source => FindRows(source, table, key, rows));

        // The search for a row fails if it passes a damaged one, which a scan leaves alone.
        string values = $"(@{string.Join(", @", key)})", search = $"({string.Join(", ", key)}) = {values}", scan = $"(+{string.Join(", +", key)}) = {values}";
        (Source Source, string[] Ways)[] copies =
            [.. m_Sources.Select(source => (source, (string[])[CopyFrom(source, table, search), CopyFrom(source, table, scan)]))];
        foreach (IDictionary<string, object> row in rows)
        {
            foreach ((Source source, string[] ways) in copies)
            {
                if (CopyRow(ways, table, row) is not { } exists)
                    continue;
                if (exists && table == PLAYER && source.CopyTime is { } time)
                    NoteRestored((string)row["userid"], time);
                break;
            }
        }
    }

    /// <summary>Returns false if some rows are hidden by a damaged page. Those behind it are read from the other end.</summary>
    private bool FindRows(Source source, string table, string[] key, List<IDictionary<string, object>> rows)
    {
        foreach (string order in (string[])["asc", "desc"])
        {
            try
            {
                string columns = string.Join(", ", key), sorted = string.Join(", ", key.Select(column => $"{column} {order}"));
                IEnumerable<dynamic> found = m_World.Query($"select {columns} from {source.Schema}.{table} order by {sorted}", buffered: false);
                rows.AddRange(found.Cast<IDictionary<string, object>>());
                return true;
            }
            catch (SqliteException e) when (WorldCheck.IsDamage(e))
            {
            }
        }

        return false;
    }

    /// <summary>Returns whether the row exists; null if that can't be read.</summary>
    private bool? CopyRow(string[] ways, string table, IDictionary<string, object> row)
    {
        if (ways.Select(copy => Try(copy, row)).FirstOrDefault(result => result != null) is not { } rows)
            return null;
        if (rows == 0 || table != PLAYER || PlayerStore.CanRead(Data, (string)row["userid"]))
            return rows > 0;
        Data.Change("delete from player where userid = @userid", row);
        return null;
    }

    /// <summary>An older database may lack columns, and a damaged row may break a constraint; it is left out.</summary>
    private string CopyFrom(Source source, string table, string condition)
    {
        string columns = string.Join(", ", ColumnsOf("main").Intersect(ColumnsOf(source.Schema)));
        return $"insert or ignore into main.{table} ({columns}) select {columns} from {source.Schema}.{table} where {condition}";

        IEnumerable<string> ColumnsOf(string schema) => m_World.Query<string>("select name from pragma_table_info(@table, @schema)", new { table, schema });
    }

    /// <summary>Players stay in the alliance in which they are now, if that can still be read.</summary>
    private void NoteRestored(string userId, DateTime copyTime)
    {
        Restored[userId] = copyTime;
        if (m_Sources[0].CopyTime != null)
            return;

        Try(
            $"""
            update player set (alliance_id, alliance_rank, alliance_joined) = (now.alliance_id, now.alliance_rank, now.alliance_joined)
            from (select alliance_id, alliance_rank, alliance_joined from {m_Sources[0].Schema}.player where +userid = @userId) now
            where player.userid = @userId
            """,
            new { userId });
    }

    /// <summary>Returns the number of rows changed; null if damage prevents it.</summary>
    private int? Try(string sql, object? values = null)
    {
        try
        {
            return Data.Change(sql, values);
        }
        catch (SqliteException e) when (WorldCheck.IsDamage(e))
        {
            return null;
        }
    }

    /// <summary>Players whose account is lost keep all but their name, which they choose anew.</summary>
    private void AddMissingAccounts()
    {
        string[] players = [.. m_World.Query<string>("select userid from player where userid not in (select userid from account)")];
        m_World.Execute(
            """
            insert into account (userid, name, folded_name, created, last_seen)
            values (@userId, @UNNAMED || @userId, @UNNAMED || @userId, unixepoch(), unixepoch())
            """,
            players.Where(userId => !SimulatedPlayer.Has(userId)).Select(userId => new { userId, PlayerNameRules.UNNAMED }));
    }

    private void RemoveOrphans(string table)
    {
        foreach ((string column, string parent) in m_World.Query<(string, string)>(
            """select "from", "table" from pragma_foreign_key_list(@table) where on_delete = 'CASCADE'""", new { table }))
        {
            string key = m_World.QuerySingle<string>("select name from pragma_table_info(@parent) where pk = 1", new { parent });
            m_World.Execute($"delete from {table} where {column} not in (select {key} from {parent})");
        }
    }

    private sealed record Source(string Schema, DateTime? CopyTime);
}
