/*
 * Runs a checkpoint about once a second on a thread that the constructor starts and Dispose ends;
 * the connection is owned here.
 */
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Checkpoints the write-ahead log in the background; otherwise the ledger would stall periodically to do it.</summary>
internal sealed class Checkpoints : IDisposable
{
    private static readonly TimeSpan s_Pause = TimeSpan.FromSeconds(1);

    private readonly SqliteConnection m_Connection;
    private readonly ManualResetEventSlim m_End = new();
    private readonly Thread m_Thread;
    private readonly ServerLog m_Log;

    public Checkpoints(SqliteConnection connection, ServerLog log)
    {
        m_Connection = connection;
        m_Log = log;
        m_Thread = new Thread(Run) { Name = "Checkpoints", IsBackground = true };
        m_Thread.Start();
    }

    public void Dispose()
    {
        m_End.Set();
        // The thread must be done with the connection and the event before they are disposed.
        m_Thread.Join();
        m_Connection.Dispose();
        m_End.Dispose();
    }

    private void Run()
    {
        // Returns true as soon as Dispose sets the event, so ending doesn't wait out the pause.
        while (!m_End.Wait(s_Pause))
        {
            try
            {
                // Passive mode copies what it can without waiting for readers or writers.
                m_Connection.Execute("pragma wal_checkpoint(passive)");
            }
            catch (SqliteException e)
            {
                m_Log.Error("Could not checkpoint the write-ahead log", e);
            }
        }
    }
}
