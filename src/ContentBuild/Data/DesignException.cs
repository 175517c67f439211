namespace Ironvale.ContentBuild.Data;

/// <summary>The design tables are so incomplete that nothing can be made of them.</summary>
public sealed class DesignException(IReadOnlyList<Problem> problems, Exception cause) : Exception(string.Join('\n', problems), cause)
{
    public IReadOnlyList<Problem> Problems => problems;
}
