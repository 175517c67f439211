namespace Ironvale.ContentBuild.Data;

/// <summary>Thrown when the design tables are too incomplete to generate the sheets.</summary>
public sealed class DesignException(IReadOnlyList<Problem> problems, Exception cause) : Exception(string.Join('\n', problems), cause)
{
    public IReadOnlyList<Problem> Problems => problems;
}
