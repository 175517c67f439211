/*
 * Gives tables made of row lists one way to load: the row class names the sheets, LoadSheet
 * decodes each, and the derived class takes the rows in OnLoadSheet. A missing or unreadable sheet
 * is logged and skipped.
 */
using System.Runtime.Serialization;

namespace Ironvale.Rules;

/// <summary>A table whose sheets are lists of rows of one class.</summary>
public abstract class RowTable<TRow> : DesignTable where TRow : class, new()
{
    public override IReadOnlyList<string> GetSheetNames() => Sheets.NamesOf(typeof(TRow));

    protected sealed override void LoadSheet(string name)
    {
        if (Tables.Source.Read(name) is not { } bytes)
        {
            Tables.LogError($"{GetType().Name}: there is no sheet {name}");
            return;
        }

        // OnLoadSheet runs inside the try as well, so these exception types are logged even if the
        // derived class throws them.
        try
        {
            OnLoadSheet(Nrbf.Read<List<TRow>>(bytes));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or SerializationException or EndOfStreamException)
        {
            Tables.LogError($"{GetType().Name}: sheet {name} can't be read as a list of {typeof(TRow).Name}: {error.Message}");
        }
    }

    protected abstract void OnLoadSheet(List<TRow> rows);
}
