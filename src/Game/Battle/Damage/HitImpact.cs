namespace Ironvale.Game;

/// <summary>How a killing hit looks. The death action sets the animator flag of the same name.</summary>
public enum HitImpact
{
    None,
    BigExplosion,
}
