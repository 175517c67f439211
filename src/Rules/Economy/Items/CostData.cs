namespace Ironvale.Rules;

/// <summary>One component of a price; all components are paid.</summary>
[Sheet("CostData")]
public sealed class CostData : IDataDictItem<string>
{
    public string ID = "";
    public string CoreID = "";
    public CostType CostType = CostType.Max;

    /// <summary>An item's id, or the name of a currency.</summary>
    public string KeyValue = "";
    public long Quantity;

    public string GetID() => CoreID;

    public override string ToString() =>
        $"ID : {ID}, CoreID : {CoreID}, CostType : {CostType}, KeyValue : {KeyValue}, Quantity : {Quantity}";
}
