namespace Ironvale.Game;

/// <summary>Stands in while there is no design data: every table is empty.</summary>
internal sealed class EmptySheets : ISheetSource
{
    /// <summary>Whoever asked too early was told so once; each missing sheet is no further news.</summary>
    public static DesignTables Tables { get; } = new(new EmptySheets(), static _ => { });

    public byte[]? Read(string sheetName) => null;
}
