namespace Ironvale.Game;

/// <summary>Gives its unit a full set of armour, or repairs some of the armour it has.</summary>
public class ArmorPassive : Passive2
{
    [Authored] private float m_BaseArmorHP;
    [Authored] private float m_ArmorBonusHP;

    public void TuneBaseArmorHP(float armor) => m_BaseArmorHP = armor;

    public void TuneArmorBonusHP(float armor) => m_ArmorBonusHP = armor;

    public override bool IsPassiveDone() => false;

    protected override void OnBegin()
    {
        OnRefresh();
        if (m_BaseArmorHP > 0)
            m_Unit.GetHealth().FillArmor();
    }

    protected override void OnRefresh()
    {
        if (m_BaseArmorHP > 0)
            m_Unit.GetHealth().SetMaxArmor(m_BaseArmorHP);
        if (m_ArmorBonusHP > 0)
            m_Unit.GetHealth().AddArmor(m_ArmorBonusHP);
    }
}
