namespace Ironvale.Server;

/// <summary>
/// A text file that only grows at its end. Full files are kept for a while beside it, the oldest is dropped. What finds no
/// room on the disk is lost: no game ends for a log.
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

    /// <summary>Closing writes what is left, which may fail as well.</summary>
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
