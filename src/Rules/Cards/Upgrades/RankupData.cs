/*
 * Describes one rank of a card. The Column setters keep the name from the sheet and derive ids
 * from it; both unlock setters also append to m_UnlockIDs through AddUnlock. RankUnlocks reads
 * that list and climbs from each id to the level that suits the card.
 */
namespace Ironvale.Rules;

/// <summary>One of the three ranks of a card: its price and the abilities or spells it unlocks.</summary>
[Sheet(JSON_NAME)]
public sealed class RankupData : IDataDictItem<string>
{
    public const string JSON_NAME = "RankupData";
    public const int MAX_RANK = 3;
    public const int MIN_RANK = 1;
    public const int NO_RANK = 0;

    public string ID = "";
    [CardLink(CardKinds.Soldier)] public string m_UnitName = "";
    public int m_UnitID = CardData.INVALID_ID;
    public int Rank;
    public bool Hidden;
    [LinksTo<CostData>(Required = true)] public string CostCoreID = "";
    [CardLink(CardKinds.Ability | CardKinds.Spell)] public string m_UnlockName1 = "";
    [CardLink(CardKinds.Ability | CardKinds.Spell)] public string m_UnlockName2 = "";
    public int m_UnlockCoreID1 = CardData.INVALID_ID;
    public int m_UnlockCoreID2 = CardData.INVALID_ID;
    public int m_UnlockBaseLevelID1 = CardData.INVALID_ID;
    public int m_UnlockBaseLevelID2 = CardData.INVALID_ID;
    public List<int> m_UnlockIDs = [];

    /// <summary>
    /// Ranks of one card share this key, so RankupDB groups rows by it and then compares Rank.
    /// </summary>
    public string GetID() => m_UnitName;

    [Column("m_UnitName")]
    public void SetUnitName(string name)
    {
        m_UnitName = name;
        m_UnitID = CardNames.NameLevelToID(name, 1);
    }

    [Column("m_UnlockName1")]
    public void SetUnlockCoreID1(string name)
    {
        m_UnlockName1 = name;
        m_UnlockCoreID1 = NameId.Of(name);
        m_UnlockBaseLevelID1 = AddUnlock(name);
    }

    [Column("m_UnlockName2")]
    public void SetUnlockCoreID2(string name)
    {
        m_UnlockName2 = name;
        m_UnlockCoreID2 = NameId.Of(name);
        m_UnlockBaseLevelID2 = AddUnlock(name);
    }

    /// <summary>
    /// Appends on each call, so the list follows the order in which the setters run. An empty name
    /// adds nothing, which keeps INVALID_ID out of the list.
    /// </summary>
    private int AddUnlock(string name)
    {
        if (name.Length == 0)
            return CardData.INVALID_ID;

        int id = CardNames.NameLevelToID(name, 1);
        m_UnlockIDs.Add(id);
        return id;
    }
}
