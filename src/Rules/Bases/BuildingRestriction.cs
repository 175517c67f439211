namespace Ironvale.Rules;

/// <summary>The limit on a kind of building at each headquarters level, not counting those that come with land.</summary>
[Sheet(JSON_NAME)]
public sealed class BuildingRestriction : IDataDictItem<string>
{
    public const string JSON_NAME = "Building_Restrictions";
    public const int MAX_HQ = 20;

    [CardLink(CardKinds.Building, Required = true)] public string m_ID = "";
    public int[] m_Limit = new int[MAX_HQ + 1];

    public string GetID() => m_ID;
}
