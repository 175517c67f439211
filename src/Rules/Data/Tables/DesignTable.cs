namespace Ironvale.Rules;

/// <summary>A design data table. It reads its sheets once, on first use, and is immutable afterwards.</summary>
public abstract class DesignTable
{
    /// <summary>The set this table belongs to; rules look other tables up in it.</summary>
    protected DesignTables Tables { get; private set; } = null!;

    public abstract IReadOnlyList<string> GetSheetNames();

    internal void LoadData(DesignTables tables)
    {
        Tables = tables;
        foreach (string name in GetSheetNames())
            LoadSheet(name);
        OnAllSheetsLoaded();
    }

    protected abstract void LoadSheet(string name);

    /// <summary>Called after the last sheet, even if none could be read; build additional indexes here.</summary>
    protected virtual void OnAllSheetsLoaded()
    {
    }
}
