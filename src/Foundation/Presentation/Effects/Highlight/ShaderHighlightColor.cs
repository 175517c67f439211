namespace Ironvale.Game;

/// <summary>The reasons for highlighting a unit or building.</summary>
public enum ShaderHighlightColor
{
    None,
    HitRed,
    Spell_TargetGreen,
    Spell_TargetRed,
    Spell_TargetBlue,
    Building_Select,
    Building_Pressed,
    Status_Stim,
    Status_Vulnerable,
    Status_Hack,
    Status_Stun_SkarnCdr,
    Status_Stealth,
    Status_Slow,
    HitWhite,
}
