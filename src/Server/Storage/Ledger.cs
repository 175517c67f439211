using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// The only way to change the database. All jobs run on one thread, one at a time, so requests never see each other's partial changes.
/// Queued jobs share one commit, and each completes only after it, unless it only read committed data.
/// </summary>
internal sealed class Ledger : IDisposable
{
    private const int LARGEST_BATCH = 64;

    private readonly SqliteConnection m_Connection;
    private readonly BlockingCollection<LedgerJob> m_Jobs = [];
    private readonly Thread m_Thread;
    private readonly ServerLog m_Log;

    public Ledger(SqliteConnection connection, ServerLog log)
    {
        m_Connection = connection;
        m_Log = log;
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
        try
        {
            m_Jobs.Add(job);
            return job.Result;
        }
        catch (InvalidOperationException e)
        {
            return Task.FromException<T>(new StorageException(e));
        }
    }

    public Task Run(Action<Transaction> work) => Run(data =>
    {
        work(data);
        return true;
    });

    /// <summary>Finishes the queued work, then closes the database.</summary>
    public void Dispose()
    {
        m_Jobs.CompleteAdding();
        m_Thread.Join();
        m_Jobs.Dispose();
        m_Connection.Dispose();
    }

    private void WorkThrough()
    {
        var batch = new List<LedgerJob>(LARGEST_BATCH);
        foreach (LedgerJob first in m_Jobs.GetConsumingEnumerable())
        {
            Exception? failure = Store(first, batch);
            if (failure != null)
                m_Log.Error("The database could not store " + batch.Count + " requests", failure);
            foreach (LedgerJob job in batch)
                Finish(job, failure);
            batch.Clear();
        }
    }

    private Exception? Store(LedgerJob first, List<LedgerJob> batch)
    {
        LedgerJob? next = first;
        batch.Add(first);
        try
        {
            using SqliteTransaction transaction = m_Connection.BeginTransaction();
            while (true)
            {
                next.Do(m_Connection, transaction);
                if (batch.Count == 1 && !next.HasChanges)
                {
                    batch.Clear();
                    Finish(next, null);
                }

                if (batch.Count == LARGEST_BATCH || !m_Jobs.TryTake(out next))
                    break;
                batch.Add(next);
            }

            transaction.Commit();
            return null;
        }
        // On a full disk the database rolls back the whole transaction by itself, in the middle of a job.
        catch (Exception e) when (e is SqliteException or InvalidOperationException)
        {
            return new StorageException(e);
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
