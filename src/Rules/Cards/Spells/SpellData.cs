namespace Ironvale.Rules;

/// <summary>A spell card or a hero's spell.</summary>
[Sheet("SpellData")]
public sealed class SpellData : SquadData
{
    /// <summary>The card that sends a squad somewhere. Every player has it.</summary>
    public const string FLARE = "Sp_Gen_Flare";

    public int m_CostAP = 1;

    /// <summary>Cooldown in seconds.</summary>
    public float m_CostCooldown = 10;

    /// <summary>Negative means unlimited.</summary>
    public int m_Charges = 3;
    public bool m_ScaleCostAP = true;

    /// <summary>The Metal cost of restoring one charge.</summary>
    public int m_RechargeCost;
    [CardLink(CardKinds.Spell, CardForm.Full, None = 0)] public int m_ReplaceSpellID;
    public SpellRole m_Role;
    public bool m_Hidden;
    public string m_StatFormat1 = "";
    public string m_StatFormat2 = "";
    public string m_StatFormat3 = "";
    public string m_StatFormat4 = "";
    public SpellStat m_TextInfoName1;
    public SpellStat m_TextInfoName2;
    public SpellStat m_TextInfoName3;
    public SpellStat m_TextInfoName4;
    public string m_TextInfoValue1 = "";
    public string m_TextInfoValue2 = "";
    public string m_TextInfoValue3 = "";
    public string m_TextInfoValue4 = "";
}
