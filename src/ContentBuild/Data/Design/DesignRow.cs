using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>A row of a design table. Reading an invalid cell reports it and returns a default value.</summary>
public sealed class DesignRow(DesignFile file, int line, List<string> cells)
{
    public DesignFile File => file;

    /// <summary>The cell's text; empty when the row ends before it or the file has no such column.</summary>
    public string this[string column]
    {
        get
        {
            int index = file.Columns.IndexOf(column);
            return index >= 0 && index < cells.Count ? cells[index] : "";
        }
    }

    public bool Has(string column) => this[column].Length > 0;

    /// <summary>Reports each of these columns that the row leaves empty.</summary>
    public void Require(params ReadOnlySpan<string> columns)
    {
        foreach (string column in columns)
        {
            if (!Has(column))
                Report(column, "write a value here");
        }
    }

    public double Number(string column, double missing = 0)
    {
        string text = this[column];
        if (text.Length == 0)
            return missing;
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number))
            return number;
        Report(column, $"\"{text}\" is not a number");
        return missing;
    }

    public int Whole(string column, int missing = 0)
    {
        double number = Number(column, missing);
        if (number != Math.Floor(number))
            Report(column, $"{number} is not an integer");
        return (int)number;
    }

    public bool Flag(string column) => this[column] switch
    {
        "yes" => true,
        "" or "no" => false,
        var text => Report(column, $"\"{text}\" is neither yes nor no"),
    };

    public T Choice<T>(string column, T missing = default) where T : struct, Enum
    {
        string text = this[column];
        if (text.Length == 0)
            return missing;
        if (Enum.TryParse(text, out T value))
            return value;
        Report(column, $"\"{text}\" is not one of {string.Join(", ", Enum.GetNames<T>())}");
        return missing;
    }

    /// <summary>Splits the cell at spaces.</summary>
    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public bool Report(string column, string message)
    {
        file.Problems.Add(Problem.At(file.Name, line, message, column));
        return false;
    }
}
