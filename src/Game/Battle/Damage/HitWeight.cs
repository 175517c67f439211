namespace Ironvale.Game;

/// <summary>How heavy a hit looks.</summary>
public enum HitWeight
{
    Light,
    Medium,
    Heavy,
}
