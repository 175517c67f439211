namespace Ironvale.Game;

/// <summary>The sheets of the design tables, as they come with the content.</summary>
public sealed class BundledSheets : ISheetSource
{
    public byte[]? Read(string sheetName) => DataABM.Instance.LoadAsset<RawAsset>(DataABM.BINARY_BUNDLE_NAME, sheetName)?.Bytes;
}
