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

    /// <summary>This file and the older ones, as far as they exist.</summary>
    public IEnumerable<string> Files => Enumerable.Range(0, KEPT + 1).Select(NameOf).Where(File.Exists);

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

    /// <summary>Deletes lines from this file and the older ones.</summary>
    public void Remove(Func<string, bool> isUnwanted)
    {
        lock (m_Lock)
        {
            Close();
            foreach (string file in Files.Where(file => File.ReadLines(file).Any(isUnwanted)))
            {
                // The same file is written again, because another user may have to go on with it.
                string[] rest = [.. File.ReadLines(file).Where(line => !isUnwanted(line))];
                File.WriteAllLines(file, rest);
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
            if (File.Exists(NameOf(i - 1)))
                File.Move(NameOf(i - 1), NameOf(i), true);
        }
    }

    private string NameOf(int age) => age == 0 ? path : $"{path}.{age}";
}
