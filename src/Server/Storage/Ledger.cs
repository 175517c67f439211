using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// The only way to change the world. All work runs on one thread, piece after piece, so no two requests
/// ever see half of each other. Pieces that wait together share one commit to disk, and each is answered
/// only after it, unless it only read what is already stored.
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
    /// Runs the work in a transaction and gives its result once that is stored. When the work throws,
    /// nothing of it remains and the caller gets the exception. While the server stops, nothing new is taken.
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

    /// <summary>Finishes the work that is waiting, then closes the database.</summary>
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
        // On a full disk the database ends the whole transaction by itself, in the middle of the work.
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
            m_Log.Error("After a commit", e);
        }
    }
}
