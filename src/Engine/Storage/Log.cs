namespace Ironvale.Engine;

/// <summary>The engine log. Never give it bodies, keys, passwords or session ids.</summary>
public static class Log
{
    /// <summary>Text, stack trace and kind of each line; raised on the main thread.</summary>
    public static event Action<string, string, LogKind>? Line;

    public static void Info(string text) => Write(text, "", LogKind.Information);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, Environment.StackTrace, LogKind.Error);

    public static void Exception(Exception problem) =>
        Write($"{problem.GetType().Name}: {problem.Message}", problem.StackTrace ?? "", LogKind.Exception);

    private static void Write(string text, string stack, LogKind kind)
    {
        Console.WriteLine(kind == LogKind.Exception ? $"{kind}: {text}\n{stack}" : $"{kind}: {text}");
        Line?.Invoke(text, stack, kind);
    }

    internal static void Reset() => Line = null;
}
