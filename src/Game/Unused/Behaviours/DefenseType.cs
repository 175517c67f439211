namespace Ironvale.Game;

/// <summary>Selects a projectile's hit effect by the armour of the unit it hits.</summary>
/// <remarks>Unused: hits look the same on every armour.</remarks>
public enum DefenseType
{
    Normal,
    LightArmor,
    HeavyArmor,
}
