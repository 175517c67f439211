/*
 * Reads the text in one pass, with a flag that tells whether the current character is inside
 * quotes. Commas and line breaks end a cell only outside them. Records are produced lazily, so
 * problems are reported only as the caller enumerates.
 */
using System.Text;

namespace Ironvale.ContentBuild.Data;

/// <summary>Parses CSV text into records. Cells with commas, quotes or line breaks are quoted.</summary>
public static class Csv
{
    /// <summary>Returns the records with their starting lines; blank lines and lines that start with # are skipped.</summary>
    public static IEnumerable<(int Line, List<string> Cells)> Read(string file, string text, ICollection<Problem> problems)
    {
        var cells = new List<string>();
        var cell = new StringBuilder();
        bool quoted = false;
        int line = 1, first = 1;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            // Breaks inside quotes count too, or the lines reported after such a cell would be
            // wrong.
            if (c == '\n')
                line++;

            if (quoted)
            {
                // Inside quotes a doubled quote stands for one, so "a ""b""" reads as a "b"; a
                // single one ends the quoted part.
                if (c != '"')
                    cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"')
                    cell.Append(text[++i]);
                else
                    quoted = false;
            }
            else if (c == '"')
            {
                quoted = true;
            }
            else if (c == ',')
            {
                TakeCell(cells, cell);
            }
            else if (c == '\n')
            {
                TakeCell(cells, cell);
                if (IsRecord(cells))
                    yield return (first, cells);
                // The caller keeps the list it was given, so a new one is needed here rather than
                // a cleared one.
                cells = [];
                first = line;
            }
            else if (c != '\r')
            {
                cell.Append(c);
            }
        }

        // The last line may lack a line break. If it has one, this leaves a single empty cell,
        // which IsRecord rejects.
        TakeCell(cells, cell);
        if (quoted)
            problems.Add(Problem.At(file, first, "a quote is not closed"));
        else if (IsRecord(cells))
            yield return (first, cells);
    }

    private static void TakeCell(List<string> cells, StringBuilder cell)
    {
        cells.Add(cell.ToString());
        cell.Clear();
    }

    private static bool IsRecord(List<string> cells) => !cells[0].StartsWith('#') && cells.Exists(cell => cell.Length > 0);
}
