using System.Numerics;

namespace Ironvale.Rules;

/// <summary>An area that a base can buy, and the buildings that come with it.</summary>
[Sheet("BaseAreaBuildingUnlocks")]
public sealed class BaseAreaBuildingUnlocks : IDataDictItem<int>
{
    public string m_Name = "";
    public int m_ID = CardData.INVALID_ID;
    [CardLink(CardKinds.Building, CardForm.Full)] public int m_BuildingUnlockID = CardData.INVALID_ID;
    public float m_Building1Xpos;
    public float m_Building1Zpos;

    /// <summary>The base's area level after the purchase.</summary>
    public int m_AreaUnlockLevel;
    public long m_CostMinerals;
    public Faction m_Faction;

    /// <summary>The required headquarters level.</summary>
    public int m_Level;
    [CardLink(CardKinds.Building, CardForm.Full)] public int m_Building2UnlockID = CardData.INVALID_ID;
    public float m_Building2Xpos;
    public float m_Building2Zpos;

    public int GetID() => m_ID;

    public Vector3 GetPos1() => new(m_Building1Xpos, 0, m_Building1Zpos);

    public Vector3 GetPos2() => new(m_Building2Xpos, 0, m_Building2Zpos);

    [Column("m_Name")]
    public void SetHQID(string id)
    {
        m_Name = id;
        m_ID = NameId.Of(id);
    }
}
