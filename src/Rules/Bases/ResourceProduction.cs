namespace Ironvale.Rules;

/// <summary>What a building produces at a level.</summary>
[Sheet(JSON_NAME)]
public sealed class ResourceProduction : IDataDictItem<string>
{
    public const string JSON_NAME = "AB_RES_PRODUCE";

    [CardLink(CardKinds.Building, CardForm.Full, Required = true)] public string m_LookupID = "";
    public CurrencyType m_ProductionType = CurrencyType.None;
    public int m_ProductionRatePerHour = -1;

    /// <summary>The maximum uncollected amount.</summary>
    public int m_ProductionCapacity = -1;

    public string GetID() => m_LookupID;
}
