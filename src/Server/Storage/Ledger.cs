using System.Diagnostics;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// The only way to change the database. All jobs run on one thread, one at a time, so requests never see each other's partial changes.
/// Queued jobs share one commit, and each completes only after it. Clients take turns by their address, so that none can keep the others
/// waiting.
/// </summary>
internal sealed class Ledger : IDisposable
{
    private const int LARGEST_BATCH = 64;

    /// <summary>The first job of a batch waits for the last one.</summary>
    private static readonly TimeSpan s_LongestBatch = TimeSpan.FromMilliseconds(5);

    /// <summary>Stands for the server's own work among the clients.</summary>
    private static readonly object s_Server = new();

    private readonly PreparedConnection m_Connection;
    private readonly FairQueue<LedgerJob> m_Jobs = new();
    private readonly DiskSync m_Disk;
    private readonly Thread m_Thread;
    private readonly ServerLog m_Log;
    private readonly IHttpContextAccessor m_Http;

    public Ledger(PreparedConnection connection, IHttpContextAccessor http, ServerLog log)
    {
        m_Connection = connection;
        m_Http = http;
        m_Log = log;
        m_Disk = new DiskSync(connection.DataSource + "-wal", Finish);
        m_Thread = new Thread(WorkThrough) { Name = "Ledger", IsBackground = true };
        m_Thread.Start();
    }

    /// <summary>
    /// Runs the work in a transaction and returns its result after the commit. If the work throws, it is rolled back and the caller gets
    /// the exception. No new work is accepted during shutdown.
    /// </summary>
    public Task<T> Run<T>(Func<Transaction, T> work)
    {
        var job = new LedgerJob<T>(work);
        object client = m_Http.HttpContext is { } context ? ClientAddress.Normalize(context.Connection.RemoteIpAddress) : s_Server;
        return m_Jobs.TryAdd(client, job)
            ? job.Result
            : Task.FromException<T>(new StorageException(new ObjectDisposedException(nameof(Ledger))));
    }

    public Task Run(Action<Transaction> work) => Run(data =>
    {
        work(data);
        return true;
    });

    /// <summary>Finishes the queued work, then closes the database.</summary>
    public void Dispose()
    {
        m_Jobs.Close();
        m_Thread.Join();
        m_Disk.Dispose();
        m_Connection.Dispose();
    }

    private void WorkThrough()
    {
        var batch = new List<LedgerJob>(LARGEST_BATCH);
        while (m_Jobs.Take(out LedgerJob? first))
        {
            if (Store(first, batch) is { } failure)
            {
                m_Log.Error("The database could not store " + batch.Count + " requests", failure);
                batch.ForEach(job => Finish(job, failure));
            }
            else
            {
                m_Disk.Add(batch.Where(job => job.HasChanges));
                batch.FindAll(job => !job.HasChanges).ForEach(job => Finish(job, null));
            }

            batch.Clear();
        }
    }

    private StorageException? Store(LedgerJob first, List<LedgerJob> batch)
    {
        long start = Stopwatch.GetTimestamp();
        batch.Add(first);
        try
        {
            m_Connection.Run("begin immediate");
            first.Do(m_Connection);
            while (batch.Count < LARGEST_BATCH && Stopwatch.GetElapsedTime(start) < s_LongestBatch && m_Jobs.TryTake(out LedgerJob? next))
            {
                batch.Add(next);
                next.Do(m_Connection);
            }

            m_Connection.Run("commit");
            return null;
        }
        // On a full disk the database rolls back the whole transaction by itself, in the middle of a job.
        catch (Exception e) when (e is SqliteException or InvalidOperationException)
        {
            RollBack();
            return new StorageException(e);
        }
    }

    private void RollBack()
    {
        try
        {
            m_Connection.Run("rollback");
        }
        catch (SqliteException)
        {
            // The database has done it already.
        }
    }

    private void Finish(LedgerJob job, Exception? failure)
    {
        try
        {
            job.Finish(failure);
        }
        catch (Exception e)
        {
            m_Log.Error("An after-commit action failed", e);
        }
    }
}
