/*
 * Lends out commands by their SQL text and takes them back when they are disposed. For sets the
 * text, and the next CreateCommand takes a matching command from m_Unused or makes one. Nothing
 * here is locked, so only one thread may use a connection at a time.
 */
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>A connection that can keep its statements prepared, because preparing one takes longer than running most of them.</summary>
internal sealed class PreparedConnection(string settings) : SqliteConnection(settings)
{
    private readonly Dictionary<string, Command> m_Unused = [];
    private string? m_Next;
    private bool m_IsClosing;

    /// <summary>The next command will have this text, and stays prepared for the next time.</summary>
    public PreparedConnection For(string sql)
    {
        m_Next = sql;
        return this;
    }

    public void Run(string sql)
    {
        using SqliteCommand command = For(sql).CreateCommand();
        command.ExecuteNonQuery();
    }

    public override SqliteCommand CreateCommand()
    {
        if (m_Next is not { } sql)
            return base.CreateCommand();

        // The text counts for one command; without another call of For, the next is an ordinary
        // one.
        m_Next = null;
        // A command leaves the dictionary while in use, so a nested use of the same text gets its
        // own.
        if (!m_Unused.Remove(sql, out Command? command))
            command = new Command(this, sql);
        // A kept command may still refer to an earlier transaction.
        command.Transaction = Transaction;
        return command;
    }

    protected override void Dispose(bool disposing)
    {
        // Commands disposed from here on are released instead of being put back.
        m_IsClosing = true;
        foreach (Command command in m_Unused.Values)
            command.Dispose();
        base.Dispose(disposing);
    }

    private sealed class Command : SqliteCommand
    {
        private readonly PreparedConnection m_Owner;
        private readonly string m_Sql;

        public Command(PreparedConnection owner, string sql)
        {
            m_Owner = owner;
            m_Sql = sql;
            Connection = owner;
            CommandText = sql;
        }

        protected override void Dispose(bool disposing)
        {
            Parameters.Clear();
            // Of two commands with the same text, the first one disposed is kept and the second is
            // released.
            if (m_Owner.m_IsClosing || !m_Owner.m_Unused.TryAdd(m_Sql, this))
                base.Dispose(disposing);
        }
    }
}
