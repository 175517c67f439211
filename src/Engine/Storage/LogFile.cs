using System.Text;
using System.Text.RegularExpressions;

namespace Ironvale.Engine;

/// <summary>Keeps size-limited log files of this run and the last few.</summary>
internal sealed partial class LogFile : IDisposable
{
    private const string FOLDER = "logs";
    private const int RUNS = 5;
    private const long MAX_BYTES = 5 * 1024 * 1024;

    private readonly StreamWriter m_Out;
    private long m_Size;

    private LogFile(StreamWriter output) => m_Out = output;

    /// <summary>Returns null if the folder is not writable; console output is unaffected.</summary>
    public static LogFile? Open()
    {
        try
        {
            string folder = Files.Resolve(FOLDER);
            Directory.CreateDirectory(folder);
            foreach (string old in Directory.GetFiles(folder, "*.txt").OrderDescending(StringComparer.Ordinal).Skip(RUNS - 1))
                File.Delete(old);
            string path = Path.Combine(folder, $"{DateTime.UtcNow:yyyy-MM-dd-HHmmss-fff}.txt");
            return new LogFile(new StreamWriter(path, append: false, Encoding.UTF8) { AutoFlush = true });
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There is no log file: {problem.Message}");
            return null;
        }
    }

    /// <summary>Strips the colour tags used by the in-game console.</summary>
    public static string Plain(string text) => ColourTag().Replace(text, "");

    public void Write(string line)
    {
        if (m_Size > MAX_BYTES)
            return;
        m_Size += line.Length + 1;
        try
        {
            m_Out.WriteLine(m_Size > MAX_BYTES ? "The log of this run is full." : line);
        }
        catch (IOException)
        {
            // The disk is full; continue without a log file.
            m_Size = long.MaxValue - MAX_BYTES;
        }
    }

    public void Dispose()
    {
        try
        {
            m_Out.Dispose();
        }
        catch (IOException)
        {
            // After a full disk, the stream still holds data that it can't flush.
        }
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();
}
