using Dapper;

namespace Ironvale.Server;

/// <summary>One job's access to the database. All values are bound as parameters. Changes only persist if the job succeeds.</summary>
internal sealed class Transaction(PreparedConnection connection)
{
    private readonly List<Action> m_AfterCommit = [];

    public bool HasChanges { get; private set; }

    public IEnumerable<T> All<T>(string sql, object? values = null) => connection.For(sql).Query<T>(sql, values);

    public T? First<T>(string sql, object? values = null) => connection.For(sql).QueryFirstOrDefault<T>(sql, values);

    /// <summary>Returns the number of rows changed.</summary>
    public int Change(string sql, object? values = null)
    {
        int rows = connection.For(sql).Execute(sql, values);
        HasChanges |= rows > 0;
        return rows;
    }

    /// <summary>Returns the id of the new row.</summary>
    public long Insert(string sql, object? values = null)
    {
        HasChanges = true;
        sql += "; select last_insert_rowid()";
        return connection.For(sql).ExecuteScalar<long>(sql, values);
    }

    /// <summary>Defers an action that must only happen after a successful commit, such as notifying other players.</summary>
    public void AfterCommit(Action action) => m_AfterCommit.Add(action);

    public void RunAfterCommit()
    {
        foreach (Action action in m_AfterCommit)
            action();
    }
}
