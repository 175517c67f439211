namespace Ironvale.Engine;

/// <summary>The engine log. Never log request bodies, keys, passwords or session ids.</summary>
public static class Log
{
    private static readonly Lock s_Writing = new();
    private static LogFile? s_File;
    private static int s_MainThread = Environment.CurrentManagedThreadId;

    /// <summary>Text, stack trace and kind of each line; raised on the main thread.</summary>
    public static event Action<string, string, LogKind>? Line;

    public static void Info(string text) => Write(text, "", LogKind.Information);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, Environment.StackTrace, LogKind.Error);

    public static void Exception(Exception problem) =>
        Write($"{problem.GetType().Name}: {problem.Message}", problem.StackTrace ?? "", LogKind.Exception);

    /// <summary>Starts the log file for this run; must be called on the main thread.</summary>
    internal static void Open(bool keep)
    {
        s_MainThread = Environment.CurrentManagedThreadId;
        s_File = keep ? LogFile.Open() : null;
    }

    internal static void Reset()
    {
        Line = null;
        lock (s_Writing)
        {
            s_File?.Dispose();
            s_File = null;
        }
    }

    private static void Write(string text, string stack, LogKind kind)
    {
        Keep(text, stack, kind);
        if (Environment.CurrentManagedThreadId == s_MainThread)
            RaiseLine(text, stack, kind);
        else
            Host.Post(() => RaiseLine(text, stack, kind));
    }

    private static void Keep(string text, string stack, LogKind kind)
    {
        string line = $"{DateTime.UtcNow:HH:mm:ss.fff} {kind}: {LogFile.Plain(text)}" + (kind == LogKind.Exception ? "\n" + stack : "");
        lock (s_Writing)
        {
            if (kind != LogKind.Information || s_File == null || !Host.Options.QuietConsole)
                Console.WriteLine(line);
            s_File?.Write(line);
        }
    }

    private static void RaiseLine(string text, string stack, LogKind kind)
    {
        try
        {
            Line?.Invoke(text, stack, kind);
        }
        catch (Exception problem)
        {
            // Not raised as an event: the listener that threw would only throw again.
            Keep($"{problem.GetType().Name}: {problem.Message}", problem.StackTrace ?? "", LogKind.Exception);
        }
    }
}
