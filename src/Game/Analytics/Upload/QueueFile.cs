using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>A persistent list of records. It is kept in memory and written in the background, so its length doesn't slow down frames.</summary>
internal sealed class QueueFile(string path)
{
    private List<string>? m_Lines;
    private bool m_IsChanged;
    private Task m_Writing = Task.CompletedTask;

    public IReadOnlyList<string> Lines => m_Lines ??= Read();

    public void Append(string line)
    {
        (m_Lines ??= Read()).Add(line);
        m_IsChanged = true;
    }

    public void Replace(IEnumerable<string> lines)
    {
        m_Lines = [.. lines];
        m_IsChanged = true;
    }

    /// <summary>Starts to write the changes, unless an earlier write is still running.</summary>
    public void Save()
    {
        if (!m_IsChanged || !m_Writing.IsCompleted)
            return;
        m_IsChanged = false;
        List<string> lines = [.. Lines];
        m_Writing = Task.Run(() => Write(lines));
    }

    /// <summary>Blocks until all changes are on the disk.</summary>
    public void Flush()
    {
        m_Writing.Wait();
        Save();
        m_Writing.Wait();
    }

    private List<string> Read()
    {
        try
        {
            return Files.Read(path) is { } bytes ? [.. Nrbf.Read<List<string?>>(bytes).OfType<string>()] : [];
        }
        catch (Exception problem)
        {
            // The decoder throws many different types for damaged data.
            Log.Error($"Can't read data: {problem.Message}");
            m_IsChanged = true;
            return [];
        }
    }

    private void Write(List<string> lines)
    {
        if (!Files.Write(path, Nrbf.Write(lines)))
            Log.Error($"Error writing queue: {path}");
    }
}
