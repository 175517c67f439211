namespace Ironvale.Game;

/// <summary>Used while there is no design data: every table is empty.</summary>
internal sealed class EmptySheets : ISheetSource
{
    /// <summary>A premature access is already logged once, so missing sheets are not reported individually.</summary>
    public static DesignTables Tables { get; } = new(new EmptySheets(), static _ => { });

    public byte[]? Read(string sheetName) => null;
}
