using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>One job's access to the database. All values are bound as parameters. Changes only persist if the job succeeds.</summary>
internal sealed class Transaction(SqliteConnection connection)
{
    private readonly List<Action> m_AfterCommit = [];

    public bool HasChanges { get; private set; }

    public IEnumerable<T> All<T>(string sql, object? values = null) => connection.Query<T>(sql, values);

    public T? First<T>(string sql, object? values = null) => connection.QueryFirstOrDefault<T>(sql, values);

    /// <summary>Returns the number of rows changed.</summary>
    public int Change(string sql, object? values = null)
    {
        int rows = connection.Execute(sql, values);
        HasChanges |= rows > 0;
        return rows;
    }

    /// <summary>Returns the id of the new row.</summary>
    public long Insert(string sql, object? values = null)
    {
        HasChanges = true;
        return connection.ExecuteScalar<long>(sql + "; select last_insert_rowid()", values);
    }

    /// <summary>Defers an action that must only happen after a successful commit, such as notifying other players.</summary>
    public void AfterCommit(Action action) => m_AfterCommit.Add(action);

    public void RunAfterCommit()
    {
        foreach (Action action in m_AfterCommit)
            action();
    }
}
