namespace Ironvale.Rules;

/// <summary>Income of the credit boat; row n serves n controlled areas.</summary>
[Sheet("BaseControlRewards")]
public sealed class MapCreditData
{
    public long m_StorageCapacity;
    public float m_TotalCreditsPerHr;
}
