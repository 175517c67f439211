namespace Ironvale.Game;

/// <summary>Selects a projectile's hit effect by the armour of the unit it hits.</summary>
public enum DefenseType
{
    Normal,
    LightArmor,
    HeavyArmor,
}
