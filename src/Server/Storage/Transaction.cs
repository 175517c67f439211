using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// What one piece of work may do with the database. All values are bound as parameters.
/// Nothing of it lasts unless the work ends well.
/// </summary>
internal sealed class Transaction(SqliteConnection connection)
{
    private readonly List<Action> m_AfterCommit = [];

    /// <summary>There is something to be stored.</summary>
    public bool HasChanges { get; private set; }

    public IEnumerable<T> All<T>(string sql, object? values = null) => connection.Query<T>(sql, values);

    public T? First<T>(string sql, object? values = null) => connection.QueryFirstOrDefault<T>(sql, values);

    /// <summary>Returns how many rows changed.</summary>
    public int Change(string sql, object? values = null)
    {
        int rows = connection.Execute(sql, values);
        HasChanges |= rows > 0;
        return rows;
    }

    /// <summary>Returns the number that the database gave the new row.</summary>
    public long Insert(string sql, object? values = null)
    {
        HasChanges = true;
        return connection.ExecuteScalar<long>(sql + "; select last_insert_rowid()", values);
    }

    /// <summary>For what must not happen unless the work is safely stored, like telling others about it.</summary>
    public void AfterCommit(Action action) => m_AfterCommit.Add(action);

    public void RunAfterCommit()
    {
        foreach (Action action in m_AfterCommit)
            action();
    }
}
