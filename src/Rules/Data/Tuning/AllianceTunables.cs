namespace Ironvale.Rules;

/// <summary>A setting of the alliances.</summary>
[Sheet("AllianceTunables")]
public sealed class AllianceTunables : IDataDictItem<string>
{
    public string m_ID = "";
    public int m_Value;

    public string GetID() => m_ID;
}
