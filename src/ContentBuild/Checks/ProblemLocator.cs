using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Finds the file and line that a designer has to edit, and names them in the form that editors can open.</summary>
internal sealed partial class ProblemLocator(string content)
{
    private const string TABLES = "data";

    /// <summary>Where things that have no path of their own are defined.</summary>
    private static readonly string[] s_Folders = [TABLES, "texts", "units", "../src/ContentBuild", "../src/Game"];

    private readonly Lazy<ILookup<string, string>> m_Files = new(() =>
        s_Folders.SelectMany(folder => FilesIn(Path.Combine(content, folder))).ToLookup(NameOf));

    private readonly Dictionary<string, string[]> m_Lines = [];

    /// <param name="kind">"error" or "warning".</param>
    public string Describe(Problem problem, string kind)
    {
        string source = problem.Source.Split(" (")[0], path = Path.Combine(content, source);
        string name = problem.Row.Length > 0 ? problem.Row : Quoted().Match(problem.Message).Groups[1].Value;
        int line = problem.Line;
        string? file;
        if (Directory.Exists(path))
        {
            // What is missing from a folder belongs beside the most similar name.
            file = FilesIn(path).MaxBy(file => FindLine(file, name).Similarity);
            line = 0;
        }
        else
        {
            // A file that is still missing has a path and a line nevertheless.
            bool hasPath = File.Exists(path) || (line > 0 && Path.HasExtension(path));
            file = hasPath ? path : m_Files.Value[source].FirstOrDefault() ?? FindOrigin(problem);
        }

        if (file == null)
            return $"{Path.GetFullPath(content)}: {kind}: {source}: {problem.Explain()}";
        if (line <= 0)
            line = FindLine(file, name, problem.Column).Line;
        return $"{Path.GetFullPath(file)}({line}): {kind}: {problem.Explain()}";
    }

    /// <summary>A generated template or row bears the name of the unit's file or the table's row that it is made from, and an ending.</summary>
    private string? FindOrigin(Problem problem) =>
        m_Files.Value.Where(file => file.Key.Length > 0 && problem.Source.StartsWith(file.Key, StringComparison.Ordinal))
            .MaxBy(file => file.Key.Length)?.FirstOrDefault(file => Path.GetExtension(file) == ".json")
        ?? (from file in FilesIn(Path.Combine(content, TABLES))
            from line in LinesOf(file)
            let key = line.Split(',')[0]
            where key.Length > 0 && problem.Row.StartsWith(key, StringComparison.Ordinal)
            orderby key.Length descending
            select file).FirstOrDefault();

    /// <summary>Returns the line that contains the name, or the one most similar to it. Among equals it is the one that names the column too.</summary>
    private (int Line, int Similarity) FindLine(string file, string name, string column = "")
    {
        (int index, (int similarity, _)) = LinesOf(file)
            .Select(line => (Name().Matches(line).Select(other => Compare(other.Value, name)).DefaultIfEmpty(0).Max(), line.Contains(column)))
            .Index().MaxBy(line => line.Item);
        return (index + 1, similarity);
    }

    /// <summary>A name that only continues the other is nearer than one that leads elsewhere.</summary>
    private static int Compare(string other, string name)
    {
        int common = other.AsSpan().CommonPrefixLength(name);
        return (2 * common) + (common == other.Length ? 1 : 0);
    }

    private string[] LinesOf(string file)
    {
        if (!m_Lines.TryGetValue(file, out string[]? lines))
            m_Lines.Add(file, lines = File.ReadAllLines(file));
        return lines;
    }

    private static IEnumerable<string> FilesIn(string folder) => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*.*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : [];

    private static string NameOf(string file) => Path.GetExtension(file) == ".cs" ? Path.GetFileName(file) : Path.GetFileNameWithoutExtension(file);

    [GeneratedRegex(@"\w+")]
    private static partial Regex Name();

    [GeneratedRegex("\"(\\w+)\"")]
    private static partial Regex Quoted();
}
