namespace Ironvale.Rules;

/// <summary>A special ability of a unit. Its values are in the ability tunables under the same name.</summary>
[Sheet("AbilityData")]
public sealed class AbilityData : CardData
{
    [CardLink(CardKinds.Ability, CardForm.Full, None = 0)] public int m_ReplaceAbilityID;
    public string m_StatFormat1 = "";
    public string m_StatFormat2 = "";
    public string m_StatFormat3 = "";
    public string m_StatFormat4 = "";
    [TextKey] public string m_TextInfoName1 = "";
    [TextKey] public string m_TextInfoName2 = "";
    [TextKey] public string m_TextInfoName3 = "";
    [TextKey] public string m_TextInfoName4 = "";
    public string m_TextInfoValue1 = "";
    public string m_TextInfoValue2 = "";
    public string m_TextInfoValue3 = "";
    public string m_TextInfoValue4 = "";
}
