namespace Ironvale.Server;

/// <summary>
/// An append-only text file with rotation; the oldest file is deleted. Lines are dropped when the disk is full, so that logging never
/// stops the game.
/// </summary>
internal sealed class RollingFile(string path) : IDisposable
{
    private const long LARGEST = 20_000_000;
    private const int KEPT = 3;

    private readonly Lock m_Lock = new();
    private StreamWriter? m_Writer;

    public string Path => path;

    public void Append(string line)
    {
        lock (m_Lock)
        {
            try
            {
                if (m_Writer?.BaseStream.Length > LARGEST)
                    Roll();
                m_Writer ??= new StreamWriter(path, true) { AutoFlush = true };
                m_Writer.WriteLine(line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Close();
            }
        }
    }

    public void Dispose()
    {
        lock (m_Lock)
            Close();
    }

    /// <summary>Closing flushes the buffer, which may fail too.</summary>
    private void Close()
    {
        try
        {
            m_Writer?.Dispose();
        }
        catch (IOException)
        {
        }

        m_Writer = null;
    }

    private void Roll()
    {
        Close();
        for (int i = KEPT; i > 0; i--)
        {
            string from = i == 1 ? path : $"{path}.{i - 1}";
            if (File.Exists(from))
                File.Move(from, $"{path}.{i}", true);
        }
    }
}
