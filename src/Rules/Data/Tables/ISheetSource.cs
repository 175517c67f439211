namespace Ironvale.Rules;

/// <summary>A source of sheets for the design tables: a folder, a bundle or a test.</summary>
public interface ISheetSource
{
    /// <summary>Returns a sheet's bytes, or null if there is no such sheet.</summary>
    byte[]? Read(string sheetName);
}
