namespace Ironvale.Game;

/// <summary>The side on which a unit stands in a battle.</summary>
public enum Team
{
    None,
    Attacker,
    Defender,
}
