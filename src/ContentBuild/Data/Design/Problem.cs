namespace Ironvale.ContentBuild.Data;

/// <summary>An error in the content and its location.</summary>
/// <param name="Source">A content file, a table by its name, a generated sheet or template.</param>
/// <param name="Row">The key of the row, or another name that the place contains; may be empty.</param>
public readonly record struct Problem(string Source, string Row, string Column, string Message)
{
    /// <summary>The line in the source; 0 if only the row is known.</summary>
    public int Line { get; init; }

    /// <summary>A warning doesn't stop the build; only the tests insist that there are none.</summary>
    public bool IsWarning { get; init; }

    public static Problem At(string file, int line, string message, string column = "") => new(file, "", column, message) { Line = line };

    /// <summary>What is wrong, without the place.</summary>
    public string Explain() => string.Concat(new[] { Row, Column }.Where(name => name.Length > 0).Select(name => name + ": ")) + Message;
}
