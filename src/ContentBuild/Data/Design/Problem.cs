namespace Ironvale.ContentBuild.Data;

/// <summary>An error in the content and its location.</summary>
/// <param name="Source">A sheet, a table file or a text file.</param>
/// <param name="Row">The row's key, or its line in the file.</param>
public readonly record struct Problem(string Source, string Row, string Column, string Message)
{
    public override string ToString() => Column.Length == 0 ? $"{Source}:{Row}: {Message}" : $"{Source}, row {Row}, column {Column}: {Message}";
}
