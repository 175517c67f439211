namespace Ironvale.Rules;

/// <summary>A table whose sheets are lists of rows of one class.</summary>
public abstract class RowTable<TRow> : DesignTable where TRow : class, new()
{
    public override IReadOnlyList<string> GetSheetNames() => Sheets.NamesOf(typeof(TRow));

    protected sealed override void LoadSheet(string name)
    {
        if (Tables.ReadSheet(this, name, typeof(TRow)) is not List<TRow> rows)
            return;
        rows.RemoveAll(static row => row is null);
        OnLoadSheet(rows);
    }

    protected abstract void OnLoadSheet(List<TRow> rows);
}
