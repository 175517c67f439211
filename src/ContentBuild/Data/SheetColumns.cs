/*
 * Uses reflection to turn a row of design cells into an object of the sheet's row class. The
 * constructor collects the methods marked as columns; Read then creates the object, applies
 * defaults and passes each filled cell to Set, which looks for a marked method, then a public
 * field. Unknown columns and unreadable enum values are reported on the row.
 */
using System.Reflection;

namespace Ironvale.ContentBuild.Data;

/// <summary>Writes named cells into the rows of one sheet: plain fields, derived columns, card names that become name ids.</summary>
public sealed class SheetColumns
{
    private readonly Type m_Row;
    private readonly Dictionary<string, MethodInfo> m_Setters;

    public SheetColumns(Type row)
    {
        m_Row = row;
        // Two public methods with the same column name make ToDictionary throw.
        m_Setters = row.GetMethods()
            .Where(method => method.GetCustomAttribute<ColumnAttribute>() != null)
            .ToDictionary(method => method.GetCustomAttribute<ColumnAttribute>()!.Name);
    }

    public object Read(DesignRow cells)
    {
        object row = Activator.CreateInstance(m_Row)!;
        // Comes before the cells, so that a filled cell still overrides the default. Empty cells
        // are skipped below and keep it.
        SetAuthoringDefaults(row);
        foreach (string column in cells.File.Columns)
        {
            if (cells.Has(column))
                Set(row, column, cells);
        }

        return row;
    }

    /// <summary>Sets the defaults of empty cells where they differ from the class's own.</summary>
    private static void SetAuthoringDefaults(object row)
    {
        switch (row)
        {
            case DropData drop:
                drop.Enabled = true;
                break;
            case BuyoutDropData drop:
                drop.Enabled = true;
                break;
            case AchievableData task:
                task.IsExclusive = false;
                break;
        }
    }

    private void Set(object row, string column, DesignRow cells)
    {
        // A marked method wins over a field of the same name, and its first parameter decides how
        // the cell is read.
        if (m_Setters.TryGetValue(column, out MethodInfo? setter))
            setter.Invoke(row, [Convert(setter.GetParameters()[0].ParameterType, column, cells)]);
        else if (m_Row.GetField(column) is { } field)
            field.SetValue(row, Convert(field, column, cells));
        else
            cells.Report(column, $"{m_Row.Name} has no such column");
    }

    /// <summary>
    /// An int field marked as a card link holds a card's name in the cell and is stored as the id
    /// of that name. Other fields are read by their type.
    /// </summary>
    private static object? Convert(FieldInfo field, string column, DesignRow cells) =>
        field.FieldType == typeof(int) && field.GetCustomAttribute<CardLinkAttribute>() != null
            ? NameId.Of(cells[column])
            : Convert(field.FieldType, column, cells);

    private static object? Convert(Type type, string column, DesignRow cells)
    {
        if (type == typeof(string))
            return cells[column];
        if (type == typeof(bool))
            return cells.Flag(column);
        if (type == typeof(int))
            return cells.Whole(column);
        if (type == typeof(long))
            return (long)cells.Number(column);
        if (type == typeof(float))
            return (float)cells.Number(column);
        if (type.IsEnum && Enum.TryParse(type, cells[column], out object? value))
            return value;

        cells.Report(column, $"\"{cells[column]}\" is no {type.Name}");
        // After the report the cell counts as the type's zero value, or null for a class.
        return type.IsValueType ? Activator.CreateInstance(type) : null;
    }
}
