namespace Ironvale.Rules;

/// <summary>The cost of raising a card to a level; every array has one entry per rarity.</summary>
[Sheet(JSON_NAME)]
public sealed class UnitLevelCost : IDataDictItem<int>
{
    public const string JSON_NAME = "UnitLevelUpgrades";

    public int m_UnitLevel;
    public int[] m_CardCost = [0, 0, 0, 0];

    /// <summary>Credits.</summary>
    public int[] m_ArdelCost = [0, 0, 0, 0];
    public int[] m_PlayerXP = [0, 0, 0, 0];
    public int[] m_RequiredHQLevel = [0, 0, 0, 0];

    public int GetID() => m_UnitLevel;

    public int GetRequiredHQLevel(Rarity rarity) => m_RequiredHQLevel[(int)rarity];
}
