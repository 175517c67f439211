namespace Ironvale.Server;

/// <summary>A unit of work queued on the <see cref="Ledger"/>.</summary>
internal abstract class LedgerJob
{
    private Transaction? m_Data;

    /// <summary>True if the job succeeded and must be committed before its result is reported.</summary>
    public bool HasChanges => Error == null && m_Data!.HasChanges;

    protected Exception? Error { get; private set; }

    /// <summary>Runs the work, and rolls it back if it throws.</summary>
    public void Do(PreparedConnection connection)
    {
        connection.Run("savepoint job");
        m_Data = new Transaction(connection);
        try
        {
            Work(m_Data);
        }
        catch (Exception e)
        {
            Error = e;
            connection.Run("rollback to job");
        }

        connection.Run("release job");
    }

    /// <summary>Reports the outcome to the caller; the failure is that of the shared commit, if any.</summary>
    public void Finish(Exception? failure)
    {
        Error = failure ?? Error;
        Report();
        if (Error == null)
            m_Data!.RunAfterCommit();
    }

    protected abstract void Work(Transaction data);

    protected abstract void Report();
}

internal sealed class LedgerJob<T>(Func<Transaction, T> work) : LedgerJob
{
    private readonly TaskCompletionSource<T> m_Source = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private T? m_Value;

    public Task<T> Result => m_Source.Task;

    protected override void Work(Transaction data) => m_Value = work(data);

    protected override void Report()
    {
        if (Error != null)
            m_Source.SetException(Error);
        else
            m_Source.SetResult(m_Value!);
    }
}
