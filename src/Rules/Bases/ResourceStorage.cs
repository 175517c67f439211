namespace Ironvale.Rules;

/// <summary>The capacity that a building adds for a currency.</summary>
[Sheet(JSON_NAME)]
public sealed class ResourceStorage : IDataDictItem<string>
{
    public const string JSON_NAME = "AB_RES_STORAGE";

    [CardLink(CardKinds.Building, CardForm.Full, Required = true)] public string m_LookupID = "";
    public CurrencyType m_ResourceType = CurrencyType.None;
    public int m_ResourceCapacityGlobal = -1;

    public string GetID() => m_LookupID;
}
