namespace Ironvale.Engine;

/// <summary>An error in a content file, formatted as "file:line: what is wrong and what to do".</summary>
public sealed class ContentException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}")
{
    public string File { get; } = file;

    public int Line { get; } = line;

    public string Problem { get; } = problem;
}
