namespace Ironvale.Rules;

/// <summary>Currency that a chapter of the tutorial hands out, so that its prices can be paid.</summary>
[Sheet("TutorialGift")]
public sealed class TutorialGift : IDataDictItem<string>
{
    public string ID = "";
    public int TutorialChunkKey;
    public int CurrencyIndex;
    public int CurrencyAmount;
    public int Enabled;
    public int DeductCostOnButtonClick;

    public CurrencyType CurrencyType => (CurrencyType)CurrencyIndex;

    public string GetID() => ID;
}
