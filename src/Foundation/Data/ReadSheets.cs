/*
 * Reads each distinct sheet in Sheets.All once at construction and then answers from memory, so
 * later changes to the source stay unseen.
 */
namespace Ironvale.Game;

/// <summary>Sheets in memory, whose file may be closed.</summary>
internal sealed class ReadSheets(ISheetSource file) : ISheetSource
{
    private readonly Dictionary<string, byte[]?> m_Sheets =
        Sheets.All.Select(static sheet => sheet.Name).Distinct().ToDictionary(static name => name, file.Read);

    /// <summary>
    /// A missing sheet equals an empty one here, because a null array becomes an empty span.
    /// </summary>
    public bool AreIn(ISheetSource other) => m_Sheets.All(sheet => other.Read(sheet.Key).AsSpan().SequenceEqual(sheet.Value));

    public byte[]? Read(string sheetName) => m_Sheets.GetValueOrDefault(sheetName);
}
