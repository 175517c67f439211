using System.Reflection;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A value in a generated row, with its location.</summary>
internal readonly record struct Cell(string Sheet, object Row, FieldInfo Field)
{
    public object? Value => Field.GetValue(Row);

    public string Text => Value as string ?? "";

    public Problem Report(string message) => new(Sheet, KeyOf(Row), Field.Name, message);

    /// <summary>All cells whose columns carry the attribute.</summary>
    public static IEnumerable<(Cell Cell, T Mark)> Marked<T>(DesignSheets design) where T : Attribute =>
        from sheet in Sheets.All
        from field in sheet.Row.GetFields()
        let mark = field.GetCustomAttribute<T>()
        where mark != null
        from object row in design.Rows[sheet.Name]
        select (new Cell(sheet.Name, row, field), mark);

    /// <summary>The key by which designers know a row: its own id, not that of its group.</summary>
    public static string KeyOf(object row)
    {
        if (row is CardData card)
            return card.m_FullName;
        foreach (string name in new[] { "ID", "m_ID", "m_Name", "FullName", "m_DialogueID" })
        {
            if (row.GetType().GetField(name)?.GetValue(row) is string { Length: > 0 } key)
                return key;
        }

        return row.GetType().GetMethod("GetID")?.Invoke(row, null)?.ToString() ?? "";
    }
}
