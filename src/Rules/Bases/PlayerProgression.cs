namespace Ironvale.Rules;

/// <summary>One player level: the XP to the next one and what it allows in battle.</summary>
[Sheet("PlayerProgression")]
public sealed class PlayerProgression : IDataDictItem<int>
{
    public string m_PlayerLevelID = "";
    public int m_LevelNum;
    /// <summary>0 at the last level.</summary>
    public float m_XPToNext;

    /// <summary>XP at which the level begins.</summary>
    public float m_TotalXP;
    public int m_AttackCost;

    /// <summary>The slots of a battle squad, including the hero's.</summary>
    public int m_UnitSlots = 5;
    public int m_SpellSlots = 2;
    public int m_StartingAP = 5;
    public int m_MaxAP = 10;
    [LinksTo<CargoShipmentContents>(Required = true)] public string m_RewardCargoID = "";

    public int GetID() => m_LevelNum;

    /// <summary>XP gained within the level. One that was reached by an older table stays, though its points may not suffice for it in this one.</summary>
    public int GetGained(int xp) => Math.Max(0, xp - (int)m_TotalXP);
}
