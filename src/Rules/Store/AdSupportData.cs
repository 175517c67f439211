namespace Ironvale.Rules;

/// <summary>A rewarded video ad and its daily limit.</summary>
[Sheet("AdSupportData")]
public sealed class AdSupportData : IDataDictItem<string>
{
    public string m_ID = "";
    public string m_AdType = "";
    public int m_AdWatchCount;

    public string GetID() => m_ID;
}
