namespace Ironvale.Server;

/// <summary>A text file that only grows at its end. Full files are kept for a while beside it, the oldest is dropped.</summary>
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
            if (m_Writer?.BaseStream.Length > LARGEST)
                Roll();
            m_Writer ??= new StreamWriter(path, true) { AutoFlush = true };
            m_Writer.WriteLine(line);
        }
    }

    public void Dispose()
    {
        lock (m_Lock)
        {
            m_Writer?.Dispose();
            m_Writer = null;
        }
    }

    private void Roll()
    {
        Dispose();
        for (int i = KEPT; i > 0; i--)
        {
            string from = i == 1 ? path : $"{path}.{i - 1}";
            if (File.Exists(from))
                File.Move(from, $"{path}.{i}", true);
        }
    }
}
