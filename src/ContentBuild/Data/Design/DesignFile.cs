/*
 * Takes the first record of a CSV file as its column names and the others as rows. A row with too
 * many cells is reported and dropped; a shorter one is kept, since DesignRow reads the missing
 * cells as empty.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>A table that designers edit: named columns and rows.</summary>
public sealed class DesignFile
{
    public string Name { get; }
    public List<string> Columns { get; }
    public List<DesignRow> Rows { get; } = [];

    /// <summary>
    /// Rows report their unreadable cells here, long after the file was parsed.
    /// </summary>
    internal ICollection<Problem> Problems { get; }

    public DesignFile(string name, string text, ICollection<Problem> problems)
    {
        Name = name;
        Problems = problems;
        Columns = [];
        foreach ((int line, List<string> cells) in Csv.Read(name, text, problems))
        {
            if (Columns.Count == 0)
                Columns = cells;
            else if (cells.Count > Columns.Count)
                problems.Add(Problem.At(name, line, $"{cells.Count} cells for {Columns.Count} columns; a cell with a comma needs \"quotes\""));
            else
                Rows.Add(new DesignRow(this, line, cells));
        }
    }
}
