using Microsoft.Win32.SafeHandles;

namespace Ironvale.Server;

/// <summary>
/// Reports committed jobs once the write-ahead log has reached the disk. One flush serves all that were committed before it, and the
/// ledger goes on meanwhile, so a slow disk delays responses but doesn't reduce their number.
/// </summary>
internal sealed class DiskSync : IDisposable
{
    private readonly string m_Path;
    private readonly Action<LedgerJob, Exception?> m_Report;
    private readonly Thread m_Thread;
    private readonly Lock m_Access = new();
    private readonly ManualResetEventSlim m_HasWork = new();
    private SafeFileHandle? m_File;
    private List<LedgerJob> m_Committed = [];
    private volatile bool m_IsEnding;

    /// <param name="path">The write-ahead log, which need not exist before the first commit.</param>
    public DiskSync(string path, Action<LedgerJob, Exception?> report)
    {
        m_Path = path;
        m_Report = report;
        m_Thread = new Thread(WorkThrough) { Name = "DiskSync", IsBackground = true };
        m_Thread.Start();
    }

    public void Add(IEnumerable<LedgerJob> committed)
    {
        lock (m_Access)
        {
            m_Committed.AddRange(committed);
            m_HasWork.Set();
        }
    }

    public void Dispose()
    {
        m_IsEnding = true;
        m_HasWork.Set();
        m_Thread.Join();
        m_File?.Dispose();
        m_HasWork.Dispose();
    }

    private void WorkThrough()
    {
        while (!m_IsEnding || m_HasWork.IsSet)
        {
            m_HasWork.Wait();
            List<LedgerJob> jobs = TakeAll();
            Exception? failure = jobs.Count > 0 ? Flush() : null;
            foreach (LedgerJob job in jobs)
                m_Report(job, failure);
        }
    }

    private List<LedgerJob> TakeAll()
    {
        lock (m_Access)
        {
            List<LedgerJob> jobs = m_Committed;
            m_Committed = [];
            m_HasWork.Reset();
            return jobs;
        }
    }

    /// <summary>Returns the error, if any. The clients then retry, and get the stored responses.</summary>
    private Exception? Flush()
    {
        try
        {
            m_File ??= File.OpenHandle(m_Path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(m_File);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return new StorageException(e);
        }
    }
}
