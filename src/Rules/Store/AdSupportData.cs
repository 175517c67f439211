namespace Ironvale.Rules;

/// <summary>A picture show that pays a little, and how often a day.</summary>
[Sheet("AdSupportData")]
public sealed class AdSupportData : IDataDictItem<string>
{
    public string m_ID = "";
    public string m_AdType = "";
    public int m_AdWatchCount;

    public string GetID() => m_ID;
}
