namespace Ironvale.Rules;

/// <summary>A table of the game's design. It reads its sheets once, on first use, and never changes afterwards.</summary>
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

    /// <summary>Runs after the last sheet, also when none could be read; further indexes are built here.</summary>
    protected virtual void OnAllSheetsLoaded()
    {
    }
}
