using System.Collections;

namespace Ironvale.ContentBuild.Data;

/// <summary>The generated rows of all sheets, ready to be stored or checked.</summary>
public sealed class SheetSet : ISheetSource
{
    private readonly Dictionary<string, IList> m_Sheets = Sheets.All.ToDictionary(
        sheet => sheet.Name,
        sheet => (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(sheet.Row))!);

    private readonly Dictionary<string, string[]> m_Columns = [];

    public IEnumerable<string> Names => m_Sheets.Keys;

    public IList this[string sheet] => m_Sheets[sheet];

    /// <summary>The rows of a class that has one sheet.</summary>
    public List<T> Of<T>() => (List<T>)m_Sheets[Sheets.NamesOf(typeof(T))[0]];

    public void Add<T>(T row) => Of<T>().Add(row);

    /// <summary>Adds the tunables of an ability or spell. All levels share one list of columns, so it is stored once.</summary>
    public void AddNumbers(string sheet, TuningData row)
    {
        string columns = string.Join(' ', row.Columns);
        if (!m_Columns.TryAdd(columns, row.Columns))
            row.Columns = m_Columns[columns];
        m_Sheets[sheet].Add(row);
    }

    public byte[] Read(string sheetName) => Nrbf.Write((object)m_Sheets[sheetName]);
}
