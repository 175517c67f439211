namespace Ironvale.Rules;

/// <summary>A kind of crate: what is in it, how long it takes to open, how it looks.</summary>
[Sheet(JSON_NAME)]
public sealed class CargoShipmentContents : IDataDictItem<string>
{
    public const string JSON_NAME = "CargoData";

    public string m_CoreID = "";
    [LinksTo<DropData>(Required = true)] public string DropTableCoreID = "";
    public int m_ReadyCooldownMins;
    public int m_ReadyVictoryStars;
    public int m_UnlockTimeMins;

    /// <summary>The Diamond price of opening it instantly; while unlocking, it costs the remaining fraction.</summary>
    public int m_UnlockCostGems;
    [TemplateName] public string ModelAssetName = "";
    [SpriteName] public string ImageAssetName = "";
    [TemplateName] public string SkarnModelOverride = "";
    [SpriteName] public string SkarnImageOverride = "";
    [TextKey] public string Title = "";
    [TextKey] public string Description = "";

    public string GetID() => m_CoreID;
}
