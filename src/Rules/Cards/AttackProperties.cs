namespace Ironvale.Rules;

/// <summary>The properties of a hit, which armour, immunities and effects depend on.</summary>
[Flags]
public enum AttackProperties
{
    None = 0,
    Bullet = 1,
    Cannon = 2,
    Missile = 4,
    Beam = 8,
    Trap = 16,
    ArmorPiercing = 32,
    HealHP = 64,
    HealArmor = 128,
}
