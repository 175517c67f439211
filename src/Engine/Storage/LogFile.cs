using System.Text;
using System.Text.RegularExpressions;

namespace Ironvale.Engine;

/// <summary>Keeps the log of this run and of the last few on disk, each up to a certain size.</summary>
internal sealed partial class LogFile : IDisposable
{
    private const string FOLDER = "logs";
    private const int RUNS = 5;
    private const long MAX_BYTES = 5 * 1024 * 1024;

    private readonly StreamWriter m_Out;
    private long m_Size;

    private LogFile(StreamWriter output) => m_Out = output;

    /// <summary>None when the folder can't be written; the console still has everything.</summary>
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

    /// <summary>The text without the tags that colour it on a console of the game.</summary>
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
            // The disk is full; the game goes on without.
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
            // What didn't fit on a full disk is still in the stream's memory.
        }
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();
}
