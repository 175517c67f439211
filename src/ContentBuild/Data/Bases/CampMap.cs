namespace Ironvale.ContentBuild.Data;

/// <summary>A camp drawn as text, north up, with two characters for each cell. The format is described in <c>content/data/README.md</c>.</summary>
internal sealed class CampMap
{
    /// <summary>The cells of a building other than its north-west one, which holds its code.</summary>
    public const string BODY = "##";

    public const string WALL_ALONG_X = "==", WALL_ALONG_Z = "||";

    private const int MARGIN = 4, CELL = 2;

    private readonly string m_Name;
    private readonly ICollection<Problem> m_Problems;
    private readonly Dictionary<(int X, int Z), string> m_Cells = [];
    private readonly Dictionary<int, int> m_LineOfRow = [];

    /// <summary>The cells that are not empty, by their south-west corners.</summary>
    public IReadOnlyDictionary<(int X, int Z), string> Cells => m_Cells;

    public CampMap(string name, string[] lines, ICollection<Problem> problems)
    {
        m_Name = name;
        m_Problems = problems;
        int? west = null;
        foreach ((int index, string line) in lines.Index().Where(line => line.Item.Length > 0 && line.Item[0] != '#'))
        {
            if (line.Split(' ') is ["west", var number] && int.TryParse(number, out int x))
                west = x;
            else if (west != null && int.TryParse(line[..Math.Min(MARGIN, line.Length)], out int z) && m_LineOfRow.TryAdd(z, index + 1))
                ReadRow(line, west.Value, z);
            else
                problems.Add(Problem.At(name, index + 1, "expected \"west X\", then rows that each begin with their own z"));
        }
    }

    /// <summary>Reports a fault once, however many camps and challenges use the map.</summary>
    public void Report((int X, int Z) cell, string message)
    {
        var problem = Problem.At(m_Name, m_LineOfRow[cell.Z], message, $"x {cell.X}");
        if (!m_Problems.Contains(problem))
            m_Problems.Add(problem);
    }

    private void ReadRow(string line, int west, int z)
    {
        foreach ((int column, char[] characters) in line.Skip(MARGIN).Chunk(CELL).Index())
        {
            string cell = new string(characters).TrimEnd();
            if (cell is not ("" or "." or "~"))
                m_Cells[(west + column, z)] = cell;
        }
    }
}
