/*
 * Loads the CSV files below a folder at once and hands out their rows by table name. A missing or
 * empty table is reported and read as an empty list, so callers can loop over it without a check.
 * Reads are remembered, so GetUnused is meaningful only after everything that reads tables has
 * run.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>All design tables, by file name.</summary>
public sealed class DesignFolder
{
    private readonly Dictionary<string, DesignFile> m_Files = [];
    private readonly HashSet<string> m_Used = [];
    private readonly ICollection<Problem> m_Problems;
    private readonly string m_Path;

    public DesignFolder(string path, ICollection<Problem> problems)
    {
        m_Problems = problems;
        m_Path = path;
        // Sorting makes the order of problems, and the choice between two files of one name,
        // independent of the file system.
        foreach (string file in Directory.EnumerateFiles(path, "*.csv", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            // The first file keeps the name. The second is still parsed, so its own problems are
            // reported as well.
            if (!m_Files.TryAdd(name, new DesignFile(name, File.ReadAllText(file), problems)))
                problems.Add(new Problem(name, "", "", "two files have this name"));
        }
    }

    public List<DesignRow> this[string name]
    {
        get
        {
            m_Used.Add(name);
            DesignFile? file = m_Files.GetValueOrDefault(name);
            if (file is { Rows.Count: > 0 })
                return file.Rows;
            var problem = new Problem(name, "", "", file == null ? "there is no such table" : "the table has no rows");
            // A table may be asked for many times, as RankPrices does in its loops. Problems
            // compare by value, so the same one is listed once.
            if (!m_Problems.Contains(problem))
                m_Problems.Add(problem);
            return [];
        }
    }

    /// <summary>
    /// Asking this doesn't count as reading the table.
    /// </summary>
    public bool Has(string name) => m_Files.ContainsKey(name);

    /// <summary>A camp without a file has an empty map.</summary>
    internal CampMap ReadCampMap(string name)
    {
        string file = Path.Combine(m_Path, "map", "layouts", name + ".txt");
        return new CampMap(name, File.Exists(file) ? File.ReadAllLines(file) : [], m_Problems);
    }

    /// <summary>Returns the tables that were never read, usually because of a misspelt file name.</summary>
    public IEnumerable<string> GetUnused() => m_Files.Keys.Where(name => !m_Used.Contains(name));
}
