namespace Ironvale.Rules;

/// <summary>Where the design tables get their sheets from: a folder, a bundle, a test.</summary>
public interface ISheetSource
{
    /// <summary>The stored bytes of a sheet, or none when there is no such sheet.</summary>
    byte[]? Read(string sheetName);
}
