namespace Ironvale.Rules;

/// <summary>One card at one level. Three name ids link the levels of a card.</summary>
public abstract class CardData : IDataDictItem<int>
{
    public const int INVALID_ID = -1;
    public const int NO_LEVEL = 0;
    public const int INVALID_BUILDING_ID = 0;

    public int m_ID = INVALID_ID;
    public int m_CoreID = INVALID_ID;
    public Rarity m_Rarity;
    public int m_UpgradesToID = INVALID_ID;
    public int m_Level;
    public string m_Name = "";
    public string m_FullName = "";
    [TextKey] public string m_TextName = "";
    [TextKey] public string m_TextDescription = "";

    public int GetID() => m_ID;

    public int GetCoreID() => m_CoreID;

    /// <summary>Sets all fields derived from the full name, which ends in a two-digit level.</summary>
    [Column("FullName")]
    public void SetID(string fullName)
    {
        m_FullName = fullName;
        m_ID = NameId.Of(fullName);
        m_Name = fullName[..^2];
        m_CoreID = NameId.Of(m_Name);
        m_Level = int.Parse(fullName.AsSpan(fullName.Length - 2), CultureInfo.InvariantCulture);
        m_UpgradesToID = CardNames.NameLevelToID(m_Name, m_Level + 1);
    }

    public override string ToString() => m_FullName;
}
