namespace Ironvale.Game;

/// <summary>Reads the design sheets from the content bundle; usable on any thread.</summary>
public sealed class BundledSheets : ISheetSource
{
    private readonly Dictionary<string, byte[]> m_Sheets =
        (DataABM.Instance.LoadAllAssets<RawAsset>(DataABM.BINARY_BUNDLE_NAME) ?? []).ToDictionary(static sheet => sheet.Name, static sheet => sheet.Bytes);

    public byte[]? Read(string sheetName) => m_Sheets.GetValueOrDefault(sheetName);
}
